/*
 * Offers the leader's skill as a button and plays the scene in which the leader steps in. Init
 * sets the leader and prepares the dark, the band and the title; it must run before the scene,
 * which needs the band. A touch goes through UseSkill, which only moves the acting hero into or
 * out of the leader skill's state. UseBattleLeaderSkill_C then plays StepIn_C, lets the skill work
 * and takes one use off the battle's count. Figures are made once, kept under the HUD and merely
 * switched on and off.
 */
using static Cairnwake.Game.StateBase.eSTATE;

namespace Cairnwake.Game;

/// <summary>
/// The leader's skill, once in a battle, in the turn of any hero of the player's. A touch begins it; then the leader steps in
/// on a band across the screen, and his skill works.
/// </summary>
public sealed class UI_LeaderSkill : LeaderSkillButton
{
    const string Effects = "DungeonEffect", Sounds = "BattleUISound";

    /// <summary>Large at the right edge, and seen from the hips up.</summary>
    const float FaceScale = 4;

    static readonly Vector3 FacePlace = new(440, -680, 1);

    static readonly Colour Faint = Colour.Bytes(150, 150, 150);

    /// <summary>
    /// Indexed by the job's number, so the order must follow eCHAR_JOB; a number above 5 would
    /// throw in Init.
    /// </summary>
    public static readonly string[] RESOURCE_NAMES = ["", "leader_skill_1", "leader_skill_2", "leader_skill_3", "leader_skill_4", "leader_skill_5"];

    [FromLayout] public Picture MainSprite;

    /// <summary>What a touch will begin at once.</summary>
    [FromLayout] internal Label labelSkill;

    /// <summary>The dark behind the leader.</summary>
    [FromLayout] public Picture bgBlack;

    /// <summary>
    /// The first holds faces, the second whole figures, both under the leader's resource name.
    /// CacheObjects fills them together, so their keys are the same.
    /// </summary>
    readonly Dictionary<string, SkeletonObject> m_CacheDic = [], m_CacheDic2 = [];
    SkeletonObject? aniUI;

    public LeaderInfo? GetLeaderInfo() => m_LeaderInfo;

    static PlayManager Battle => PlayManager.Instance;
    static UICamPanel Hud => UIManager.Instance.UICamPanel!;
    static BattleObject? Acting => TurnManager.Instance.CurrentTurnObject;

    protected override void Created()
    {
        HoldToExplain hold = Object.Add<HoldToExplain>();
        // Also keeps Explain from running without a leader, whose job it reads unchecked.
        hold.Allowed = () => m_LeaderInfo is not null;
        hold.Explain = () => Hud.OnOffLeaderSkillDetailInfo(true, (int)m_LeaderInfo!.Job);
    }

    /// <summary>
    /// The count, the fallen and the chosen skill may have changed while the button was hidden.
    /// </summary>
    protected override void Enabled() => Refresh();

    public void Init(LeaderInfo? leaderInfo)
    {
        m_LeaderInfo = leaderInfo;
        MainSprite.Image = RESOURCE_NAMES[(int)(leaderInfo?.Job ?? eCHAR_JOB.eNONE)];
        labelSkill.Text = leaderInfo?.GetLeaderSkillName() ?? "";
        // Moved out of the button to the HUD, so it doesn't vanish with the button and has to be
        // switched off by itself.
        bgBlack.Object.Parent = Hud.Object;
        bgBlack.Pose.WorldPosition = default;
        bgBlack.Alpha = 0;
        bgBlack.Object.Active = false;
        // Figures of a leader from an earlier Init are hidden and stay in the cache.
        foreach (SkeletonObject figure in m_CacheDic.Values.Concat(m_CacheDic2.Values))
            figure.Enable = false;
        // Made at the first Init only; this also keeps OnEvent from being added twice, which would
        // handle each cue twice.
        if (aniUI == null)
        {
            aniUI = Figure("BattleAni", "ani_ui_leaderskll", 0);
            // Shifted left by half the extra width: with 200 more, x is -100.
            aniUI.Pose.Position = new Vector3(-ScreenManager.Instance.AddWidth / 2, 0, 0);
            aniUI.AddEvent(OnEvent);
        }
        aniUI.Enable = false;
        Hud.BattleLeaderSkillTitle.Object.Active = false;
        Refresh();
    }

