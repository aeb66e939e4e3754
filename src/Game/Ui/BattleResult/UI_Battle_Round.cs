/*
 * Opens and closes the banner of a round. Init sets how many rounds there are and whether a boss
 * waits at the end, then one of the opening methods stores the current round and calls Show.
 * AfterAnimation closes it later: the boss comes first, then a quest if Announce finds one, else
 * the plain end, and then the whole object is switched off. Opening and closing share the round
 * numbers and the names of the closing clips, so Init and an opening must come before
 * AfterAnimation. The arena's opening switches the object off by itself.
 */
using static Cairnwake.Game.QuestInfo.eQUEST_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// The banner of a round: it opens with the number of the round, waits until everybody has appeared, and closes with what
/// waits there: a boss, a quest, or nothing special.
/// </summary>
public sealed class UI_Battle_Round : Component
{
    public const string ANI_MAIN_START = "start_main", ANI_MAIN_END = "end_main", ANI_MAIN_BOSS = "end_main_boss",
        ANI_MAIN_QUEST1 = "end_main_quest1", ANI_MAIN_QUEST2 = "end_main_quest2", ANI_ARENA_START = "start_arena",
        ANI_DUNGEON_START = "start_dungeon", ANI_DUNGEON_END = "end_dungeon", ANI_DUNGEON_BOSS = "end_dungeon_boss",
        ANI_FISSURE_START = "start_fissure", ANI_FISSURE_END = "end_fissure";

    // The number's frame is green in the story, yellow in dungeons and red in the fissure.
    const string Story = "G", Dungeon = "Y", Fissure = "R";

    /// <summary>What there is to do, and what a quest wants besides.</summary>
    [FromLayout] public SceneObject Normal, Quest, QuestETC;
    [FromLayout] public Widget QuestIcons;
    [FromLayout] public Label QuestName;
    [FromLayout] internal Label labelBattle;
    [FromLayout] public Picture bgQuestEffect;

    Picture QuestETCSprite = null!;
    UICharFace m_UICharFace = null!;
    SkeletonObject m_StartAni = null!, m_StartAniNum = null!;
    StageInfo? m_CurrentStageInfo;
    /// <summary>
    /// The quest of the map in this round, or null when there is none or it can't go on. Announce
    /// asks whether it is there, but takes the quest to show from PlayManager.
    /// </summary>
    QuestInfo? m_CurrentQuestInfo;
    bool m_bBossStage;
    /// <summary>
    /// The closing clips begin as those of the story. The openings for dungeon and fissure put in
    /// their own, which stay until something sets them again.
    /// </summary>
    string m_BossAniName = ANI_MAIN_BOSS, m_EndAniName = ANI_MAIN_END;

    public int m_CurrentStep { get; private set; } = 1;
    public int m_MaxStep { get; private set; } = 1;

    protected override void Created()
    {
        m_StartAni = Banner("ani_start", 0);
        m_StartAniNum = Banner("ani_start_num", 1);
        QuestETCSprite = ResourceManager.CreateInstance<Picture>("Quest", "icon_quest")!;
        QuestETCSprite.Object.SetParent(QuestETC, false);
        m_UICharFace = ResourceManager.CreateInstance<UICharFace>("MainMenu", "ui_char_face")!;
        m_UICharFace.Object.SetParent(QuestIcons.Object, false);
        // Picture and face share one place, as ShowQuest turns on one of them at a time.
        QuestETCSprite.Pose.Position = m_UICharFace.Pose.Position = new Vector3(0, -20, 0);
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
    }

    SkeletonObject Banner(string name, int order)
    {
        SkeletonObject banner = new SceneObject(name, Object).Add<SkeletonObject>();
        banner.Init(ResourceManager.Load<FigureData>("BattleAni", name), true, false);
        banner.SetSortOrder(order);
        banner.Object.Active = false;
        return banner;
    }

    // ---- what kind of battle it is

    public void Init(StageInfo stageInfo)
    {
        (m_CurrentStageInfo, m_BossAniName) = (stageInfo, ANI_MAIN_BOSS);
        // The boss counts for the last round of the stage; AfterAnimation_C compares the steps.
        Init(stageInfo.mapStep, stageInfo.GetStageNumber() == StageMode.BOSS_STAGE_NUM);
    }

    public void Init(int maxStep, bool bBoss) => (m_MaxStep, m_bBossStage) = (maxStep, bBoss);

    // ---- it opens

    public void StartAnimation(MapInfo mapInfo)
    {
        // Set before the banner opens, since Announce relies on it when the banner closes.
        m_CurrentQuestInfo = mapInfo.MapQuestInfo is { } quest && quest.IsProgressPossible() ? quest.QuestInfo : null;
        m_BossAniName = ANI_MAIN_BOSS;
        StartAnimation(mapInfo.step);
    }

    public void StartAnimation(int currentStep)
    {
        m_CurrentStep = currentStep;
        Show(ANI_MAIN_START, Story);
        // Show has just hidden it, so this must follow that call. It starts with no height and
        // grows to full size after 0.7 seconds.
        Normal.Active = true;
        Normal.Pose.Scale = Vector3.UnitX;
        Normal.Pose.ScaleTo(1, 0.2f, delay: 0.7f);
    }

    public void StartAnimationForDungeon(int step)
    {
        m_CurrentStep = step;
        (m_EndAniName, m_BossAniName) = (ANI_DUNGEON_END, ANI_DUNGEON_BOSS);
        Show(ANI_DUNGEON_START, Dungeon);
    }

    public void StartAnimationForFissure(int currentStep)
    {
        m_CurrentStep = currentStep;
        m_EndAniName = ANI_FISSURE_END;
        SkillLooks.ActivateEffect("eff_start_ui_fissure", Vector3.Zero);
        Show(ANI_FISSURE_START, Fissure, "se_fissurebattle_start");
    }

