namespace Cairnwake.Game;

/// <summary>The health of a boss above the field. It follows as long as that one lives and is the boss.</summary>
public abstract class BossBar<TBoss> : Component where TBoss : BattleObject
{
    (int HP, int Max) shown;

    protected TBoss? m_BossObject { get; set; }

    protected abstract void ShowHealth(int hp, int max);

    protected override void Enabled() => shown = default;

    protected override void EachFrame()
    {
        if (m_BossObject == null || !m_BossObject.IsBoss())
            return;
        (int HP, int Max) now = (Math.Max(0, m_BossObject.Status.CurrentHP), m_BossObject.Status.MaxHP);
        if (now == shown)
            return;
        shown = now;
        ShowHealth(now.HP, now.Max);
    }
}
