using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Tests;

/// <summary>Whom skills reach, and where automatic play aims them.</summary>
public sealed class AimTests : SkillTest
{
    const int Any = 14024; // an active skill without areas of its own

    const string Target = "TYPE=ACTIVE SKILL_USAGE=TARGET", Immediate = "TYPE=ACTIVE SKILL_USAGE=IMMEDIATELY", Attack = "SKILL_GROUP=PHYSICAL_ATTACK TARGET=ENEMY_IN_AREA ACTIVE_AI=ENEMY";
    const string Heal = "SKILL_GROUP=RECOVERY TARGET=OWNER_IN_AREA;PLAYER_IN_AREA ACTIVE_AI=OURSIDE_INCLUDE_OWNER", Near = " | RANGE_TARGET=dist4 SKILL_TARGET=s_dist1";
    const string Leap = $"{Target} TARGET=TILE ACTIVE_AI=EMPTY ACTIVE_AI_TARGET=HIGHER_AGGRO | RANGE_TARGET=dist3 SKILL_TARGET=s_dist0";

    static string At(BattleTile? tile) => tile == null ? "-" : $"{tile.m_Index.x},{tile.m_Index.y}";

    /// <summary>"a50 b80 csleep": what is left of their health in percent, and what they suffer from.</summary>
    void Hurt(string states)
    {
        foreach (string state in states.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (int.TryParse(state[1..], out int health))
                this[state[0]].Status.CurrentHP = 10 * health;
            else
                this[state[0]].StatusEffectMachine.ForcedSettingStatusEffect(state[1..] == "sleep" ? eSLEEP : ePOISON, 3, 0);
    }

    /// <summary>A hundred for what one hit takes, a hundred for each step of distance, and one for each whom it reaches.</summary>
    [Theory]
    [InlineData("A.bc......", "", $"{Target} {Attack} ACTIVE_AI_TARGET=HIGHER_AGGRO{Near}", "2,0 202")]
    [InlineData("A.b...cd..", "", $"{Target} {Attack} ACTIVE_AI_TARGET=HIGHER_AGGRO{Near}", "1,0 101")] // the pair is too far off
    [InlineData("A.b.c.....", "", $"{Target} {Attack} ACTIVE_AI_TARGET=NEAREST{Near}", "3,0 -198")]
    [InlineData("A.b.c.....", "", $"{Target} {Attack} ACTIVE_AI_TARGET=FARTHEST{Near}", "3,0 402")]
    [InlineData("A.b.c.....", "b50 c80", $"{Target} {Attack} ACTIVE_AI_TARGET=LOWER_HP | RANGE_TARGET=dist4 SKILL_TARGET=s_dist0", "2,0 -49999")]
    [InlineData("A.b.c.....", "b4000000 c3000000", $"{Target} {Attack} ACTIVE_AI_TARGET=LOWER_HP | RANGE_TARGET=dist4 SKILL_TARGET=s_dist0", "4,0 -2999999999")] // old bosses have much
    [InlineData("A.b.c.....", "", $"{Target} {Attack} ACTIVE_AI_TARGET=LOWER_AGGRO{Near}", "-")] // counts for no aim
    [InlineData("A.b.c.....", "", $"{Immediate} {Attack} ACTIVE_AI_TARGET=LOWER_AGGRO | SKILL_TARGET=dist2", "0,0")] // but needs none here
    [InlineData("A.....b...", "", $"{Immediate} {Attack} ACTIVE_AI_TARGET=NEAREST | SKILL_TARGET=dist2", "-")]
    [InlineData("ABC.......", "B50 C80", $"{Target} {Heal} ACTIVE_AI_TARGET=HP_LESS_THAN_90{Near}", "1,0 5020")]
    [InlineData("ABC.......", "B95", $"{Target} {Heal} ACTIVE_AI_TARGET=HP_LESS_THAN_90{Near}", "-")]
    [InlineData("A.........", "A50", $"{Immediate} {Heal} ACTIVE_AI_TARGET=HP_LESS_THAN_90 | SKILL_TARGET=s_dist2", "0,0")]
    [InlineData("A.b.c.....", "cpoison", $"{Target} {Attack} ACTIVE_AI_TARGET=STATUS_EFFECT{Near}", "3,0 102")]
    [InlineData("A.........", "", $"{Target} TARGET=TILE ACTIVE_AI=EMPTY ACTIVE_AI_TARGET=FARTHEST | RANGE_TARGET=x+3 SKILL_TARGET=s_dist0", "3,0 301")]
    [InlineData("A..b......", "", Leap, "2,0 101")]
    [InlineData("Ab........", "", Leap, "-")] // no blow would hurt more from elsewhere
    public void The_best_aim(string line, string states, string row, string aim)
    {
        Board(line + "/..........");
        Hurt(states);
        bool found = Learn('A', Any, row).SettingTarget_AI(this['A'].CurrentTile, out BattleTile? tile, out _, out long score, false, false, null);
        Assert.Equal(aim, !found ? "-" : aim.Contains(' ') ? $"{At(tile)} {score}" : At(tile));
    }

    /// <summary>Among his foes he would only stand there.</summary>
    [Fact]
    public void Nobody_leaps_who_has_walked_already()
    {
        Board("A..b....../..........");
        BattleSkillBase leap = Learn('A', Any, Leap);
        Assert.True(leap.HasTargetFrom(this['A'].CurrentTile!));
        this['A'].EndMove = true;
        Assert.False(leap.HasTargetFrom(this['A'].CurrentTile!));
    }

    /// <summary>Of those whom a charge may go for, the first by its row; who sleeps is nobody for one that wants the poisoned.</summary>
    [Theory]
    [InlineData("A..b.c....", "", "NEAREST", "b")]
    [InlineData("A..b.c....", "", "FARTHEST", "c")]
    [InlineData("A..b.c....", "c40", "LOWER_HP", "c")]
    [InlineData("A..b.c....", "bsleep cpoison", "HAS_POISON", "c")]
    [InlineData("A..b......", "bsleep", "HAS_POISON", "")]
    [InlineData("A..b.c....", "b95 c95", "HP_LESS_THAN_90", "")]
    public void Whom_a_charge_goes_for(string line, string states, string condition, string whom)
    {
        Board(line + "/..........");
        Hurt(states);
        bool goes = Learn('A', 11001, $"TYPE=STRENGTH TARGET=ENEMY ACTIVE_AI=ENEMY ACTIVE_AI_TARGET={condition} | VAL1=100").SettingMove_AI(null);
        Assert.Equal(whom.Length > 0, goes);
        Assert.Equal(whom, this['A'].MovePath.Where(tile => tile.m_BattleObject != null).Select(tile => line[tile.m_Index.x].ToString()).LastOrDefault("")); // others may be on the way
    }

    /// <summary>What a use would cost is kept, but for a boss, who pays nothing.</summary>
    [Theory]
    [InlineData(9, "3,0")]
    [InlineData(4, "2,0")]
    [InlineData(2, "-")]
    public void It_walks_to_where_a_skill_reaches(int points, string end)
    {
        Board("A.....b.../..........");
        PlayManager.Instance.RemainAP = points;
        BattleSkillBase skill = Learn('A', Any, $"{Target} {Attack} ACTIVE_AI_TARGET=NEAREST | RANGE_TARGET={(points == 4 ? "dist4" : "dist3")} SKILL_TARGET=s_dist0");
        skill.LevelInfo.Soul = 2;
        Assert.Equal(end != "-", skill.SettingMovePathForActiveSkill(false, false));
        Assert.Equal(end, this['A'].MovePath.Count == 0 ? "-" : At(this['A'].MovePath[^1]));
    }

    /// <summary>Each area of a row has its place, also when one before it lies off the map; the last shape serves all further places.</summary>
    [Fact]
    public void Places_of_areas()
    {
        Board("A.b......./..........");
        BattleSkillBase skill = Learn('A', Any, $"{Target} {Attack} | RANGE_TARGET=x+1;x-1;y+1 SKILL_TARGET=s_x+2;s_dist0");
        Assert.Equal([0, 2], skill.GetTouchAreaDic(this['A'].CurrentTile).Keys);
        Assert.Equal((3, 1, 1), (skill.GetSkillArea(Tile(1, 0), 0).Count, skill.GetSkillArea(Tile(1, 0), 1).Count, skill.GetSkillArea(Tile(1, 0), 5).Count));
    }

    [Theory]
    [InlineData("ENEMY;ALL", "bcAB")]
    [InlineData("OWNER_IN_AREA;PLAYER_IN_AREA", "AB")]
    [InlineData("PLAYER", "B")]
    [InlineData("TILE", "")]
    public void Whom_a_row_is_for(string target, string met)
    {
        Board("ABbc....../..........");
        List<BattleObject> found = Learn('A', Any, $"{Target} TARGET={target}").GetTargetList([.. Enumerable.Range(0, 9).Select(x => Tile(x, 0))]);
        Assert.Equal(met, string.Concat(found.Select(one => "ABbc".First(letter => this[letter] == one))));
    }

    // ---- others than those who act

    sealed class Helper : BattleSkillBase
    {
        public int Helped { get; private set; }

        public override bool IsQuestNPCSkill() => true;

        public override Steps NPCSkillBase_C()
        {
            Helped++;
            yield break;
        }
    }

    /// <summary>A neutral character helps when its turn begins, unless a hero stands beside it; it pays nothing and waits for nothing.</summary>
    [Theory]
    [InlineData("A..1....a.", 1)]
    [InlineData("..A1....a.", 0)]
    public void A_neutral_character_helps(string line, int times)
    {
        Board(line + "/..........");
        Helper skill = new();
        skill.SettingSkill(this['1'], Row(1, "TYPE=ACTIVE | COOLTIME=3"), 1, 0);
        this['1'].m_MyBattleSkills.Add(skill);
        this['1'].StartTurn();
        Pass(8);
        Assert.Equal((times, 0), (skill.Helped, Math.Max(0, skill.CooldownTime)));
    }
}
