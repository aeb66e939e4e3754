namespace Cairnwake.Game;

/// <summary>A skill as a picture, with its level, its place in an order or what it is locked for.</summary>
public sealed class UISkillIcon : Component
{
    [FromLayout] public Picture Icon, Border;
    [FromLayout] public Picture bgSelect, iconLock;

    /// <summary>It can be learned or improved.</summary>
    [FromLayout] public Picture iconUpdate;
    [FromLayout] public Label labelLvl, labelLock, labelOrder;

    /// <summary>Its place in the draw order of the panel; all that belongs to it takes the depths up to 13 above.</summary>
    public int depth { get; set; }

    public Skill? skill { get; private set; }

    /// <summary>The level whose details open; a skill without one leaves that of the skill before.</summary>
    public int lvl { get; private set; } = 1;

    protected override void Created() => SetDepth(depth);

    public void Init()
    {
        iconUpdate.Object.Active = bgSelect.Object.Active = iconLock.Object.Active = false;
        labelOrder.Text = labelLvl.Text = labelLock.Text = "";
    }

    public void SetIcon(Skill skill, int lvl)
    {
        Init();
        this.skill = skill;
        Icon.Image = skill.resName;
        if (lvl < 1)
            return;
        this.lvl = lvl;
        labelLvl.Text = UtilFunc.LevelText(lvl);
    }

    public void SetOrder(int order) => labelOrder.Text = order switch { 0 => "", 1 => "1st", 2 => "2nd", 3 => "3rd", _ => $"{order}" };

    public void SetLock(bool bLockIconVisible, string text)
    {
        bgSelect.Object.Active = iconLock.Object.Active = bLockIconVisible;
        labelLock.Text = text;
    }

    public void SetGray(bool isGray)
    {
        Border.Grey = Icon.Grey = isGray;
        Border.Colour = Icon.Colour = isGray ? ColorPalette.UICostIconLockColor : Colour.White;
    }

    public void SetDepth(int depth)
    {
        this.depth = Get<Widget>()!.Depth = depth;
        Icon.Depth = depth + 2;
        bgSelect.Depth = depth + 4;
        Border.Depth = depth + 5;
        iconLock.Depth = depth + 13;
        labelLvl.Depth = labelOrder.Depth = 200;
    }

    /// <summary>In the tavern, and where skills are improved, a touch tells all about the skill.</summary>
    protected override void Clicked()
    {
        UIManager hub = UIManager.Instance;
        if (skill is null || hub.IsDicItemActive() || !hub.IsPubActive() && !(hub.IsAgitActive() && hub.AgitUI.IsAgitSkillUpgradeActive()))
            return;
        SoundManager.PlayUi("se_button");
        hub.LoadDicSkillInfo(skill, lvl);
    }

    public void SetScale(float scale) => Pose.Scale = new Vector3(scale, scale, 1);
}
