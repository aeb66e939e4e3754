/*
 * Fills and shows the panel about one unit in battle, together with the small components on it:
 * rows for effects, skill buttons, places for gear, the way back and the tooltips of stats.
 * Setting takes the owner and fills strengths, gear, skills and effects in turn, while StartAni
 * slides the panel in. Skill buttons and rows come from two pools, which are restored and drawn
 * from again for the next owner. Both open their explanations through UICamPanel, and the panel
 * remembers in LastSelectedBuffInfo which row is being explained.
 */
using static Utils.eSTATUS;

namespace Cairnwake.Game;

/// <summary>
/// All about somebody whom the player looks at closely: who it is, how strong, with which skills, and what acts on him now.
/// It slides in from the right edge. A tap on a skill or an effect explains that beside it, a second one puts that away.
/// </summary>
public sealed class UI_Battle_CharacterDetailInfo : Component
{
    const float BeyondEdge = 400, SlideTime = 0.2f;

    static readonly Colour Fine = Colour.Bytes(82, 255, 0), Badly = Colour.Bytes(243, 77, 77);

    /// <summary>All of the panel.</summary>
    [FromLayout] public TouchBox m_BoxColider;

    [FromLayout] public UICharFace uiCharFace;
    [FromLayout] public Label CharacterName, labelMonType, StatusCurrentHP;
    [FromLayout] public Bar HPGauge;
    [FromLayout] public Picture HPFill;

    [FromLayout]
    public Label
        StatusAPTitle, StatusDamageTitle, StatusHPTitle, StatusArmorTitle, StatusSpeedTitle, StatusDodgeTitle, StatusACCTitle, StatusCriTitle, StatusCriDmgTitle, StatusPierceTitle,
        StatusCurrentAP, StatusCurrentDamage, StatusBaseHP, StatusCurrentArmor, StatusCurrentSpeed, StatusCurrentDodge, StatusCurrentACC, StatusCurrentCri, StatusCurrentCriDmg, StatusCurrentPierce;
    [FromLayout] public Label CurrentStab, CurrentHack, CurrentBlow, CurrentFire, CurrentWater, CurrentWind;

    /// <summary>Captions.</summary>
    [FromLayout] public Label[] labelText;

    [FromLayout] public ScrollArea BuffDebuffScroll, OtherSkillInfoScroll;

    /// <summary>What a hero wears.</summary>
    [FromLayout] internal UI_Battle_CharacterDetailEquipInfo[] equipInfo;

    /// <summary>The stats with their labels. What used to show speed shows how often a blow is blocked.</summary>
    (eSTATUS Stat, Label Title, Label Value, string Unit)[] stats = [];
    /// <summary>
    /// In the order of BattleAttributes from index 1: stab, hack, blow, fire, water, wind.
    /// SettingStatus pairs them by place, so the two orders have to stay alike.
    /// </summary>
    Label[] resistances = [];
    /// <summary>
    /// The colours of the layout, read in Created before SetLabelColor paints over them; they mark
    /// a value that nothing has changed.
    /// </summary>
    Colour statColour, resistanceColour, apColour;
    CGameObjectPool<UI_Battle_CharacterDetailBuffInfo> m_BuffSlotPool = null!;
    CGameObjectPool<UI_Battle_CharacterDetailInfo_SkillButton> m_SkillSlotPool = null!;

    /// <summary>What the owner would be without buffs and debuffs.</summary>
    BattleStatus? m_StatusExcludeBuffDebuff;

    /// <summary>
    /// Set early in Setting, because SettingStatus and SettingAura read it from here. It may be
    /// gone while the panel is open, hence the Alive test in SettingStatus.
    /// </summary>
    public BattleObject? Owner { get; private set; }

    /// <summary>The effect that is being explained.</summary>
    internal UI_Battle_CharacterDetailBuffInfo? LastSelectedBuffInfo { get; set; }

