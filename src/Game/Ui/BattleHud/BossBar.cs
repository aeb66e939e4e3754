namespace Cairnwake.Game;

/// <summary>The health of a boss above the field. It follows as long as that one is the boss, and goes when he has fallen.</summary>
public abstract class BossBar<TBoss> : Component where TBoss : BattleObject
{
    (int HP, int Max) shown;

    protected TBoss? m_BossObject { get; set; }

    protected abstract void ShowHealth(int hp, int max);

    protected override void Enabled()
    {
        shown = default;
        Get<Panel>()!.Alpha = 1;
    }

    protected override void EachFrame()
    {
        if (m_BossObject == null || !m_BossObject.IsBoss())
            return;
        (int HP, int Max) now = (Math.Max(0, m_BossObject.Status.CurrentHP), m_BossObject.Status.MaxHP);
        if (now == shown)
            return;
        shown = now;
        ShowHealth(now.HP, now.Max);
        Get<Panel>()!.FadeTo(now.HP > 0 ? 1 : 0, 0.3f, delay: now.HP > 0 ? 0 : 1.2f);
    }
}
