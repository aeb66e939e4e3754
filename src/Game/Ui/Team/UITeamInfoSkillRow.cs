namespace Cairnwake.Game;

/// <summary>A member of the team with the order in which automatic play uses the skills. What is chosen is written into the member at once.</summary>
public sealed class UITeamInfoSkillRow : Component
{
    [FromLayout] public Label LabelIndex;
    [FromLayout] public BtnTeamInfoChar btnTeamInfoChar;
    [FromLayout] public BtnTeamSkillOrder[] btnSkillOrder;

    public TeamMemeberInfo? memInfo { get; private set; }

    /// <summary>The number that the next chosen skill gets; one more than there are.</summary>
    public int NextOrder { get; private set; } = 1;

    public void Load(int index, TeamMemeberInfo member)
    {
        LabelIndex.Text = $"{index}";
        memInfo = member;
        btnTeamInfoChar.Load(member);
        List<CharSkillLearnInfo> skills = CharacterInfoManager.Instance.GetCharSkillLearnInfo(member.AdvInfo!.charInfo.HeroIndex) ?? [];
        for (int i = 0; i < btnSkillOrder.Length; i++)
        {
            btnSkillOrder[i].Object.Active = i < skills.Count;
            if (i < skills.Count)
                btnSkillOrder[i].Load(i, member.AdvInfo, skills[i]);
        }
        SettingOrder();
    }

    /// <summary>Closes the gaps in the order, and forgets skills that the hero doesn't know.</summary>
    public int SettingOrder()
    {
        NextOrder = 1;
        if (memInfo is not { } member)
            return NextOrder;
        int[] before = [.. member.SkillOrder];
        for (int i = 0; i < btnSkillOrder.Length; i++)
            btnSkillOrder[i].LoadOrder(0);
        for (int order = 1; order <= btnSkillOrder.Length; order++)
            for (int i = 0; i < btnSkillOrder.Length; i++)
                if (before[i] == order && btnSkillOrder[i].LoadOrder(NextOrder))
                    NextOrder++;
        return NextOrder;
    }
}

/// <summary>A skill of a member: a touch puts it at the end of the order, or takes it out.</summary>
public sealed class BtnTeamSkillOrder : Component
{
    AdvSkillInfo? learned;

    /// <summary>Its place among the hero's skills.</summary>
    public int Index { get; private set; }

    UITeamInfoSkillRow row => Object.GetAbove<UITeamInfoSkillRow>()!;

    UISkillIcon uiSkillIcon => Get<UISkillIcon>()!;

    public void Load(int index, AdvInfo advInfo, CharSkillLearnInfo skillLearnInfo)
    {
        Index = index;
        learned = advInfo.GetSkillInfoById(skillLearnInfo.SkillId);
        if (skillLearnInfo.GetSkillInfo() is { } skill)
            uiSkillIcon.SetIcon(skill, 0);
        uiSkillIcon.SetGray(learned is null);
        uiSkillIcon.SetLock(learned is null, learned is null ? TextManager.Instance.GetClientText("CODE_1028_LF", $"{skillLearnInfo.TransCnt}") : "");
    }

    /// <summary>False for a skill that the hero doesn't know, which is never in the order.</summary>
    public bool LoadOrder(int order)
    {
        if (learned is null)
            order = 0;
        row.memInfo!.SkillOrder[Index] = order;
        uiSkillIcon.SetOrder(order);
        return learned is not null;
    }

    protected override void Clicked()
    {
        if (learned is null || row.memInfo is not { } member)
            return;
        SoundManager.PlayUi("se_button");
        LoadOrder(member.SkillOrder[Index] == 0 ? row.NextOrder : 0);
        row.SettingOrder();
        Object.GetAbove<UITeamInfo>()!.AutoSkillAllSetting();
    }
}

/// <summary>Shows where the members stand, or in which order they use their skills.</summary>
public sealed class TabPlaceAndOrder : UITabBase
{
    public enum eTYPE { ePLACE, eSKILL_ORDER }

    public eTYPE type;

    protected override void Open() => Object.GetAbove<UITeamInfo>()!.LoadTab(type);
}

/// <summary>Lets the heroes wear other things in this team than they do elsewhere.</summary>
public sealed class BtnTeamIVSettingItem : Component
{
    [FromLayout] public SceneObject iconCheck;

    public void Load(bool isOn) => iconCheck.Active = isOn;

    protected override void Clicked()
    {
        if (UserInfo.Instance.CurrentEditTeamInfo is not { } team)
            return;
        SoundManager.PlayUi("se_button");
        SoundManager.PlayUi("se_equip_wear");
        Load(team.IsIVSettingItem = !team.IsIVSettingItem);
        UITeamInfo editor = Object.GetAbove<UITeamInfo>()!;
        editor.InitCheck(false);
        editor.ActiveSetEffects();
        if (team.IsIVSettingItem)
            Explain($"IVSettingDialog{team.id}");
    }

    /// <summary>Once for each team.</summary>
    static void Explain(string told)
    {
        if (OptionManager.Instance.GetBoolPrefs(told, false, true))
            return;
        OptionManager.Instance.Save(told, true, true);
        DialogManager.Notice(TextManager.Instance.GetClientText("CODE_1312"));
    }
}