    /// <summary>
    /// Worked out at each use, so it follows the present width of the screen; without added width
    /// the panel rests at X 403.
    /// </summary>
    static Vector3 EndTransForm => new(403 + ScreenManager.Instance.GetAddWidth(), 0, 1104);

    protected override void Created()
    {
        Pose.Position = EndTransForm + new Vector3(BeyondEdge, 0, 0);
        // A row ties a stat to its caption, value and unit, and both the captions below and
        // SettingStatus run over this table, so a new stat needs just a row and its labels. AP,
        // damage and health have no unit.
        stats =
        [
            (eAP, StatusAPTitle, StatusCurrentAP, ""), (eDAMAGE, StatusDamageTitle, StatusCurrentDamage, ""), (eHP, StatusHPTitle, StatusBaseHP, ""),
            (eARMOR, StatusArmorTitle, StatusCurrentArmor, "%"), (eBLOCK, StatusSpeedTitle, StatusCurrentSpeed, "%"), (eDODGE, StatusDodgeTitle, StatusCurrentDodge, "%"),
            (eACCURACY, StatusACCTitle, StatusCurrentACC, "%"), (eCRITICAL, StatusCriTitle, StatusCurrentCri, "%"),
            (eCRITICAL_DAMAGE, StatusCriDmgTitle, StatusCurrentCriDmg, "%"), (ePIERCE, StatusPierceTitle, StatusCurrentPierce, "%"),
        ];
        resistances = [CurrentStab, CurrentHack, CurrentBlow, CurrentFire, CurrentWater, CurrentWind];
        (statColour, resistanceColour, apColour) = (StatusCurrentArmor.Colour, CurrentStab.Colour, StatusCurrentAP.Colour);
        TextManager texts = TextManager.Instance;
        // The enum's leading e is cut out of the key: STAT_NAME_eCRITICAL_DAMAGE becomes
        // STAT_NAME_CRITICAL_DAMAGE. Replace heeds case, so the capitals after it stay whole.
        foreach ((eSTATUS stat, Label title, _, _) in stats)
            title.Text = texts.GetClientText($"STAT_NAME_{stat}".Replace("_e", "_"));
        // Captions 5 and 6 belong to the skills and the effects; LayOut hides them when their list
        // is empty.
        foreach ((int caption, string key) in (ReadOnlySpan<(int, string)>)[(0, "CODE_849"), (1, "CODE_558"), (5, "CODE_63"), (6, "CODE_1083")])
            labelText[caption].Text = texts.GetClientText(key);
        // The button is added to the icon's own object, which is why it can find its UISkillIcon
        // there with Get.
        m_SkillSlotPool = Pool(8, OtherSkillInfoScroll, () => UIManager.Make<UISkillIcon>("MainMenu", "UISkillIcon").Object.Add<UI_Battle_CharacterDetailInfo_SkillButton>());
        m_BuffSlotPool = Pool(7, BuffDebuffScroll, () => UIManager.Make<UI_Battle_CharacterDetailBuffInfo>("MainMenu", "CharacterDetailBuffSlotInfo"));
        Object.Active = false;
    }

    /// <summary>The grid follows the order in which they were put below it, so each is put there when it is taken.</summary>
    CGameObjectPool<T> Pool<T>(int count, ScrollArea below, Func<T> make) where T : Component => new(
        count,
        () =>
        {
            T made = make();
            made.Pose.Scale = new Vector3(0.85f, 0.85f, 1);
            return made;
        },
        put =>
        {
            put.Object.Active = false;
            // Moved out of the scroll area, since LayOut counts the children there: a hidden one
            // left behind would keep the caption of an empty list on show.
            put.Object.Parent = Object;
            return true;
        },
        taken =>
        {
            taken.Object.Parent = below.Object;
            return taken.Object.Active = true;
        });

    public void StartAni()
    {
        // A slide still under way is stopped first, so that it does not pull at the new position.
        // Without added width the panel then runs from X 803 to 403.
        Pose.StopMoves();
        Pose.Position = EndTransForm + new Vector3(BeyondEdge, 0, 0);
        Object.Active = true;
        Pose.MoveXTo(EndTransForm.X, SlideTime);
    }

