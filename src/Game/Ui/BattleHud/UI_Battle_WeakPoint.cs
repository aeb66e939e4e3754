namespace Cairnwake.Game;

/// <summary>Over an enemy: how much more an attack hurts that is being prepared, or that nothing will come of it.</summary>
public sealed class UI_Battle_WeakPoint : Component
{
    [FromLayout] public Label Title, Percent;

    /// <summary>Both words, in one line above the bar of its health.</summary>
    [FromLayout] internal SceneObject line;

    const float Height = 20;

    ParticleEffect? m_Effect;

    /// <summary>The place is the middle of its body, from which its bar is so high up.</summary>
    public void Init(int? percent, Vector3 pos, float barHeight)
    {
        const float OverBar = 24, Between = 5;
        Title.Text = TextManager.Instance.GetClientText(percent is null ? "DMG_FONT_INVALID" : "BATTLE_WEAK");
        Percent.Text = percent is null ? "" : $"+{percent}%";
        float wide = Title.Width + Between + Percent.Width;
        (Title.Pose.X, Percent.Pose.X) = (-wide / 2, wide / 2 - Percent.Width);
        line.Pose.Y = barHeight + OverBar;
        SetColor(percent switch
        {
            null => ColorPalette.MoveAPGrayColor,
            >= 80 => ColorPalette.Weak80,
            >= 60 => ColorPalette.Weak60,
            >= 40 => ColorPalette.Weak40,
            >= 20 => ColorPalette.Weak20,
            _ => ColorPalette.Weak0,
        });
        Pose.Position = pos;
        if (percent is null)
            return;
        if (m_Effect == null)
        {
            m_Effect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_weak_activate", false);
            if (m_Effect == null)
                return;
            m_Effect.SetSortOrder(1);
        }
        m_Effect.Position = pos;
        m_Effect.Play();
    }

    /// <summary>What its words cover of the map.</summary>
    public Area Words => new(Pose.X + Title.Pose.X, Pose.Y + line.Pose.Y - Height / 2, -2 * Title.Pose.X, Height);

    /// <summary>Higher, until its words hide none of those.</summary>
    public void KeepClearOf(List<Area> others)
    {
        while (others.Exists(other => other.And(Words) is { Width: > 0, Height: > 0 }))
            line.Pose.Y += 2;
    }

    public void SetColor(Colour color) => Title.Outline = Percent.Outline = color;

    protected override void Disabled()
    {
        ObjectFactory.DeactiveParticleEffect(m_Effect, true);
        m_Effect = null;
    }

    [Sample]
    void Sample() => Init(35, default, 60);
}
