namespace Cairnwake.Game;

/// <summary>Looks at the battle map.</summary>
public sealed class DungeonCamera : Component
{
    // Half of the height that it shows, in units: usually, at the least and the most, and for a close look in a scene.
    public const float DEFAULT_ORTHO_SIZE = 320, MIN_ORTHO_SIZE = 100, MAX_ORTHO_SIZE = 675, INGAME_DIRECTION_ORTHO_SIZE = 240;

    /// <summary>Half of the height that it shows now.</summary>
    public float OrthoSize { get; set; } = DEFAULT_ORTHO_SIZE;

    public void EaseOrthoSize(float scale, float time, eEASE eEase, eEASE_SETUP eEaseSetup, bool bDontCorrect) { }

    public void OnShakeCamera(float amount, float shakeDuration, bool bOriginalPos) { }
}