    public void Setting(BattleObject owner)
    {
        // An explanation that is still open may belong to the unit shown before.
        if (UIManager.Instance.UICamPanel.Alive() is { } hud)
            hud.OnOffSkillDetailInfo(false, null);
        Owner = owner;
        if (owner.CharacterInfo is { } row)
        {
            uiCharFace.Init();
            uiCharFace.Load(row.ID, 0, row.JobID, owner.GetSkinName(), false);
            // The type of a monster goes first, then one text for an advType other than 0;
            // otherwise the line is empty.
            labelMonType.Text = row.MonsterType != 0 ? TextManager.Instance.GetClientText($"MONSTER_TYPE_{(int)row.MonsterType}")
                : row.advType != 0 ? TextManager.Instance.GetClientText("CODE_130") : "";
        }
        // The status is brought up to date first, because the one for comparison is made from it,
        // and SettingStatus needs both. In another order the colours would compare with old values
        // or with the unit shown before.
        owner.UpdateStatus();
        m_StatusExcludeBuffDebuff = BattleStatus.CreateStatusForDeatilInfo(owner.Status, null);
        SettingStatus();
        CharacterName.Text = $"[{ColorPalette.LEVEL_COLOR_16}]Lv.[-]{owner.Level} {CharacterInfoManager.Instance.GetCharacterName(owner.CharacterID)}";
        AdvInfo? hero = owner.Kit.Hero();
        foreach (UI_Battle_CharacterDetailEquipInfo place in equipInfo)
        {
            // For a unit without a hero the place is hidden and gets null. EquipType counts from 1
            // and the slots from 0, so the weapon, 1, reads slot 0.
            place.Object.Active = hero is not null;
            place.Setting(hero?.GetItemSlot(place.EquipType - 1));
        }
        SettingSkill(owner);
        SettingEffects(owner);
    }

    // ---- strengths

    public void SettingStatus()
    {
        // A row calls this too when its explanation is closed, by which time the owner may be
        // gone.
        if (Owner.Alive() is not { } owner)
            return;
        // Without a status for comparison the present one is used on both sides, and nothing is
        // coloured as changed.
        BattleStatus now = owner.Status, plain = m_StatusExcludeBuffDebuff ?? now;
        int percent = BattleStatus.CalCurrentHPRatio(owner);
        StatusCurrentHP.Text = $"{UtilFunc.CommaNumberString(now.CurrentHP)}/{UtilFunc.CommaNumberString(now.MaxHP)}({percent}%)";
        HPGauge.Value = Gauges.Seen(now.CurrentHP, now.MaxHP, 0.03f);
        // Green from 67 percent, white from 34 to 66, red at 33 and below.
        HPFill.Colour = percent > 66 ? Fine : percent > 33 ? Colour.White : Badly;
        foreach ((eSTATUS stat, _, Label value, string unit) in stats)
        {
            value.Text = $"{UtilFunc.GetRoundToInt(now.GetValue(stat))}{unit}";
            // SetLabelColor compares rounded values, so a change too small to alter the number
            // shown leaves the neutral colour. AP has a neutral colour of its own.
            SetLabelColor(value, now.GetValue(stat), plain.GetValue(stat), stat == eAP ? apColour : statColour);
        }
        for (int i = 0; i < resistances.Length; i++)
        {
            // Index 0 is passed over; the six labels read 1 to 6.
            float value = now.BattleAttributes[i + 1];
            resistances[i].Text = $"{UtilFunc.GetRoundToInt(value)}";
            // A resistance below 0 is orange while nothing has changed it, but a change goes
            // before that: -10 now and -10 plain gives orange, -10 now and 0 plain gives red.
            SetLabelColor(resistances[i], value, plain.BattleAttributes[i + 1], value < 0 ? ColorPalette.MoveAPOrange : resistanceColour);
        }
    }

