namespace Cairnwake.Game;

/// <summary>Looks at the battle map.</summary>
public sealed class DungeonCamera : Component
{
    public void EaseOrthoSize(float scale, float time, eEASE eEase, eEASE_SETUP eEaseSetup, bool bDontCorrect) { }

    public void OnShakeCamera(float amount, float shakeDuration, bool bOriginalPos) { }
}
