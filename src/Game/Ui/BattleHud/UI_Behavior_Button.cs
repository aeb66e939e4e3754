using static Cairnwake.Game.StateBase.eSTATE;
using static Utils.eTUTORIAL_SITUATION;

namespace Cairnwake.Game;

/// <summary>
/// One thing that the acting hero can do. A touch chooses a skill, one more takes it back, and another skill takes its
/// place; nothing is spent before the skill is aimed. One that is held tells what it does.
/// </summary>
public sealed class UI_Behavior_Button : Component
{
    public enum eBEHAVIOR_BUTTON { eNONE, eREST, ePOTION, eSKILL }

    const string Bundle = "MainMenu";

    static readonly Colour Faint = Colour.Bytes(150, 150, 150), FaintSign = Colour.Bytes(150, 150, 150, 200);

    [FromLayout] public Picture bgFrame1, BehaviorSprite;
    [FromLayout(Optional = true)] public Picture? bgCooldownTime, iconRest;
    [FromLayout(Optional = true)] public Label? CooldownTimeLabel, labelRest, labelLock;
    [FromLayout(Optional = true)] public SceneObject? layoutLock;

    Picture m_CancelSprite = null!;
    BattleSkillBase? m_CurrentSkill;
    bool m_CancelMode;

    public eBEHAVIOR_BUTTON BehaviorType { get; set; }
    public BattleObject? Owner { get; set; }

    /// <summary>By which the button is found: its skill's number, once it has one.</summary>
    public string SkillID { get; set; } = "";

    /// <summary>Of a skill that the hero has yet to learn.</summary>
    public int SkillLvl { get; set; }

    /// <summary>Its skill is the chosen one, and one more touch takes it back.</summary>
    public bool CancelMode
    {
        get => m_CancelMode;
        set
        {
            m_CancelMode = value;
            m_CancelSprite.Object.Active = value;
            if (value)
                m_CancelSprite.Object.GetBelow<Label>()!.Text = m_CurrentSkill?.Info.Name ?? "";
        }
    }

    static PlayManager Battle => PlayManager.Instance;
    static UI_Battle_AP Bar => UIManager.Instance.UICamPanel!.BattleAPBottomBar;

    public static UI_Behavior_Button CreateButton(eBEHAVIOR_BUTTON type, string skillName)
    {
        UI_Behavior_Button button = UIManager.Make<UI_Behavior_Button>(Bundle, type == eBEHAVIOR_BUTTON.eSKILL ? "BattleSkillButton" : skillName);
        (button.Object.Name, button.BehaviorType, button.SkillID) = (skillName, type, skillName);
        return button;
    }

    protected override void Created()
    {
        m_CancelSprite = UIManager.Make<Picture>(Bundle, "BattleCancelButton");
        m_CancelSprite.Object.SetParent(Object, false);
        CancelMode = false;
        if (labelLock != null)
            labelLock.Text = TextManager.Instance.GetClientText("CODE_1028", "1");
        HoldToExplain hold = Object.Add<HoldToExplain>();
        hold.Allowed = () => Battle.UpdateTutorialSituation(eTOUCH_SKILL_BUTTON, null);
        hold.Explain = Explain;
    }

    protected override void Enabled()
    {
        if (CancelMode && m_CurrentSkill is not null && Owner != null && Owner == TurnManager.Instance.CurrentTurnObject)
            Bar.BattleBehavior.OnEmphasizeEffect(SkillID);
    }

    // ---- what it stands for

    public void Init(BattleObject owner)
    {
        Owner = owner;
        CancelMode = false;
    }

    public void Init(BattleObject owner, BattleSkillBase battleSkill)
    {
        Init(owner);
        m_CurrentSkill = battleSkill;
        Show(battleSkill.Info);
    }

    /// <summary>A skill that the hero has yet to learn.</summary>
    public void Init(BattleObject owner, int SkillId, int SkillLvl)
    {
        Init(owner);
        m_CurrentSkill = null;
        this.SkillLvl = SkillLvl;
        if (SkillManager.Instance.GetSkillInfoById(SkillId) is { } skill)
            Show(skill);
    }

    void Show(Skill skill)
    {
        BehaviorSprite.Image = skill.resName;
        SkillID = $"{skill.ID}";
        RefreshUI();
    }

    // ---- how it looks

    /// <summary>In colour when it can be used now. One that cools down shows for how long, and by the veil how much of the time is left.</summary>
    public void RefreshUI()
    {
        layoutLock!.Active = m_CurrentSkill is null;
        int left = m_CurrentSkill?.CooldownTime ?? 0, whole = m_CurrentSkill?.LevelInfo.CooldownTime ?? 0;
        bool cools = left >= 1 && whole >= 1;
        SetActiveCooldownLabel(cools || m_CurrentSkill is null);
        CooldownTimeLabel!.Text = cools ? $"{left}" : "";
        bgCooldownTime!.Amount = cools ? Math.Min(1, (float)left / whole) : 1;
        bool grey = m_CurrentSkill is null || !cools && !IsReady(m_CurrentSkill);
        (BehaviorSprite.Grey, BehaviorSprite.Colour) = (grey, grey ? ColorPalette.MoveAPGrayColor : Colour.White);
    }