    /// <summary>Tells what buffs have raised from what they have lowered.</summary>
    static void SetLabelColor(Label label, float now, float plain, Colour neutral) => label.Colour =
        Math.Sign(UtilFunc.GetRoundToInt(now) - UtilFunc.GetRoundToInt(plain)) switch { > 0 => ColorPalette.STAT_GREEN_COLOR, < 0 => ColorPalette.STAT_RED_COLOR, _ => neutral };

    // ---- skills

    public void SettingSkill(BattleObject owner)
    {
        // The buttons of the last owner go back first. Each pop then puts one below the scroll
        // area, so the order here is that of the grid: the skills he has, then those still locked.
        m_SkillSlotPool.RestorePool();
        foreach (BattleSkillBase skill in owner.m_MyBattleSkills)
            m_SkillSlotPool.pop()!.Init(skill);
        foreach (CharSkillLearnInfo later in StillLocked(owner))
            m_SkillSlotPool.pop()!.Init(later.SkillId, later.TransCnt);
        LayOut(OtherSkillInfoScroll, labelText[5]);
    }

    /// <summary>What a hero learns when it transcends for the first and the third time.</summary>
    static IEnumerable<CharSkillLearnInfo> StillLocked(BattleObject owner)
    {
        // An advType outside 1 to 3, or no record of what the character learns, gives an empty
        // list and so no locked buttons.
        if (owner.CharacterInfo is not { advType: > 0 and <= 3 } row || CharacterInfoManager.Instance.GetCharSkillLearnInfo(HeroId.IndexOf(owner.CharacterID)) is not { } learned)
            return [];
        // An advType of 1 looks for steps 1 and 3, one of 2 or 3 for step 3 alone. FindLast takes
        // the last entry of a step and gives null when there is none; OfType drops the nulls, and
        // entries with a SkillId of 0 are dropped after that.
        return ((int[])(row.advType == 1 ? [1, 3] : [3])).Select(step => learned.FindLast(info => info.TransCnt == step)).OfType<CharSkillLearnInfo>().Where(info => info.SkillId != 0);
    }

    // ---- what acts on him now

    void SettingEffects(BattleObject owner)
    {
        // The order of the loops below is the order of the rows: state, auras, condition values,
        // shield links, buffs, debuffs.
        m_BuffSlotPool.RestorePool();
        if (owner.StatusEffectMachine.CurrentStatusEffect is { } state)
            Row().SettingStatusEffect(this, state);
        foreach (BattleSkillBase aura in PlayManager.Instance.GetAuraSkillList(owner))
            Row().SettingAura(this, aura);
        foreach (BuffBase buff in owner.Kit.GetBattleSkillConditionValueList())
            Row().SettingBuffDebuff(this, buff, true);
        // Of the passive buffs just those of type eSHIELD_LINK get a row.
        foreach (BuffBase buff in owner.BuffMachine.PassiveBuffs.Origin.Where(buff => buff.Type == BuffBase.eTYPE.eSHIELD_LINK))
            Row().SettingBuffDebuff(this, buff, true);
        foreach (BuffBase buff in owner.BuffMachine.Buffs.Origin)
            Row().SettingBuffDebuff(this, buff, true);
        foreach (BuffBase debuff in owner.BuffMachine.Debuffs.Origin)
            Row().SettingBuffDebuff(this, debuff, false);
        LayOut(BuffDebuffScroll, labelText[6]);

        UI_Battle_CharacterDetailBuffInfo Row() => m_BuffSlotPool.pop()!;
    }

    static void LayOut(ScrollArea scroll, Label caption)
    {
        // Counts what the pool has put below the scroll area, so the rows have to be taken before
        // this is called. The grid is laid out before the scroll is reset, so that the reset meets
        // the new arrangement.
        caption.Object.Active = scroll.Object.Children.Length > 0;
        scroll.Get<Grid>()!.LayOut();
        scroll.Reset();
    }
}

