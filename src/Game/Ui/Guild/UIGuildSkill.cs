/*
 * Shows the guild's skill points and one box for each skill. Load stores the guild first, then
 * fills the boxes, because each box looks up the window above it and asks it for the master and
 * the points left. News about the guild runs Load again with the guild already held, so changes
 * made to that object become visible.
 */
namespace Cairnwake.Game;

/// <summary>What the guild has learned, and what it can learn. The master decides.</summary>
[Screen("ui_guild_skill", ScreenPlace.Front, IsWindow = true)]
public sealed class UIGuildSkill : AccountView
{
    [FromLayout] public UIGuildSkillBox[] uiGuildSkillBox;
    [FromLayout] public Picture iconSkillPoint;
    [FromLayout] public Label labelSkillPointTitle, labelSkillPoint;
    [FromLayout] public BtnGuild btnInit;

    /// <summary>Tells everybody else why nothing can be pressed here.</summary>
    [FromLayout] SceneObject labelMasterOnly;

    /// <summary>
    /// Starts as an empty guild, so that IsMaster and early news have something to read before the
    /// first Load.
    /// </summary>
    public GuildInfo guildInfo { get; private set; } = new();

    public bool IsMaster => guildInfo.MasterUserId == UserInfo.Instance.id;

    protected override void Started() => UtilFunc.CenterText(5, iconSkillPoint, labelSkillPointTitle);

    void Close() => UIManager.Close(this);

    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Guild))
            Load(guildInfo);
    }

    public void Load(GuildInfo guildInfo)
    {
        this.guildInfo = guildInfo;
        int most = guildInfo.GetMaxSkillPoint();
        labelSkillPoint.Text = $"{guildInfo.SkillPoint}[{ColorPalette.TEXT_BROWN_COLOR_16}] / {most}";
        // Skills count from 1 and their levels are stored from 0, so skill 4 reads SkillLvl[3].
        // There must be at least as many levels as boxes.
        for (int i = 0; i < uiGuildSkillBox.Length; i++)
            uiGuildSkillBox[i].Load(i + 1, guildInfo.SkillLvl[i]);
        btnInit.Object.Active = IsMaster;
        labelMasterOnly.Active = !IsMaster;
        // The points left are compared with all that the guild can have. A guild without any
        // points is locked too.
        btnInit.SetLock(most < 1 || most == guildInfo.SkillPoint); // nothing was spent
    }

    [Sample]
    void Sample()
    {
        GuildInfo guild = new() { Lvl = 12, SkillPoint = 3, MasterUserId = UserInfo.Instance.id };
        (guild.SkillLvl[0], guild.SkillLvl[1], guild.SkillLvl[3]) = (3, 1, 10);
        Load(guild);
    }
}

/// <summary>One of the guild's skills: how far it is, and what the next level would bring.</summary>
public sealed class UIGuildSkillBox : Component
{
    const float Unlearned = 0.55f;

    [FromLayout] public Picture iconSkill;
    [FromLayout] public Label labelName, labelDesc;
    [FromLayout] public BtnGuild btnSkillLvlUp;

    /// <summary>
    /// A skill that the tables don't know leaves the box as it was.
    /// </summary>
    public void Load(int id, int skillLvl)
    {
        if (GuildSkillManager.Instance.GetSkillInfo((GuildSkillInfo.eSKILL_TYPE)id) is not { } skill)
            return;
        TextManager texts = TextManager.Instance;
        iconSkill.Image = $"icon_guild_skill_{id}";
        iconSkill.Grey = skillLvl == 0; // nobody has learned it yet
        labelDesc.Alpha = skillLvl == 0 ? Unlearned : 1;
        labelName.Text = $"{UtilFunc.LevelText(skillLvl)}/{skill.MaxLvl} {texts.GetClientText($"GUILD_SKILL_NAME_{id}")}";
        // Null when the highest level has been reached, which decides both the text and the lock
        // below.
        GuildSkillLvlInfo? next = skill.GetLvlInfo(skillLvl + 1);
        string now = Describe(skill.GetLvlInfo(skillLvl));
        // At level 0 only the effect of level 1 is told, and at the highest level only the present
        // one. Between them both are told, on two lines.
        labelDesc.Text = skillLvl == 0 ? Describe(next) : next is null ? now : $"{now}\r\n{texts.GetClientText("CODE_805")} {Describe(next)}";

        UIGuildSkill window = Object.GetAbove<UIGuildSkill>()!;
        btnSkillLvlUp.skillId = id;
        // Points equal to the need are enough: with 3 left, a level that needs 3 can be learned
        // and one that needs 4 cannot.
        btnSkillLvlUp.SetLock(next is null || !window.IsMaster || window.guildInfo.SkillPoint < next.NeedSkillPoint);

        // A null level leaves the number blank but keeps the sentence.
        string Describe(GuildSkillLvlInfo? level) => texts.GetClientText($"GUILD_SKILL_DESC_{id}", $"[{ColorPalette.COUNT_GREEN_COLOR_16}]{level?.Val}[-]");
    }
}
