using static Utils.eSITUATION;

namespace Cairnwake.Game;

/// <summary>
/// What players are remembered for: feats in a battle, which achievements count. It hears of everything once all others have,
/// so that no rule has to know of them. The feats that belong to one boss stand with his skills.
/// </summary>
public sealed class Feats(PlayManager battle)
{
    // A goblin caught before anybody else was hurt; guests brought through by a hair's breadth; a victory over the heads of
    // fallen friends; somebody felled by a blow that allies had made strong; a hit that many took side by side.
    const int GoblinFirst = 207, BarelyRescued = 215, BarelyEscorted = 216, OverCoffins = 226, AllThroughOne = 250, SideBySide = 251;

    const int ManyAllies = 3;

    readonly Dictionary<(BattleObject Whose, int Feat), Func<bool>> judgedLater = [];

    /// <summary>The last one that was struck in passing.</summary>
    MoveDamageInfo? blow;

    public void Clear()
    {
        judgedLater.Clear();
        blow = null;
    }

    /// <summary>Whether it still makes sense to watch for it.</summary>
    public static bool May(int feat) => UserInfo.Instance.IsProgressableAchieve(feat);

    public static void Count(int feat, int times = 1) => UserInfo.Instance.AddBattleAchieveValue(feat, times);

    /// <summary>Judges a feat when somebody has died, and only then: a battle that was given up proves nothing.</summary>
    public void JudgeOnceDead(BattleObject who, int feat, Func<bool> isDone)
    {
        if (May(feat))
            judgedLater[(who, feat)] = isDone;
    }

    public void Hear(eSITUATION situation, BattleObject? who, SituationArgs? args)
    {
        if (who == null)
            return;
        switch (situation)
        {
            case eSTART_MOVE:
                battle.Investigation.Disturb(who);
                break;
            case eDAMAGED_BEFORE when args?.DamageInfo is MoveDamageInfo struck:
                blow = struck;
                break;
            case eDAMAGED_AFTER when args?.DamageInfo is { } hit && hit.IsDamage():
                battle.Investigation.Disturb(who);
                if (who.IsPlayerside(false, false) && battle.ShieldLinks.GetShieldLinkCount(who) > ManyAllies && May(SideBySide))
                    Count(SideBySide);
                break;
            case eCHANGE_STATE_AFTER when args?.State?.State == StateBase.eSTATE.eDEAD:
                Judge(who);
                break;
            case eDEAD_CHARACTER when who.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN && battle.IsBattleMode(BattleModeBase.eMODE.eSTAGE):
                if (HistoryManager.Instance.GetHistoryList(HistoryInfo.eHISTORY.eDAMAGE).TrueForAll(hit => (object?)hit.Owner is null || hit.CheckTarget(who)))
                    Count(GoblinFirst);
                break;
        }
    }

    void Judge(BattleObject fallen)
    {
        foreach (((BattleObject whose, int feat), Func<bool> isDone) in judgedLater.Where(one => one.Key.Whose == fallen).ToArray())
            if (judgedLater.Remove((whose, feat)) && isDone())
                Count(feat);
        if (blow is { } last && last.Target == fallen && last.IsMoveDamage() && last.Owner.Alive() is { } walker && walker == battle.MoveObject
            && walker.IsPlayerside(false, false) && walker.ChainCount >= ManyAllies && May(AllThroughOne))
            Count(AllThroughOne);
    }

    /// <summary>A round of the journey is won, and everybody still stands where he was.</summary>
    public void RoundWon(QuestInfo? quest, bool isLast)
    {
        if (quest is { m_Type: QuestInfo.eQUEST_TYPE.eRESCUE } && IsBarelyAlive(quest))
            Count(BarelyRescued);
        if (!isLast)
            return;
        if (battle.GetAllObjectList().Count(unit => unit.CoffinObject != null && unit.IsPlayerside(false, false)) > 1 && May(OverCoffins))
            Count(OverCoffins);
        if (battle is { EscortQuestInfo.QuestInfo: { } escort, CurrentNPCInfoList.Count: > 0 } && IsBarelyAlive(escort))
            Count(BarelyEscorted);
    }

    static bool IsBarelyAlive(QuestInfo quest) => StageMode.GuestOf(quest).Alive() is { Status.CurrentHP: 1 } guest && guest.IsAlive();
}
