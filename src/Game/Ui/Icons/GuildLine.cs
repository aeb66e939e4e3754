namespace Cairnwake.Game;

/// <summary>To which guild somebody belongs: a small emblem and its name, or that there is none.</summary>
public sealed class GuildLine : Component
{
    [FromLayout] public UIGuildMark uiGuildMark;
    [FromLayout] public Label labelGuildName;

    float besideMark;

    protected override void Created() => besideMark = labelGuildName.Pose.X;

    /// <summary>The number of no guild is 0.</summary>
    public void Load(int id, string name, int bgColor, int mark)
    {
        bool isMember = id != 0;
        uiGuildMark.Object.Active = isMember;
        uiGuildMark.SetIcon(bgColor, mark);
        labelGuildName.Text = isMember ? Markup.Literal(name) : TextManager.Instance.GetClientText("CODE_799");
        labelGuildName.Pose.X = isMember ? besideMark : 0;
    }
}
