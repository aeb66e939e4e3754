namespace BattleSkill;

// Honor's smoke calms, and her bees carry along whatever they find. Some of the dead whom she tells them about they fetch back.

/// <summary>Neither the living nor the dead: no healing helps them any more.</summary>
public class Skill_21701 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
            Afflict(foe, eSTATUS_EFFECT.eUNDEAD, 100, Duration, announced: true);
        yield break;
    }
}

/// <summary>As her turn begins, smoke takes what ails the allies around her, so many times. That gives her strength.</summary>
[Effects("eff_poisonsmoke")]
public class Skill_21702 : BattleSkillBase
{
    protected override bool TurnBegins()
    {
        int left = Round(Value2);
        bool cleansed = false;
        foreach (BattleObject ally in Shuffled(Friends(Around())))
        {
            if (ally.StatusEffectMachine.HasStatusEffect())
            {
                Smoke(ally);
                Cure(ally, shown: false);
            }
            if (left < 1)
                break;
            if (ally.BuffMachine.Debuffs.RecoveryAbleCount() > 0)
            {
                Smoke(ally);
                Cleanse(ally, 1);
            }
            if (left < 1)
                break;
        }
        if (cleansed)
            Raise(Owner, Percent(eBUFF.eDAMAGE, Value1));
        return cleansed;

        void Smoke(BattleObject ally)
        {
            Show("eff_poisonsmoke", "se_poisonsmoke", ally);
            (cleansed, left) = (true, left - 1);
        }
    }
}

/// <summary>When one falls who was neither living nor dead, another may take his place.</summary>
public class Skill_21704 : BattleSkillBase
{
    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        if (foe.Status.CurrentHP < 1 && foe.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eUNDEAD) && Shuffled(Foes(GetSkillArea(foe.CurrentTile, 0))) is [var next, ..])
            Afflict(next, eSTATUS_EFFECT.eUNDEAD, Value1, announced: true);
        return false;
    }
}

/// <summary>Her bees fetch some of the fallen back, of both sides. They fight for her, one blow ends them, and after some turns they leave.</summary>
[Effects("eff_poisonsmoke", "eff_affright")]
public class Skill_21706 : BattleSkillBase
{
    const string Near = "dist3";

    List<BattleStatus> deadList = [];

    /// <summary>Heroes of both sides and ordinary monsters.</summary>
    static List<BattleStatus> GetDeadList() =>
    [
        .. PlayManager.Instance.GetDeadList(BattleObject.PLAYER_GROUP).Select(dead => dead.Status),
        .. PlayManager.Instance.GetDeadList(BattleObject.DEFAULT_MONSTER_GROUP)
            .Where(dead => CharacterInfoManager.Instance.GetCharacterInfo(dead.CharacterID) is { advType: > 0 } or { MonsterType: eBATTLE_MONSTER_TYPE.eNORMAL }).Select(dead => dead.Status),
    ];

    public override bool IsUsableActive(bool bSkipAP)
    {
        deadList = GetDeadList();
        return base.IsUsableActive(bSkipAP) && deadList.Count > 0;
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        int most = Round(PlayManager.Instance.IsPVPMode() ? Value3 : Value2);
        List<BattleTile> places = Shuffled(GetEmptyTileList(AreaManager.Instance.GetBattleArea(Near, Owner.CurrentTile, 0), true));
        foreach ((BattleStatus dead, BattleTile place) in Shuffled(deadList).Take(most).Zip(places))
        {
            if (SummonCharacter(Owner, dead, Value1, place.m_Index.x, place.m_Index.y, true, "eff_summons_arrival_violet").Alive() is not { } risen)
                continue;
            SkillBuff here = CreateSkillBuff(false);
            here.SettingEndEvent(Leave);
            Curse(risen, here);
            Show("eff_affright", "se_affright", place);
        }
        yield break;
    }

    /// <summary>At the end of that turn he is gone.</summary>
    static void Leave(BattleObject? risen)
    {
        if (risen == null || !risen.IsAlive())
            return;
        Show("eff_poisonsmoke", "se_poisonsmoke", risen);
        risen.EndTurnIter = Dead_C(risen);
    }

    static Steps Dead_C(BattleObject risen)
    {
        risen.ReturnObject();
        yield return Wait.Frame;
    }
}

/// <summary>As her turn begins, smoke strips foes around her of what helps them, and hardens her.</summary>
[Effects("eff_21707")]
public class Skill_21707 : BattleSkillBase
{
    protected override bool TurnBegins()
    {
        List<BattleObject> foes = Shuffled(Foes(Around()));
        int most = Math.Min(Round(Value1), foes.Count), stripped = 0;
        foreach (BattleObject foe in foes)
        {
            int taken = foe.BuffMachine.Buffs.Recovery(1, false);
            if (taken > 0)
                Show("eff_21707", foe);
            stripped += taken;
            if (stripped >= most)
                break;
        }
        if (stripped == 0)
            return false;
        PlayBattleES("se_poisonsmoke");
        Raise(Owner, Points(eBUFF.eARMOR, Round(Value2)));
        return true;
    }
}

/// <summary>Carries what ails somebody to those around him; from the healthy, darkness.</summary>
[Effects("eff_contagion")]
public class Skill_21708 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (TouchedTile == null || TouchedTile.m_BattleObject.Alive() is not { } source)
            yield break;
        Show("eff_contagion", "se_poisonsmoke", TouchedTile);
        yield return Wait.Game(0.3f);
        List<BattleObject> foes = GetEnemyList(skillArea, false, true);
        eSTATUS_EFFECT ailment = eSTATUS_EFFECT.eDARKNESS;
        if (source.StatusEffectMachine.CurrentStatusEffect is { } carried)
        {
            ailment = carried.Type;
            foes.Remove(source);
        }
        foreach (BattleObject foe in foes.Where(_ => UtilFunc.InPercent(Value1)).Take(Math.Max(Round(Value2), 1)))
            Afflict(foe, ailment, 100, announced: true);
        yield return Wait.Game(1);
    }
}
