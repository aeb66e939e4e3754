/// <summary>The Judge of Sands seals heroes into his jars and burns what is round them; later he moves the jars, and himself.</summary>
public class AI_600002() : GuildBossAIBase(AI_Anubis.Awakes)
{
    const int Jar = 47021, SoulFlame = 47022, Vanish = 47023, Starfall = 47024, MoveJars = 47025;

    protected override Step[] Phase1 => [() => Use(Jar) || Use(SoulFlame) || ApproachBest(), ApproachBest];

    protected override Step[] Phase2 =>
        [() => UseFirst(Jar, MoveJars, Vanish), () => FollowUp(MoveJars, SoulFlame) || FollowUp(Vanish, Starfall), ApproachBest];

    protected override Step[] Phase3 => [() => UseFirst(Vanish, Jar) || ApproachBest(), () => FollowUp(Vanish, Starfall) || FollowUp(Jar, MoveJars)];
}

namespace BattleSkill
{
    public class Skill_47021 : Skill_42041;

    public class Skill_47022 : Skill_42042;

    public class Skill_47023 : Skill_14018;

    /// <summary>Stars fall one after the other, each on those around where it lands. Somebody may be hit by several.</summary>
    [Effects("eff_tania_ownskill_starfall", Count = 5)]
    public class Skill_47024 : BattleSkillBase
    {
        const string Size = "s_dist2";

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // So far from the middle that no star reaches beyond the area.
            int farthest = (AreaManager.Instance.GetAreaInfo(m_SkillLevelInfo.SkillAreaNameList[0], 0)?.Dist ?? 0) - 2;
            List<BattleTile> landings = skillArea.FindAll(tile => BattleTile.CalDist(tile, TouchedTile) <= farthest);
            for (int left = Round(Value2); left > 0 && Shuffled(landings) is [var landing, ..]; left--)
            {
                List<BattleTile> area = AreaManager.Instance.GetBattleArea(Size, landing, Owner.Status.AddSkillArea);
                List<BattleObject> foes = Foes(area);
                Show("eff_tania_ownskill_starfall", "BattleCharacterSound/se_starfall", area);
                yield return Wait.Game(0.5f);
                Strike(foes, Value1);
                BattleCamera.Shake(5, 2);
                yield return Wait.Game(0.4f);
            }
        }
    }

    /// <summary>Each of his jars, with the hero in it, comes to stand somewhere else.</summary>
    public class Skill_47025 : BattleSkillBase
    {
        IEnumerable<BattleObject> Jars => GetOursideList(false).Where(friend => friend is BattleCoffin && friend.CurrentTile != null);

        public List<BattleTile> GetCoffinTileList() => [.. Jars.Select(jar => jar.CurrentTile!)];

        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && Jars.Any();

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => GetCoffinTileList();

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            LookAtAll(0.2f);
            yield return Wait.Game(0.3f);
            List<BattleTile> free = Shuffled(GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false));
            foreach ((BattleObject jar, BattleTile tile) in Jars.ToList().Zip(free))
                Meanwhile(Carry(jar, tile, false, "violet")); // they stand firm against everybody else
            yield return Wait.Game(0.6f);
            Look(Jars.ToList());
        }
    }
}