    /// <summary>It goes by itself, and has no closing.</summary>
    public void StartAnimationForArena()
    {
        // Without a skin for the number, Show leaves out both the count and the name of the
        // battle.
        Show(ANI_ARENA_START, null);
        Run(Go());

        Steps Go()
        {
            while (!m_StartAni.IsCompleteAnimation())
                yield return Wait.Frame;
            Object.Active = false;
        }
    }

    void Show(string clip, string? numberSkin, string sound = "se_battle_start")
    {
        // A battle of a single round shows no count. Otherwise the clip is named after both
        // numbers: round 2 of 3 plays "num2_3" here and "end_num2_3" in PlayEnd, so the figure
        // needs a clip for each such pair.
        bool isCounted = numberSkin is not null && m_MaxStep > 1;
        Normal.Active = Quest.Active = false;
        m_StartAni.Object.Active = true;
        m_StartAniNum.Object.Active = isCounted;
        PlaySound(sound);
        m_StartAni.SetAnimation(clip, false, false);
        labelBattle.Text = numberSkin is null ? "" : PlayManager.Instance.GetBattleName();
        labelBattle.Alpha = 0;
        labelBattle.FadeTo(1, 0.2f, delay: 0.3f);
        if (!isCounted)
            return;
        m_StartAniNum.SetSkin(numberSkin!);
        m_StartAniNum.SetAnimation($"num{m_CurrentStep}_{m_MaxStep}", false, false);
    }

    static void PlaySound(string name) => SoundManager.Instance.PlayES("BattleUISound", name, false, 0.05f);

    // ---- it closes

    /// <summary>Over when the banner has gone.</summary>
    public Routine AfterAnimation() => Run(AfterAnimation_C());

    Steps AfterAnimation_C()
    {
        Normal.Active = false;
        labelBattle.FadeTo(0, 0.15f);
        // Told in the last round alone, and not when the player has turned boss scenes off; then
        // the quest or the plain end gets its turn.
        if (m_bBossStage && m_CurrentStep == m_MaxStep && OptionManager.Instance.IsBossDirection)
        {
            PlayEnd(m_BossAniName);
            yield return Wait.Game(0.3f);
            PlaySound("se_bossbattle_start");
        }
        else if (Announce())
        {
            // Announce has already filled the quest's panel and started its first clip, so this
            // wait counts from there and the icons fade in while the clip plays.
            yield return Wait.Game(0.5f);
            PlaySound("se_quest_start");
            QuestIcons.FadeTo(1, 0.5f);
            while (!m_StartAni.IsCompleteAnimation())
                yield return Wait.Frame;
            yield return Wait.Game(1.5f);
            Quest.Active = false;
            // The second half of the quest's closing. The wait below is shared by all three ways
            // and here waits for this clip.
            m_StartAni.SetAnimation(ANI_MAIN_QUEST2, false, false);
        }
        else
        {
            PlayEnd(m_EndAniName);
        }
        while (!m_StartAni.IsCompleteAnimation())
            yield return Wait.Frame;
        yield return Wait.Game(0.5f);
        Object.Active = false;
    }

    void PlayEnd(string clip)
    {
        m_StartAni.SetAnimation(clip, false, false);
        // Show decided whether there is a count, and its figure closes along with the banner just
        // when it is on.
        if (m_StartAniNum.Object.Active)
            m_StartAniNum.SetAnimation($"end_num{m_CurrentStep}_{m_MaxStep}", false, false);
    }

    /// <summary>Some quests are told of once, others in the round in which they take place.</summary>
    bool Announce()
    {
        // More than a question: when the answer is true, the quest is already on the screen and
        // its clip is running.
        PlayManager battle = PlayManager.Instance;
        // The escort comes before the current quest. One that is null or can't go on is passed
        // over.
        UserQuestInfo? chosen = new[] { battle.EscortQuestInfo, battle.CurrentUserQuestInfo }.FirstOrDefault(quest => quest?.IsProgressPossible() == true);
        // Hunting, collecting and escorting are told in round 1. The other types wait for a round
        // whose map has a quest that can go on.
        if (chosen?.QuestInfo is not { } quest || !(quest.m_Type is eHUNT or eCOLLECT or eESCORT ? m_CurrentStep == 1 : m_CurrentQuestInfo is not null))
            return false;
        // A quest with a picture for this floor shows it, otherwise a face. Without a stage the
        // floor is 0.
        if (quest.PictureOn(m_CurrentStageInfo?.GetFloorNumber() ?? 0) is { } picture)
            SetActiveQuestETC(quest, picture);
        else
            SetActiveQuestFace(quest);
        return true;
    }

    void SetActiveQuestETC(QuestInfo questInfo, string spriteName)
    {
        ShowQuest(questInfo, true);
        QuestETCSprite.Image = spriteName;
    }

    void SetActiveQuestFace(QuestInfo questInfo)
    {
        ShowQuest(questInfo, false);
        if (CharacterInfoManager.Instance.GetCharacterInfo(questInfo.m_nCharID) is { } row)
            m_UICharFace.Load(row, 0);
    }

    void ShowQuest(QuestInfo questInfo, bool isThing)
    {
        Quest.Active = true;
        // Starts unseen, because AfterAnimation_C fades the icons in half a second later.
        QuestIcons.Alpha = 0;
        PlayEnd(ANI_MAIN_QUEST1);
        QuestName.Text = questInfo.Name();
        QuestETC.Active = isThing;
        m_UICharFace.Object.Active = !isThing;
        bgQuestEffect.Object.Active = true;
    }

}
