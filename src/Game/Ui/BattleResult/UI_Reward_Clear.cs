/*
 * Plays the banner over a battle's result and notes what a win opens up. Init reads the server's
 * answer, whose shape decides between a stage, an arena match and the rest, and leaves IsWin and
 * m_StarCount for the animation; for a stage won the first time it also calls on the guide.
 * StartAnimation then sets up the skeleton and runs ClearAnimation_C, which sets m_bEndAnimation
 * at its end. Of the two effects, pe starts from that routine and pe2 when a cue of the skeleton
 * reaches OnEvent.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>The banner of a result: the shield with its stars, or how a match ended. Whoever wins a stage first is also led on.</summary>
public sealed class UI_Reward_Clear : Component
{
    const float Height = -228, FriendshipHeight = -350, LowerEffect = -122;
    const int FigureOrder = 25, EffectOrder = 21;

    /// <summary>The spoils of a stage leave room for the leader beside them.</summary>
    const float OverSpoils = 98, TitleHeight = 124;

    [FromLayout] internal Label labelTitle, labelMissed;

    SkeletonObject SkeletonObj = null!;
    ParticleEffect? pe, pe2;
    int m_StarCount = 1;

    public bool m_bEndAnimation { get; private set; }
    public bool IsWin { get; private set; }

    /// <summary>The player had not won the stage before.</summary>
    public bool IsFirstClear { get; private set; }

    static PlayManager Battle => PlayManager.Instance;
    static bool IsFriendship => Battle.IsBattleMode(eFRIENDSHIP_MATCH);
    static bool IsMatch => IsFriendship || Battle.IsBattleMode(eARENA);

    protected override void Created()
    {
        SkeletonObj = ResourceManager.CreateGameObject<SkeletonObject>("SkeletonObject");
        SkeletonObj.Object.SetParent(Object, false);
        SkeletonObj.Pose.Position = new Vector3(0, Height, 0);
        SkeletonObj.Pose.Scale = new Vector3(0.75f, 0.75f, 1);
        SkeletonObj.Object.Active = false;
    }

    protected override void Enabled()
    {
        if (pe2 != null && pe2.Active)
            pe2.Play();
    }

    protected override void Disabled()
    {
        // The short effect is given up here, while the looping one is merely stopped and stays in
        // pe2, so that Enabled can play it again.
        Drop(ref pe);
        pe2.Alive()?.Stop(false, true);
    }

    /// <summary>
    /// Takes the field by reference so that it is emptied along with the effect: what was handed
    /// back must not be played or stopped through an old reference.
    /// </summary>
    static void Drop(ref ParticleEffect? effect)
    {
        ObjectFactory.DeactiveParticleEffect(effect, true);
        effect = null;
    }

    // ---- what the answer tells

    public void Init(BattleReward reward)
    {
        Json rewardData = reward.Answer;
        (IsFirstClear, IsWin) = (reward.IsFirstClear, false);
        Drop(ref pe);
        Drop(ref pe2);
        if (rewardData["clearStageInfo"].Has("stageId"))
        {
            m_StarCount = rewardData["clearStageInfo"]["grade"].Int;
            if (reward.Stage is { } stage)
                ClearStage(stage);
        }
        else if (rewardData.Has("arenaResult"))
        {
            // IsWin turns true for an arena victory alone. A won stage leaves it false, which is
            // why the title and the animation ask IsMatch as well.
            IsWin = rewardData["arenaResult"].Int == 1;
        }
        else
        {
            m_StarCount = rewardData.Has("clearStarCnt") ? rewardData["clearStarCnt"].Int : 3;
            if (TQSceneManager.Instance.CurrentScene is not SceneDungeon)
                return;
            // The first battle goes to the guide. Otherwise a fissure won with at least three
            // stars has the next one noted, if that exists: after id 7, id 8 is saved.
            if (Battle.IsFirstBattle)
                UIManager.Instance.MainMenuTutorial.StartStep2();
            else if (Battle.IsBattleMode(eFISSURE_DUNGEON) && m_StarCount > 2 && Battle.selectFDInfo is { } fissure && FissureDungeonManager.Instance.GetFDInfo(fissure.id + 1) is { } next)
                OptionManager.Instance.Save("open_fd_ani", next.id, true);
        }
    }

    /// <summary>The map shows where the player can go now, and the guide what that brings.</summary>
    void ClearStage(StageInfo stage)
    {
        // A stage won again leaves the map at its own floor; a first win moves it to the floor of
        // the next stage, if there is one.
        int shownFloor = stage.floorId;
        if (IsFirstClear)
        {
            Guide(stage.Id);
            if (WorldMapManager.Instance.GetNextStageInfo(stage) is { } next)
            {
                OptionManager.Instance.Save("open_stage_ani", next.Id, true);
                shownFloor = next.floorId;
            }
            // Of ids with five digits, those beginning with 101, 201 or 301 are reported: 10103 is
            // sent as 3, and 20103 as 10 * (2 - 1) + 3 = 13.
            if (stage.Id / 100 is 101 or 201 or 301)
                MessageManager.Instance.SendEventAnalytics($"Stage_Clear_{10 * (stage.Id / 10000 - 1) + stage.Id % 100}");
        }
        OptionManager.Instance.Save("lastPlayFloorId", shownFloor, true);
        GuideAchieveManager.Instance.UpdateGuideState(GuideAchieveInfo.eTYPE.eSTAGE, stage.Id, GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE);
    }

    /// <summary>What a new player is shown next, by the stage that he has just won. Those that lead home stand in <see cref="OpeningStage.LeadsHome"/> too.</summary>
    static void Guide(int stageId)
    {
        const string Asked = "app_review_open";
        MainMenuTutorial guide = UIManager.Instance.MainMenuTutorial;
        switch (stageId)
        {
            case 10101: Unless(UserInfo.eTUTORIAL_FLAG.eEQUIP_ITEM); break;
            case 10103: Unless(UserInfo.eTUTORIAL_FLAG.eEQUIP_UPGRADE); break;
            case OpeningStage.Quests: Unless(UserInfo.eTUTORIAL_FLAG.eQUEST); break;
            case OpeningStage.WeekDungeons: Unless(UserInfo.eTUTORIAL_FLAG.eENTER_WD); break;
            case OpeningStage.Tower: Unless(UserInfo.eTUTORIAL_FLAG.eENTER_HT); break;
            case OpeningStage.Descents: Unless(UserInfo.eTUTORIAL_FLAG.eENTER_DD); break;
            case OpeningStage.SpecialStore: guide.StartStep13(); break;
            case OpeningStage.Fissures: guide.StartStep18(); break;
            case OpeningStage.Errands or OpeningStage.Arena:
                // A key that was never saved reads as -1, and then both keys are written. The
                // guide goes on either way.
                if (OptionManager.Instance.GetIntPrefs(Asked, -1, false) < 0)
                {
                    OptionManager.Instance.Save(Asked, true, false);
                    OptionManager.Instance.Save(Asked + "2", true, false);
                }
                guide.StartStep2();
                break;
        }

        void Unless(UserInfo.eTUTORIAL_FLAG shown)
        {
            if (!UserInfo.Instance.IsTutorialClear(shown))
                guide.StartStep2();
        }
    }

    // ---- the banner

    public void StartAnimation()
    {
        m_bEndAnimation = false;
        SkeletonObj.Object.Active = true;
        Pose.X = IsMatch ? 0 : OverSpoils;
        SkeletonObj.Pose.Y = IsFriendship ? FriendshipHeight : Height;
        // Follows the shield, whose height must be set first: -228 + 124 = -104, or -350 + 124 =
        // -226 in a friendship match.
        labelTitle.Pose.Y = SkeletonObj.Pose.Y + TitleHeight;
        labelTitle.Text = Battle.Goal is { HasScore: true } ? "" : TextManager.Instance.GetClientText(IsMatch && !IsWin ? "BATTLE_LOST" : "BATTLE_WON");
        labelTitle.Alpha = 0;
        labelTitle.FadeTo(1, 0.4f, delay: 0.5f);
        labelMissed.Text = "";
        SkeletonObj.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("BattleAni", IsMatch ? "ani_reward_2" : "ani_reward"), false, true);
        SkeletonObj.SetSortOrder(FigureOrder);
        SkeletonObj.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        SkeletonObj.AddEvent(OnEvent);
        Run(ClearAnimation_C());
    }

    /// <summary>
    /// Fixed waits keep the sounds in time with the skeleton: a match takes 1.267 seconds, a stage
    /// 1.133 and 0.2 more for each star, so 1.733 with three. Clips of another length need other
    /// waits.
    /// </summary>
    Steps ClearAnimation_C()
    {
        if (IsMatch)
        {
            if (IsWin)
                StartParticle();
            SkeletonObj.SetAnimation(IsWin ? "arena_win1" : "arena_lose1", false, false);
            SoundManager.PlayUi(IsWin ? "se_shield_wing" : "se_battle_lose");
            yield return Wait.Game(1.267f);
            if (IsWin)
                SoundManager.PlayUi("se_battle_win");
        }
        else
        {
            SoundManager.PlayUi("se_shield_wing");
            SkeletonObj.SetAnimation("stage_wing1", false, false);
            // Queued behind the wings. The name is built from the count, so a clip must exist for
            // each count that the server can send.
            SkeletonObj.AddAnimation($"stage_star{m_StarCount}", false);
            StartParticle();
            yield return Wait.Game(1.133f);
            for (int star = 0; star < m_StarCount; star++)
            {
                SoundManager.PlayUi("se_star");
                yield return Wait.Game(0.2f);
            }
            SoundManager.PlayUi("se_battle_win");
            TellMissed();
        }
        m_bEndAnimation = true;
    }

    /// <summary>Whoever misses a star reads beside it what it asked for, unless the server counted otherwise.</summary>
    void TellMissed()
    {
        // The counts must add up: of three stars, one lost and two given make 3, and the text is
        // shown; one lost but three given make 4, and nothing is told. A goal with no star lost
        // ends here too.
        if (Battle.Goal is not { } goal || goal.Stars.Where((_, star) => goal.IsLost(star)).ToArray() is not [_, ..] missed || missed.Length + m_StarCount != goal.Stars.Count)
            return;
        labelMissed.Text = TextManager.Instance.GetClientText("REWARD_MISSED", string.Join("\n", missed));
        labelMissed.Alpha = 0;
        labelMissed.FadeTo(1, 0.4f);
    }

    public void StartParticle()
    {
        Drop(ref pe);
        pe = Play(ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_reward", false), 0);
    }

    void OnEvent(Playback trackEntry, Cue e)
    {
        // Line breaks in the cue's text are removed first, so that "eff2" followed by one still
        // matches.
        if (e.Text.ReplaceLineEndings("") != "eff2")
            return;
        Drop(ref pe2);
        pe2 = Play(ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_reward_idle", false), 200);
    }

    ParticleEffect? Play(ParticleEffect? effect, float height)
    {
        if (effect == null)
            return null;
        effect.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        effect.SetSortOrder(EffectOrder);
        // The height is absolute in the world and does not come from the shield: 0 for the burst,
        // 200 for the idle effect. LowerEffect makes up for it in a friendship match, being the
        // difference between -350 and -228.
        effect.Pose.WorldPosition = new Vector3(Pose.WorldPosition.X, height + (IsFriendship ? LowerEffect : 0), Pose.WorldPosition.Z);
        effect.Play();
        return effect;
    }
}
