namespace WebMassage;

/// <summary>Tells how a battle of the journey was won, and shows what it brings.</summary>
public sealed class CLEAR_STAGE : PacketBase
{
    /// <summary>How far a quest has come; written as it stands.</summary>
    public sealed class QuestValue(int _id, int _progressVal)
    {
        public int questId = _id, progressVal = _progressVal;
    }

    public override void Send()
    {
        PlayManager battle = PlayManager.Instance;
        Form form = [];
        int[] fallen = [.. battle.CurrentPlayerInfoList.Where(hero => hero.IsDead()).Select(hero => hero.AdvInfo?.id ?? 0)];
        if (fallen.Length > 0)
            form.Add("deadAdvId", Json.Write(fallen));
        form.Add("totalTurnCount", TurnManager.Instance.AllTurnCount);
        form.Add("totalMoveCount", battle.TotalMoveCount);
        form.Add("randomBattleComplete", battle.CurrentBattleMode.Alive()?.randomBattleComplete ?? 0);
        form.Add("completeAddObjVal", battle.CurrentBattleMode.Alive()?.completeAddObjVal ?? 0);
        bool isRepeated = battle.autoSetting.RepeatStage && Screens.UICamPanel.Alive()?.IsAutoSettingActive() == true;
        form.Add("autoPlayCnt", isRepeated ? battle.autoSetting.CurrentAgainCount : 0);
        form.Add("isAutoPlay", isRepeated);
        QuestValue[] quests = [.. User.m_listQuestInfo.Where(quest => quest.IsUpdatable()).Select(quest => new QuestValue(quest.questId, Math.Min(quest.QuestInfo!.m_nCompleteVal, quest.tempProgressVal)))];
        if (quests.Length > 0)
            form.Add("questInfo", Json.Write(quests));
        AchievementUpdate(form);
        Post("/game/clear_stage.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        PlayManager battle = PlayManager.Instance;
        BattleCamera.HoldStill();
        battle.Hud.OpenResult(json);
        (battle.CurrentUserQuestInfo, battle.EscortQuestInfo) = (null, null);
    }
}

/// <summary>The heroes have lost. A battle that isn't over for good can go on from the panel that opens then.</summary>
public sealed class GAME_OVER(bool bContinue) : PacketBase
{
    public override void Send() => Post("/game/game_over.php", new Form());

    public override void Recv(WebCall resp, Json json)
    {
        BattleHud hud = PlayManager.Instance.Hud;
        hud.SetActive(false);
        hud.OpenGameOver(bContinue);
    }
}

/// <summary>Leaves a battle of the journey for the town.</summary>
public sealed class STAGE_GIVEUP(bool isHome = false) : PacketBase
{
    public override void Send() => Post("/game/giveup_stage.php");

    /// <summary>Back to the journey's map, or all the way home.</summary>
    public override void Recv(WebCall resp, Json json)
    {
        if (isHome)
            PlayManager.Instance.InitStageInfo();
        PlayManager.Instance.EndGame();
    }
}
