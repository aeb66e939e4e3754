namespace Cairnwake.Desktop;

/// <summary>The game cannot start on this machine as it is; the message tells the player why.</summary>
public sealed class StartFault(string message) : Exception(message)
{
    /// <summary>Without a place for accounts and downloads every later fault would look like a lost connection.</summary>
    public static void UnlessWritable(string folder)
    {
        string probe = Path.Combine(folder, $"{Guid.NewGuid():n}.new");
        try
        {
            Directory.CreateDirectory(folder);
            File.WriteAllText(probe, "room");
            File.Delete(probe);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new StartFault($"The game keeps its accounts and downloads in {folder}, but cannot write there: {e.Message}");
        }
    }
}
