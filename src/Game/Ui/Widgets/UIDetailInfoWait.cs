namespace Cairnwake.Game;

/// <summary>
/// The ring that fills above what the player holds, until that opens. One serves all; whatever has a
/// <see cref="HoldToOpen"/> shows it by itself.
/// </summary>
[Screen("ui_detail_info_wait")]
public sealed class UIDetailInfoWait : Component
{
    const float Above = 80;

    [FromLayout] public Picture WatingSprite;
    Vector3 targetPosition;
    float endTime, m_TotalTime;

    protected override void Created()
    {
        Pose.Position = new Vector3(0, 0, 1100);
        Object.Active = false;
    }

    public void Init(SceneObject target, float endTime)
    {
        this.endTime = endTime;
        m_TotalTime = 0;
        targetPosition = target.Pose.WorldPosition + new Vector3(0, Above, 0);
        Object.Active = true;
        Pose.WorldPosition = targetPosition;
        WatingSprite.Amount = 0;
    }

    /// <summary>One frame more. True once the time is over.</summary>
    public bool UpdateWaiting()
    {
        m_TotalTime += World.Clock.Delta;
        bool isOver = endTime <= m_TotalTime;
        WatingSprite.Amount = isOver ? 1 : m_TotalTime / endTime;
        return isOver;
    }

    public void Release() => Object.Active = false;
}
