/*
 * Fills the bar for one hero at a time from a pool of buttons keyed by slot name, not by skill.
 * SettingButtons hides and forgets the former hero's buttons, sorts the new hero's skills with
 * SkillsOf, adds the one from SkillToCome and sets each button out through Put, which also enters
 * it in the current list. Lookups by skill, refreshing and both kinds of light work on that list.
 * Covered works out the same layout without touching a button, so a change to places or sizes has
 * to be made in both.
 */
using static Cairnwake.Game.UI_Behavior_Button.eBEHAVIOR_BUTTON;

namespace Cairnwake.Game;

/// <summary>
/// The acting hero's buttons: his skills in a row, above them what else has to cool down, and the rest. Buttons are made once
/// and serve every hero.
/// </summary>
public sealed class UI_Battle_BehaviorBar : Component
{
    public const float ACTIVE_BUTTON_INTERVAL = 103, PASSIVE_BUTTON_INTERVAL = 72;
    /// <summary>
    /// Only the number made in advance, not a limit: for a fourth skill GetButton makes "skill3",
    /// and the row then begins at -191.
    /// </summary>
    public const int MAX_SKILL_SLOT_COUNT = 3;

    /// <summary>
    /// Rows grow to the left from their last place, so this one stays filled however many skills
    /// there are. Three skills stand at -88, 15 and 118.
    /// </summary>
    const float LastSkillX = 118;
    const int MadePassives = 2;

    /// <summary>So much larger, the light is seen round its button.</summary>
    const float Around = 1.7f;

    /// <summary>
    /// Active and Passive are followed by a slot number. GetButton also tells by the Passive prefix
    /// that a button is a small one.
    /// </summary>
    const string Active = "skill", Passive = "passive_skill", Rest = "BattleRestButton", Effects = "DungeonEffect";

    static readonly Vector3 FirstPassive = new(204, 96, 0), RestPlace = new(250, 0, 0);

    readonly Dictionary<string, UI_Behavior_Button> m_BehaviorBtnPool = [];
    readonly List<UI_Behavior_Button> m_CurrentBehaviorBtnList = [];
    readonly List<ParticleEffect> m_BrightEffectList = [];
    ParticleEffect? m_OnEffect;
    BattleObject? hero;

    public void CreateButtons()
    {
        // Make enters each name with Dictionary.Add, which throws if the name is already there.
        m_BehaviorBtnPool.Clear();
        Make(eREST, Rest, 1.2f).Pose.Position = RestPlace;
        for (int i = 0; i < MAX_SKILL_SLOT_COUNT; i++)
            Make(eSKILL, Active + i, 1.2f);
        for (int i = 0; i < MadePassives; i++)
            Make(eSKILL, Passive + i, 0.8f);
    }

    UI_Behavior_Button Make(UI_Behavior_Button.eBEHAVIOR_BUTTON type, string skillName, float scale)
    {
        UI_Behavior_Button button = UI_Behavior_Button.CreateButton(type, skillName);
        button.Object.SetParent(Object, false);
        button.Pose.Scale = new Vector3(scale, scale, 1);
        button.Object.Active = false;
        m_BehaviorBtnPool.Add(skillName, button);
        return button;
    }

    /// <summary>Made now if a hero has more than usual.</summary>
    public UI_Behavior_Button GetButton(UI_Behavior_Button.eBEHAVIOR_BUTTON type, string skillName, bool bActive)
    {
        if (!m_BehaviorBtnPool.TryGetValue(skillName, out UI_Behavior_Button? button))
            button = Make(type, skillName, skillName.StartsWith(Passive) ? 0.8f : 1.2f);
        button.Object.Active = bActive;
        return button;
    }

    /// <summary>
    /// Searches by the ID of the skill shown, not by the slot name under which the pool keeps the
    /// button. Null if the hero has no such button.
    /// </summary>
    public UI_Behavior_Button? GetCurrentButton(string btnName) => m_CurrentBehaviorBtnList.Find(button => button.SkillID == btnName);

    public bool HasButton() => m_CurrentBehaviorBtnList.Count > 0;

    /// <summary>
    /// The list itself stays, so HasButton is still true while the buttons are merely hidden.
    /// </summary>
    public void SetActiveCurrentBtns(bool bActive) => m_CurrentBehaviorBtnList.ForEach(button => button.Object.Active = bActive);

