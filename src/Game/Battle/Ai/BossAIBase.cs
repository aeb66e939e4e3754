namespace Cairnwake.Game;

/// <summary>A script that plays one boss. It hears when his round begins and when it is won.</summary>
public abstract class BossAIBase : AIBase
{
    public virtual void EnterRound() { }

    public virtual void EndRound() { }

    public override bool IsDirectingDead() => true;
}
