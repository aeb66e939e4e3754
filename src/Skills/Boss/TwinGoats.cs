/// <summary>Each of the twins fetches the other back from the dead, or heals him. Otherwise he charges.</summary>
public abstract class AITwinGoat : BossAIBase
{
    const int Heal = 42091, FetchBack = 42092, Charge = 11001, DiedOnce = 231, HealsFrom = 40;

    public abstract int GetBrotherID();

    protected override Step[] Plan =>
    [
        () => Use(FetchBack) || Friend(GetBrotherID()).Alive() is { } brother && BattleStatus.CalCurrentHPRatio(brother) <= HealsFrom && Use(Heal, on: brother),
        () => ChargeWith(Charge) || Approach(),
    ];

    /// <summary>Only one of them is asked, for both.</summary>
    public override void EndRound()
    {
        bool fetched = HistoryManager.Instance.GetHistoryList(HistoryInfo.eHISTORY.eUSE_SKILL).Exists(use => use.CheckSkill(FetchBack));
        if (!fetched && Feats.May(DiedOnce))
            Feats.Count(DiedOnce);
    }
}

public class AI_210009 : AITwinGoat
{
    public override int GetBrotherID() => 210010;
}

public class AI_210010 : AITwinGoat
{
    public override int GetBrotherID() => 210009;
}

public class AI_211009 : AITwinGoat
{
    public override int GetBrotherID() => 211010;
}

public class AI_211010 : AITwinGoat
{
    public override int GetBrotherID() => 211009;
}

public class AI_212009 : AITwinGoat
{
    public override int GetBrotherID() => 212010;
}

public class AI_212010 : AITwinGoat
{
    public override int GetBrotherID() => 212009;
}

namespace BattleSkill
{
    /// <summary>Heals a part of the health of all friends on its area, and whatever ails them.</summary>
    public class Skill_42091 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (BattleObject friend in Friends(skillArea))
            {
                HealPart(friend, Value1);
                Cure(friend);
                Cleanse(friend, int.MaxValue, shown: true);
            }
            yield break;
        }
    }

    /// <summary>Fetches his brother back, who then stands as near as there is room, with Value1 percent of his health.</summary>
    public class Skill_42092 : BattleSkillBase
    {
        int BrotherID => Owner.GetAI<AITwinGoat>()?.GetBrotherID() ?? 0;

        public override bool IsUsableActive(bool bSkipAP) => BrotherID > 0 && base.IsUsableActive(bSkipAP) && IsResurrectionPossible(Owner, BrotherID);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            if (NearestFirst(GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false)) is [var nearest, ..])
                Resurrection(Owner, nearest, BrotherID, Value1);
            yield break;
        }
    }
}