    /// <summary>Grey while it can't be used.</summary>
    public void Refresh()
    {
        // A hero who has chosen a skill of his own blocks the leader's until he takes it back.
        bool grey = !IsUsable() || Acting.Alive()?.SelectedSkill is not null;
        if (grey)
            bgBlack.Object.Active = false;
        (MainSprite.Grey, MainSprite.Colour) = (grey, grey ? Faint : Colour.White);
        labelSkill.Colour = grey ? Faint : Colour.White;
    }

    /// <summary>Somebody can only be brought back when he has fallen.</summary>
    public bool IsUsable() =>
        m_LeaderInfo is { } leader && Battle.LeaderSkillCount >= 1 && (leader.Job != eCHAR_JOB.eSUPPORTER || Battle.GetDeadList(BattleObject.PLAYER_GROUP).Count > 0);

    // ---- a touch

    protected override void Clicked() => UseSkill();

    /// <summary>
    /// From eTURN a touch begins the skill, and during the choice of a tile it takes it back; in
    /// any other state it does nothing. A summoned hero, one not under the player's control, or one
    /// with a skill chosen is refused beforehand.
    /// </summary>
    public void UseSkill()
    {
        if (!IsUsable() || Acting.Alive() is not { Summon: false, SelectedSkill: null } hero || !hero.IsPlayerside(true, true) || !hero.IsControllable())
            return;
        if (hero.CurrentStateType == eTURN && hero.SelectedBattleLeaderSkill == null)
        {
            SoundManager.PlayUi("se_button");
            // Set before the state changes, so it's already there when eLEADER_SKILL begins.
            hero.SelectedBattleLeaderSkill = this;
            hero.ChangeState(eLEADER_SKILL);
        }
        // The choice of a tile can be taken back, the skill itself can't.
        else if (hero.StateMachine.CurrentState is StateLeaderSkill { IsChoosing: true })
        {
            SoundManager.PlayUi("se_button");
            hero.SelectedBattleLeaderSkill = null;
            hero.ChangeState(eTURN);
            Hud.BattleAPBottomBar.BattleBehavior.OffEmphasizeEffect();
        }
    }

    // ---- the leader steps in

    public override void Darken(float alpha, float time)
    {
        bgBlack.Object.Active = true;
        bgBlack.FadeTo(alpha, time);
    }

    public override Steps UseBattleLeaderSkill_C(BattleTile? selectTile)
    {
        // Leaves before anything is shown or counted if there is no leader or the hero can't play.
        if (m_LeaderInfo is not { } leader || Acting.Alive() is not { Playable: true } hero)
            yield break;
        TurnManager turns = TurnManager.Instance; // this button is hidden meanwhile
        // Runs on the turn manager, so the scene doesn't hang on this button being active.
        yield return turns.Run(StepIn_C(leader));
        // The dark goes once the leader has stepped in, before the skill works on the map.
        bgBlack.Object.Active = false;
        yield return turns.Run(LeaderSkill.Work_C(leader, hero, selectTile));
        // Counted only after the skill has worked; Refresh must follow, since IsUsable reads the
        // count.
        Battle.LeaderSkillCount--;
        Refresh();
        // The hero is checked again, because he may have been destroyed during the waits above.
        if (Battle.CheckEndBattle() && hero != null)
            hero.EndTurn(false);
    }

