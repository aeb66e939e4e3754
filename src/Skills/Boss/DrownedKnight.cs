/// <summary>
/// The Drowned Knight has three ways to fight and takes them in turn: a heavy blow, and rings that roll over the whole map in his
/// next one. Below half of his health he rages, and looks first whether they have hurt somebody.
/// </summary>
public abstract class AI_DescentKnight() : BossAIBase(new("eff_descentknight_event", ("BossDirectingSound/se_descentknight", 0)))
{
    const int Blow = 44011, Rings = 44012, Weaken = 44013, ManyRings = 44014;

    enum eAI { eNONE, e1, e2, e3, eRAGE }

    eAI m_AIType;

    public override int[] ChangesAt => [50];

    public override void SettingTurn()
    {
        base.SettingTurn();
        if (m_AIType != eAI.eRAGE)
            m_AIType = Changes > 0 ? eAI.eRAGE : m_AIType == eAI.e3 ? eAI.e1 : m_AIType + 1;
    }

    protected override Step[] Plan => m_AIType switch
    {
        eAI.e1 => [() => Use(Weaken), ApproachBest, () => Use(Blow), () => Use(Rings)],
        eAI.e2 => [ApproachBest, () => Use(Rings)],
        eAI.e3 => [ApproachBest, () => Use(Blow), () => Use(Rings)],
        _ => [() => Use(Blow), () => HaveRingsHurt() && Use(Weaken), ApproachBest, () => Use(ManyRings)],
    };

    bool HaveRingsHurt() => new[] { Rings, ManyRings }.Any(id => UsedBefore(id) && Owner.GetBattleSkill(id) is BattleSkill.BlackCircleSkill rings && rings.HasDamagedObject());
}

public class AI_240006 : AI_DescentKnight;

public class AI_241006 : AI_DescentKnight;

public class AI_242006 : AI_DescentKnight;

public class AI_243006 : AI_DescentKnight;

public class AI_244006 : AI_DescentKnight;

namespace BattleSkill
{
    public class Skill_44011 : Skill_11041;

    /// <summary>Circles for each row and each column in which a foe stands.</summary>
    public class Skill_44012 : BlackCircleSkill
    {
        protected override void SettingDictionary(SortedDictionary<int, BattleObject?> xDic, SortedDictionary<int, BattleObject?> yDic)
        {
            foreach (BattleObject foe in GetEnemyList(false, false))
                if (foe.CurrentTile.Alive() is { } tile)
                {
                    xDic.TryAdd(tile.m_Index.x, foe);
                    yDic.TryAdd(tile.m_Index.y, foe);
                }
        }
    }

    /// <summary>All near it lose damage, and as many points of armour.</summary>
    public class Skill_44013 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (BattleObject foe in Foes(skillArea))
                Lower(foe, Percent(eBUFF.eDAMAGE, Value1), Points(eBUFF.eARMOR, Value1));
            yield break;
        }
    }

    /// <summary>Circles for every row, or for every column.</summary>
    public class Skill_44014 : BlackCircleSkill
    {
        protected override void SettingDictionary(SortedDictionary<int, BattleObject?> xDic, SortedDictionary<int, BattleObject?> yDic)
        {
            Point2 size = BattleMapManager.Instance.BattleTileCount;
            (SortedDictionary<int, BattleObject?> lines, int count) = UtilFunc.InPercent(50) ? (yDic, size.y) : (xDic, size.x);
            for (int i = 0; i < count; i++)
                lines.Add(i, null);
        }
    }
}
