namespace Cairnwake.Game;

/// <summary>Looks at the battle map.</summary>
public sealed class DungeonCamera : Component
{
    public const float DEFAULT_ORTHO_SIZE = 360;

    /// <summary>Half of the height that it shows, in units.</summary>
    public float OrthoSize { get; set; } = DEFAULT_ORTHO_SIZE;

    public void EaseOrthoSize(float scale, float time, eEASE eEase, eEASE_SETUP eEaseSetup, bool bDontCorrect) { }

    public void OnShakeCamera(float amount, float shakeDuration, bool bOriginalPos) { }
}
