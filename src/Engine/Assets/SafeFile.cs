using System.Diagnostics;
using System.Security.Cryptography;

namespace Cairnwake.Engine;

/// <summary>Files that several windows may write and a power cut may hit.</summary>
public static class SafeFile
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Replaces a file in one step, once the new bytes are on the disk.</summary>
    public static void Replace(string file, byte[] bytes)
    {
        string next = $"{file}.{Guid.NewGuid():n}.new";
        try
        {
            using (FileStream stream = File.Create(next))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(next, file, overwrite: true);
        }
        finally
        {
            File.Delete(next);
        }
    }

    /// <summary>Keeps others that ask from changing the file until it is disposed. One that hangs is not waited for.</summary>
    public static IDisposable? Lock(string file)
    {
        for (Stopwatch watch = Stopwatch.StartNew(); watch.Elapsed < Patience; Thread.Sleep(5))
            try
            {
                return new FileStream(file + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (Exception e) when (e is UnauthorizedAccessException or DirectoryNotFoundException)
            {
                return null;
            }
            catch (IOException)
            {
                // Another window has it.
            }
        return null;
    }

    /// <summary>The number by which patch lists know a bundle's bytes.</summary>
    public static int Sign(string file)
    {
        using FileStream stream = File.OpenRead(file);
        return BitConverter.ToInt32(SHA256.HashData(stream));
    }
}