    // ---- who acts

    public void SettingButtons(BattleObject? battleChar)
    {
        // Must come before the list is emptied, as the list is what tells which buttons to hide.
        SetActiveCurrentBtns(false);
        m_CurrentBehaviorBtnList.Clear();
        OffEmphasizeEffect();
        hero = battleChar;
        if (battleChar == null)
            return;
        (List<BattleSkillBase> chosen, List<BattleSkillBase> cooling) = SkillsOf(battleChar);
        Skill? preview = SkillToCome(battleChar);
        // The skill to come takes the last slot. With two skills of his own, i = 2 is past the end
        // of chosen and becomes the preview, at 118.
        int slots = chosen.Count + (preview is null ? 0 : 1);
        for (int i = 0; i < slots; i++)
        {
            UI_Behavior_Button button = Put(eSKILL, Active + i, new Vector3(LastSkillX - ACTIVE_BUTTON_INTERVAL * (slots - 1 - i), 0, 0));
            if (i < chosen.Count)
                button.Init(battleChar, chosen[i]);
            else
                button.Init(battleChar, preview!.ID, 1);
        }
        for (int i = 0; i < cooling.Count; i++)
            Put(eSKILL, Passive + i, FirstPassive - new Vector3(PASSIVE_BUTTON_INTERVAL * i, 0, 0)).Init(battleChar, cooling[i]);
        Put(eREST, Rest, RestPlace).Init(battleChar);
        ShowChosen();
    }

    /// <summary>Those that can be chosen, and the others that have to cool down.</summary>
    static (List<BattleSkillBase> Chosen, List<BattleSkillBase> Cooling) SkillsOf(BattleObject hero)
    {
        // A skill that can't be chosen and has a CooldownTime below 1 falls into neither list and
        // gets no button.
        return (hero.m_MyBattleSkills.FindAll(IsChosen), hero.m_MyBattleSkills.FindAll(skill => !IsChosen(skill) && skill.CooldownTime >= 1));

        // The "or" joins the two types within the pattern, so a Characteristic skill is ruled out
        // whichever type it has.
        static bool IsChosen(BattleSkillBase skill) => !skill.Characteristic && skill.Info.Type is Skill.eTYPE.eACTIVE or Skill.eTYPE.eSTRENGTH;
    }

    /// <summary>What the buttons of somebody cover, as seen from the middle of the bar.</summary>
    internal static IEnumerable<Area> Covered(BattleObject hero)
    {
        // Half the side of a button's square, for the large and the small ones.
        const float Large = 50, Small = 34;
        (List<BattleSkillBase> chosen, List<BattleSkillBase> cooling) = SkillsOf(hero);
        int slots = chosen.Count + (SkillToCome(hero) is null ? 0 : 1);
        yield return Area.Around(new Vector2(RestPlace.X, RestPlace.Y), 2 * Large, 2 * Large);
        if (slots > 0)
            yield return Row(new Vector3(LastSkillX, 0, 0), ACTIVE_BUTTON_INTERVAL, slots, Large);
        if (cooling.Count > 0)
            yield return Row(FirstPassive, PASSIVE_BUTTON_INTERVAL, cooling.Count, Small);

        // Reaches from the left edge of the first button to the right edge of the last. Three
        // skills give 118 - 206 - 50 = -138 as the left edge and 206 + 100 = 306 as the width.
        static Area Row(Vector3 last, float interval, int count, float half) =>
            new(last.X - interval * (count - 1) - half, last.Y - half, interval * (count - 1) + 2 * half, 2 * half);
    }

    /// <summary>
    /// The button is shown and listed here, but still bears what it had before; the caller has to
    /// Init it for the hero.
    /// </summary>
    UI_Behavior_Button Put(UI_Behavior_Button.eBEHAVIOR_BUTTON type, string name, Vector3 place)
    {
        UI_Behavior_Button button = GetButton(type, name, true);
        button.Pose.Position = place;
        m_CurrentBehaviorBtnList.Add(button);
        return button;
    }