/// <summary>One thing that acts on whom the panel tells about: a buff, a debuff, an aura or a state.</summary>
public sealed class UI_Battle_CharacterDetailBuffInfo : Component
{
    static readonly Colour Good = Colour.Bytes(0, 255, 0), Bad = Colour.Bytes(255, 0, 0);

    [FromLayout] public Picture iconSkill, bg, iconTurn;
    [FromLayout] public Label labelTurn;

    UI_Battle_CharacterDetailInfo m_Parent = null!;

    /// <summary>One of the three kinds.</summary>
    object? effect;

    public void SettingBuffDebuff(UI_Battle_CharacterDetailInfo parent, BuffBase buff, bool bBuff) =>
        Set(parent, buff, buff.GetResourceName(), buff.Infinity ? "-" : $"{buff.Turn}", bBuff ? "Frame_Buff" : "Frame_Debuff", bBuff);

    /// <summary>
    /// A state is marked as bad whatever it does.
    /// </summary>
    public void SettingStatusEffect(UI_Battle_CharacterDetailInfo parent, StatusEffect state) =>
        Set(parent, state, state.GetIconName(), $"{state.Turn}", "Frame_StatusAilment", false);

    /// <summary>Somebody near gives it. From the other side it is nothing good.</summary>
    public void SettingAura(UI_Battle_CharacterDetailInfo parent, BattleSkillBase skill)
    {
        // Good means that the giver is in the same group as the one shown. If the skill or the
        // panel has no owner, the aura counts as bad.
        bool isGood = skill.Owner != null && parent.Owner != null && skill.Owner.Group == parent.Owner.Group;
        Set(parent, skill, skill.Info.resName, "-", isGood ? "Frame_Buff" : "Frame_Debuff", isGood);
    }

    /// <summary>
    /// Forgets the selected row, because rows are used again: if this one were still remembered,
    /// the first tap on its new effect would be taken for a second and would close instead of open.
    /// </summary>
    void Set(UI_Battle_CharacterDetailInfo parent, object what, string icon, string turns, string frame, bool isGood)
    {
        (m_Parent, effect, parent.LastSelectedBuffInfo) = (parent, what, null);
        (iconSkill.Image, labelTurn.Text, bg.Image) = (icon, turns, frame);
        iconTurn.Colour = isGood ? Good : Bad;
        // One picture serves both ways, turned by 180 degrees for good. The 0 is set as well,
        // since a used row may still be turned.
        iconTurn.Pose.Angles = new Vector3(0, 0, isGood ? 180 : 0);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (UIManager.Instance.UICamPanel.Alive() is not { } hud)
            return;
        // A second tap on the same row closes the explanation and repaints the strengths. A tap on
        // another row goes on to the switch, without closing the first one here.
        if (m_Parent.LastSelectedBuffInfo == this)
        {
            hud.OnOffSkillDetailInfo(false, null);
            m_Parent.SettingStatus();
            m_Parent.LastSelectedBuffInfo = null;
            return;
        }
        // The type of the object picks the explanation; an aura is explained as a skill.
        switch (effect)
        {
            case BuffBase buff: hud.OnOffBuffDetailInfo(true, buff); break;
            case BattleSkillBase aura: hud.OnOffSkillDetailInfo(true, aura); break;
            case StatusEffect state: hud.OnOffStatusEffectDetailInfo(true, state); break;
        }
        m_Parent.LastSelectedBuffInfo = this;
    }
}

/// <summary>A skill on the panel, or one that its hero has yet to learn.</summary>
public sealed class UI_Battle_CharacterDetailInfo_SkillButton : Component
{
    /// <summary>
    /// Null for a locked skill, which is known by SkillId instead. Both Init methods set the two
    /// together, so a used button keeps neither from its last skill.
    /// </summary>
    BattleSkillBase? m_Skill;

    /// <summary>One that is still locked; otherwise 0.</summary>
    public int SkillId { get; private set; }

