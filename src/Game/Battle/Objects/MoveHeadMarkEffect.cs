namespace Cairnwake.Game;

/// <summary>Stands at the head of the way that is being drawn and points where it goes. Before the first step it marks where the way begins.</summary>
public sealed class MoveHeadMarkEffect : Singleton<MoveHeadMarkEffect>
{
    const string ANI_NAME = "ani_direction_arrow", AtStart = "eff_direction_arrow1", OnTheWay = "eff_direction_arrow2";

    /// <summary>As far as the ground is tilted against the view.</summary>
    const float Tilt = 53;

    readonly StandingEffect effect = new();

    public void Show(BattleTile start, List<BattleTile> path)
    {
        BattleTile head = path.Count > 0 ? path[^1] : start;
        effect.Show(path.Count > 0 ? OnTheWay : AtStart, head.GetEffectPos() + new Vector3(0, 0, 0.5f), ANI_NAME);
        effect.Turn(new Vector3(Tilt, 0, path.Count > 0 ? Angle(path.Count > 1 ? path[^2] : start, head) : 0));
    }

    public void Off() => effect.Off();

    /// <summary>Of the last step, against the clock.</summary>
    public static float Angle(BattleTile from, BattleTile to) => (to.m_Index.x - from.m_Index.x, to.m_Index.y - from.m_Index.y) switch
    {
        (-1, _) => 90,
        (1, _) => 270,
        (_, 1) => 0,
        _ => 180,
    };
}