    /// <summary>
    /// Plays the band, the title and the two figures, and returns when the figure's last animation
    /// and its effect are over. The caller goes on with the skill however this ends.
    /// </summary>
    Steps StepIn_C(LeaderInfo leader)
    {
        string name = UtilFunc.GetNPCResName($"LEADER_{(int)leader.Job}");
        UI_Battle_LeaderSkillTitle title = Hud.BattleLeaderSkillTitle;
        title.Object.Active = true;
        title.Init();
        CacheObjects([name]);
        aniUI!.Enable = true;
        aniUI.SetAnimation(name, false, false);
        title.Load(aniUI, leader);
        // CacheObjects has just made both, so this fails for an empty name; the band then plays
        // without a leader.
        if (!m_CacheDic.TryGetValue(name, out SkeletonObject? face) || !m_CacheDic2.TryGetValue(name, out SkeletonObject? figure))
            yield break;
        face.Pose.Angles = new Vector3(0, 180, 0);
        face.Pose.Scale = new Vector3(FaceScale);
        // Moves with the extra width to stay at the right edge: with 100 more, x is 440 + 100 =
        // 540.
        face.Pose.Position = FacePlace + new Vector3(ScreenManager.Instance.GetAddWidth(), 0, 0);
        figure.Pose.Scale = new Vector3(1.6f);
        figure.Pose.Position = new Vector3(0, -200, 1);
        // Clear for the one frame in which the first animation starts, then white, so the figure
        // isn't seen before it takes up its pose.
        figure.SetColor(Colour.Clear);
        SoundManager.Instance.PlayES(Sounds, "se_leaderskill_start", false, 0.05f);
        face.Enable = figure.Enable = true;
        face.SetAnimation("appearance1", false, false);
        // Queued behind the appearance and looped, so the face never finishes; the waits below
        // watch the figure instead.
        face.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        figure.SetAnimation("appear1", false, false);
        yield return Wait.Frame;
        figure.SetColor(Colour.White);
        Light($"eff_leaderskill_{name}_appear", figure);
        while (!figure.IsCompleteAnimation())
            yield return Wait.Frame;
        figure.SetAnimation("leader_skill", false, false);
        // The effect may be missing; then its sound is left out too, and only the animation is
        // waited for.
        if (Light($"eff_leaderskill_{name}_c1", figure).Alive() is { } cast)
        {
            SoundManager.Instance.PlayES(Sounds, "se_leaderskill", false, 0.05f);
            // Waits one frame before the first check, so that the effect has had time to start.
            do
                yield return Wait.Frame;
            while (cast != null && cast.Active && cast.IsPlaying);
        }
        // The longer one decides: with an effect of 2 s and an animation of 3 s, the scene goes on
        // for 3 s.
        while (!figure.IsCompleteAnimation())
            yield return Wait.Frame;
        face.Enable = figure.Enable = false;
    }

    /// <summary>
    /// Starts an effect at the figure's place and scale, or returns null if there is none. Both are
    /// copied once, so the figure must be placed before and the light doesn't follow it.
    /// </summary>
    static ParticleEffect? Light(string effect, SkeletonObject figure)
    {
        if (ObjectFactory.ActiveAutoParticleEffect(Effects, effect, false).Alive() is not { } light)
            return null;
        light.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        light.SetSortLayer(GlobalVariable.Layer5);
        // Above the band at 0 and the figures at 1.
        light.SetSortOrder(20);
        light.Pose.Scale = figure.Pose.Scale;
        light.Pose.WorldPosition = figure.Pose.WorldPosition;
        light.Play();
        return light;
    }

    /// <summary>The leader's face at the edge, and the leader in full; each is made once.</summary>
    public void CacheObjects(IEnumerable<string> names)
    {
        foreach (string name in names)
            if (name.Length > 0 && !m_CacheDic.ContainsKey(name))
                (m_CacheDic[name], m_CacheDic2[name]) = (Figure("Npc", name, 1), Figure("Character", name, 1));
    }

    /// <summary>
    /// Makes a figure under the HUD, on the UI camera's layer and switched off; whoever wants it
    /// seen must enable it.
    /// </summary>
    static SkeletonObject Figure(string bundle, string name, int order)
    {
        SkeletonObject figure = new SceneObject(name, Hud.Object).Add<SkeletonObject>();
        figure.Init(CustomAssetBundleManager.Instance.GetData<FigureData>(bundle, name), true, false);
        figure.SetSortingLayer(GlobalVariable.Layer5);
        figure.SetSortOrder(order);
        figure.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        figure.Enable = false;
        return figure;
    }

    /// <summary>
    /// The band's animation times the title through its cues: "title_on" sets the alpha to the
    /// cue's number, and "off" hides it. StepIn_C doesn't hide the title itself, so the animation
    /// must carry "off".
    /// </summary>
    void OnEvent(Playback trackEntry, Cue e)
    {
        UI_Battle_LeaderSkillTitle title = Hud.BattleLeaderSkillTitle;
        switch (e.Text)
        {
            case "title_on":
                title.SetAlpha(e.Number);
                break;
            case "off":
                title.Object.Active = false;
                break;
        }
    }
}