    UISkillIcon Icon => Get<UISkillIcon>()!;

    public void Init(BattleSkillBase skill)
    {
        (m_Skill, SkillId) = (skill, 0);
        Icon.SetIcon(skill.Info, skill.LevelInfo.Level);
        Icon.SetGray(false);
    }

    public void Init(int SkillId, int transCnt)
    {
        (m_Skill, this.SkillId) = (null, SkillId);
        if (SkillManager.Instance.GetSkillInfoById(SkillId) is not { } skill)
            return;
        Icon.SetIcon(skill, 0);
        Icon.SetGray(true);
        Icon.SetLock(true, TextManager.Instance.GetClientText("CODE_1028_LF", $"{transCnt}"));
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (UIManager.Instance.UICamPanel.Alive() is not { } hud)
            return;
        UI_Battle_SkillDetailInfo details = hud.BattleSkillDetailInfo;
        // Asks the details what they show, where the rows of effects rely on what the panel
        // remembers. When this skill is not open there, it is opened by its object, or by its id
        // if it is locked and has no object.
        if (details.Object.Active && (details.IsSelectedSkill(m_Skill) || details.IsSelectedSkill(SkillId)))
            hud.OnOffSkillDetailInfo(false, null);
        else if (m_Skill is not null)
            hud.OnOffSkillDetailInfo(true, m_Skill);
        else
            hud.OnOffSkillDetailInfo(true, SkillId, 1);
    }
}

/// <summary>One place for a hero's gear: 1 for the weapon, then armour and what adorns him.</summary>
public sealed class UI_Battle_CharacterDetailEquipInfo : Component
{
    [FromLayout] public Picture bg;

    /// <summary>
    /// Counts from 1; the panel takes off 1 to find the slot. Without gear it is what the icon is
    /// set up from.
    /// </summary>
    public int EquipType;

    public void Setting(ItemSlot? itemSlot)
    {
        // The grade is part of the picture's name: grade 3 gives FrameItemField_03.
        bg.Image = itemSlot is null ? "FrameItemBack_01" : $"FrameItemField_0{itemSlot.itemInfo.m_nGrade:D}";
        UIItemIconBGSet set = Get<UIItemIconBGSet>()!;
        if (itemSlot is null)
            set.Init(EquipType);
        else
            set.Setting(itemSlot.itemInfo);
        // Set for both cases, as the place serves one hero after another: an icon dimmed for an
        // empty place must turn white when gear comes.
        set.Icon.Colour = set.Border.Colour = itemSlot is null ? new Colour(0.7f, 0.7f, 0.7f, 1) : Colour.White;
    }
}

/// <summary>Leads from the one who is looked at back to the turn.</summary>
public sealed class UI_Battle_Detail_ReturnToGameButton : Component
{
    protected override void Clicked()
    {
        // The tutorial is asked just when the one whose turn it is stands in eDETAIL, as || stops
        // at the first true side. If it answers false, the view stays as it is.
        if (TurnManager.Instance.CurrentTurnObject.Alive() is not { CurrentStateType: StateBase.eSTATE.eDETAIL } acting
            || !PlayManager.Instance.UpdateTutorialSituation(eTUTORIAL_SITUATION.eTOUCH_CHARACTER_DETAIL_CLOSE, null))
            return;
        SoundManager.PlayUi("se_button_cancel");
        acting.ChangeState(StateBase.eSTATE.eTURN);
    }
}

/// <summary>Tells what a stat means, on its caption.</summary>
public sealed class UI_Battle_StatusToolTip : Component
{
    public eSTATUS Type;
    public Vector3 Offset;

    protected override void Clicked()
    {
        // Takes the e off the enum's name, so eARMOR is passed on as ARMOR. In the first battle a
        // tap opens nothing.
        if (!PlayManager.Instance.IsFirstBattle)
            UITextToolTip.Open(this, $"{Type}"[1..], "", Offset);
    }
}