    /// <summary>What a hero will learn when he first transcends. He can't use it, and sees what he could.</summary>
    static Skill? SkillToCome(BattleObject hero) =>
        hero.CharacterInfo is { advType: 1 } ? CharacterInfoManager.Instance.GetCharSkillLearnInfo(HeroId.IndexOf(hero.CharacterID))?.Find(row => row.TransCnt == 1)?.GetSkillInfo() : null;

    public void RefreshSkillBtn()
    {
        // Buttons of skills that cool down are made as eSKILL too, so they are refreshed as well;
        // the rest button is not.
        foreach (UI_Behavior_Button button in m_CurrentBehaviorBtnList)
            if (button.BehaviorType == eSKILL)
                button.RefreshUI();
    }

    /// <summary>Nobody rests while he is charged, or aims.</summary>
    public void GrayScaleRestButton(bool bGray)
    {
        if (Object.ActiveInScene && m_BehaviorBtnPool.TryGetValue(Rest, out UI_Behavior_Button? rest))
            rest.SetGray(bGray);
    }

    // ---- light

    /// <summary>Marks the skill with which the hero is charged, or that he aims.</summary>
    public void ShowChosen()
    {
        // The button is found by the skill's ID written as text. If nothing is selected, or no
        // button shows it, marks already there are left alone.
        if (hero.Alive()?.SelectedSkill is not { } skill || GetCurrentButton($"{skill.ID}").Alive() is not { } button)
            return;
        button.CancelMode = true;
        OnEmphasizeEffect(button.SkillID);
    }

    /// <summary>Round the chosen skill. There is one at most.</summary>
    public void OnEmphasizeEffect(string buttonName)
    {
        if (GetCurrentButton(buttonName).Alive() is not { } button)
        {
            OffEmphasizeEffect();
            return;
        }
        // An effect still held from an earlier choice is used again and moved, which keeps it to a
        // single one.
        if (m_OnEffect == null)
            m_OnEffect = OnHud(ObjectFactory.ActiveLoopParticleEffect(Effects, "eff_skillslot_02", false), 0);
        if (m_OnEffect == null)
            return;
        m_OnEffect.Object.SetParent(Object, false);
        m_OnEffect.Active = false;
        m_OnEffect.Active = true;
        m_OnEffect.SetScale(Around);
        // The effect has the same parent as the buttons, so the button's local position fits.
        m_OnEffect.Position = button.Pose.Position;
        m_OnEffect.Play();
    }

    /// <summary>No skill is chosen any more.</summary>
    public void OffEmphasizeEffect()
    {
        foreach (UI_Behavior_Button button in m_CurrentBehaviorBtnList)
            button.CancelMode = false;
        ObjectFactory.DeactiveParticleEffect(m_OnEffect, true);
        // Forgotten once it is handed back, so that the next choice asks the factory for an effect
        // again.
        m_OnEffect = null;
    }

    /// <summary>A turn begins.</summary>
    public void ActiveBrightEffect()
    {
        foreach (UI_Behavior_Button button in m_CurrentBehaviorBtnList)
            if (button.BehaviorType == eSKILL && OnHud(ObjectFactory.ActiveAutoParticleEffect(Effects, "eff_skillslot_03", false), 1).Alive() is { } glow)
            {
                // Unlike the light round a chosen skill, a glow isn't hung under the bar, so it
                // needs the world position and takes over the button's scale, 1.2 or 0.8.
                glow.Position = button.Pose.WorldPosition;
                glow.SetScale(button.Pose.Scale.X);
                glow.Play();
                m_BrightEffectList.Add(glow);
            }
    }

    /// <summary>Behind the buttons, or over them.</summary>
    static ParticleEffect? OnHud(ParticleEffect? effect, int order)
    {
        if (effect == null)
            return null;
        effect.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        effect.SetSortOrder(order);
        return effect;
    }

    protected override void Disabled() => OffBrightEffect();

    /// <summary>In a battle that rests they would stand still over its menu.</summary>
    public void OffBrightEffect()
    {
        // A glow may have ended or been destroyed since its turn began; only those still active
        // are handed back.
        foreach (ParticleEffect glow in m_BrightEffectList)
            if (glow != null && glow.Active)
                ObjectFactory.DeactiveParticleEffect(glow, true);
        m_BrightEffectList.Clear();
    }

    public bool ContainsButtons(Ray ray) => UICamPanel.Contains(Object.AllBelow<TouchBox>(), ray);
}
