namespace Cairnwake.Game;

/// <summary>Somebody whom the master of a guild decides about: a member, or one who wants to be.</summary>
public sealed class UIGuildUserBox : Component
{
    public GuildRequestInfo? requestInfo { get; private set; }
    public GuildMemberInfo? memberInfo { get; private set; }

    public void Load(GuildRequestInfo requestInfo) => (this.requestInfo, memberInfo) = (requestInfo, null);

    public void Load(GuildMemberInfo memberInfo) => (requestInfo, this.memberInfo) = (null, memberInfo);
}
