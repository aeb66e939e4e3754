namespace Cairnwake.Game;

/// <summary>Plays effect sounds and music.</summary>
public sealed class SoundManager : MonoSingleton<SoundManager>
{
    public void StopAllES() { }

    public void StopBGM() { }
}
