namespace Cairnwake.Game;

/// <summary>Shows something of the player's account, and hears while it is seen when that has changed.</summary>
public abstract class AccountView : Component
{
    protected override void Enabled() => UserInfo.Instance.Changed += Hear;

    protected override void Disabled() => UserInfo.Instance.Changed -= Hear;

    protected abstract void Hear(News news);

    /// <summary>It comes back as it was left, and anything may have changed meanwhile.</summary>
    internal void CatchUp() => Hear((News)~0);
}
