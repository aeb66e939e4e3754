namespace Cairnwake.Game;

/// <summary>Plays effect sounds and music.</summary>
public sealed class SoundManager : MonoSingleton<SoundManager>
{
    /// <summary>Plays an effect unless the same one began less than so many seconds ago.</summary>
    public void PlayES(string bundleName, string name, bool loop, float overlapTime) { }

    public void StopAllES() { }

    public void StopBGM() { }
}
