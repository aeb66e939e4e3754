/*
 * Shows a guild's emblem with a line of text and an animation each time Play is called, until
 * Close hides it.
 */
namespace Cairnwake.Game;

/// <summary>A guild is founded, or has a new member: its emblem in large, until the player touches it.</summary>
public sealed class GuildCeremony : Component
{
    [FromLayout] SkeletonObject skelGuildCreate;
    [FromLayout] public UIGuildMark uiGuildMarkCreate;
    [FromLayout] public Label labelCreateJoinText;

    public void Play(string text, GuildInfo guild)
    {
        Object.Active = true;
        if (skelGuildCreate.ResName.Length == 0)
            skelGuildCreate.Init(ResourceManager.Load<FigureData>("MainMenu", "ani_guild_create"), true, true);
        // One above its own panel, so that the figure is not drawn beneath it.
        skelGuildCreate.SetSortOrder(Get<Panel>()!.Order + 1);
        skelGuildCreate.SetAnimation("create", false, true);
        uiGuildMarkCreate.SetIcon(guild.BgColor, guild.Mark);
        labelCreateJoinText.Text = text;
        // A growth still running from an earlier Play would disturb this one, so it ends before
        // the text shrinks to nothing and springs up again.
        labelCreateJoinText.Pose.StopMoves();
        labelCreateJoinText.Pose.Scale = new Vector3(0, 0, 1);
        labelCreateJoinText.Pose.ScaleTo(1, 0.5f, Curve.BackOut);
        SoundManager.PlayUi("se_guild");
    }

    void Close() => Object.Active = false;
}