    bool IsReady(BattleSkillBase skill) =>
        Owner != null && Owner.SelectedBattleLeaderSkill == null && !Owner.IsProhibitSkill() && skill.GetNeedAP() <= Battle.RemainAP
        && skill.IsUsableActive(Owner.IsBoss()) && (skill.Info.Type != Skill.eTYPE.eSTRENGTH || Owner.IsMovable());

    public void SetActiveCooldownLabel(bool bActive) => CooldownTimeLabel!.Object.Active = bgCooldownTime!.Object.Active = bActive;

    /// <summary>For the rest.</summary>
    public void SetGray(bool grey)
    {
        BehaviorSprite.Grey = iconRest!.Grey = grey;
        (BehaviorSprite.Colour, iconRest.Colour) = grey ? (Faint, FaintSign) : (Colour.White, Colour.White);
        labelRest!.Colour = grey ? ColorPalette.UITabTextOffColor : ColorPalette.UIBaseColor;
    }

    void Explain()
    {
        UICamPanel hud = UIManager.Instance.UICamPanel!;
        if (m_CurrentSkill is not null)
            hud.OnOffSkillDetailInfo(true, m_CurrentSkill);
        else if (int.TryParse(SkillID, out int skill) && SkillManager.Instance.GetSkillInfoById(skill) is not null)
            hud.OnOffSkillDetailInfo(true, skill, SkillLvl);
    }

    // ---- what a touch does

    protected override void Clicked()
    {
        // Once it is being used, nothing can be taken back.
        if (Owner == null || TurnManager.Instance.IsPlayingSkillDirecting())
            return;
        if (BehaviorType == eBEHAVIOR_BUTTON.eSKILL && m_CurrentSkill?.IsUsableActive(false) != true)
        {
            if (m_CurrentSkill?.Info.Type == Skill.eTYPE.eSTRENGTH && m_CurrentSkill.CheckCoolDown() && Owner.EndMove)
                Battle.Hud.TellOnce("BATTLE_CHARGE_FIRST");
            return;
        }
        if (CancelMode)
        {
            if (Battle.UpdateTutorialSituation(eTOUCH_BEHAVIOR_CANCEL, null))
                TakeBack(Owner);
            return;
        }
        switch (BehaviorType)
        {
            case eBEHAVIOR_BUTTON.eREST when IsMeantForLast:
                break;
            case eBEHAVIOR_BUTTON.eREST when Battle.UpdateTutorialSituation(eTOUCH_REST_BUTTON, null)
                && Owner.CurrentStateType is not (eSKILL or eLEADER_SKILL) && Owner.SelectedSkill is null:
                SoundManager.PlayUi("se_button");
                Owner.Rest();
                break;
            case eBEHAVIOR_BUTTON.ePOTION:
                Battle.UpdateTutorialSituation(eTOUCH_POTION_BUTTON, null);
                break;
            case eBEHAVIOR_BUTTON.eSKILL when Battle.UpdateTutorialSituation(eTOUCH_SKILL_BUTTON, new() { Skill = m_CurrentSkill })
                && Owner.CurrentStateType is eTURN or eSKILL:
                Choose(Owner, m_CurrentSkill!);
                break;
        }
    }

    /// <summary>Whoever lets a hero rest whose turn has just ended by itself doesn't mean the next one.</summary>
    public static bool IsMeantForLast
    {
        get
        {
            const double Reaction = 1;
            return TurnManager.Instance.EndedByItself && World.Current.Clock.Real - Bar.TurnBegan < Reaction;
        }
    }

    void TakeBack(BattleObject hero)
    {
        m_CurrentSkill!.StrengthMode = false;
        (hero.SelectedSkill, hero.SelectedStrengthSkill) = (null, null);
        hero.SetAnimation(hero.DefaultIdleAniName, true);
        Bar.BattleBehavior.OffEmphasizeEffect();
        hero.ChangeState(eTURN);
        Bar.BattleLeaderSkill.Refresh();
    }

    /// <summary>It takes the place of the one that was chosen before.</summary>
    void Choose(BattleObject hero, BattleSkillBase skill)
    {
        SoundManager.PlayUi("se_button");
        if (hero.SelectedSkill is { } other)
            other.StrengthMode = false;
        Bar.BattleBehavior.OffEmphasizeEffect();
        bool charges = skill.Info.Type == Skill.eTYPE.eSTRENGTH, aims = hero.CurrentStateType == eSKILL;
        if (charges && aims)
            hero.ChangeState(eTURN);
        else if (aims)
            hero.StateMachine.CurrentState!.OnExit();
        hero.SelectedSkill = skill;
        skill.ClickAnimation();
        if (charges)
            skill.StrengthMode = true;
        else if (aims)
            hero.StateMachine.CurrentState!.OnEnter();
        else
            hero.ChangeState(eSKILL);
        Bar.BattleLeaderSkill.Refresh();
        // One that needs no aim is on its way already.
        if (!TurnManager.Instance.IsPlayingSkillDirecting())
            Bar.BattleBehavior.ShowChosen();
    }
}
