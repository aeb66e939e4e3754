using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>The battle that the player has entered, until its end is told, or until another one begins.</summary>
    [Unsent]
    public BattleRecord? battle;
}

/// <summary>What the server knows of a battle, which the game fights alone.</summary>
public sealed class BattleRecord
{
    public BattleModeBase.eMODE mode;

    /// <summary>What is fought: a row of the mode's table, and another player where there is one.</summary>
    public int row, opponent;
    public DateTime start;

    /// <summary>Those who went in, and how strong they are together where a score is counted.</summary>
    public List<int> heroes = [];
    public int power;

    /// <summary>How it was set up, as the game was told.</summary>
    public RoundSetup[] rounds = [];

    /// <summary>The feats that can be done there, and how often.</summary>
    public Dictionary<int, int> feats = [];

    /// <summary>All that the game knows of a match, until the referee has fought it as well; and how it ended for him.</summary>
    public string evidence = "";
    public bool isLost;

    /// <summary>Known once it is won.</summary>
    public int turns;
    public List<int> fallen = [];

    public int Standing => heroes.Count - fallen.Count;
}

/// <summary>
/// A kind of battle has two scripts, for its entry and for its victory. A battle has one end, and is over too when the player
/// leaves the game or enters another. What is told of it has to be possible there; what it brings is worked out here.
/// </summary>
abstract class BattleScripts(BattleModeBase.eMODE mode) : Scripts
{
    /// <summary>The player goes in, with the team that the game has told.</summary>
    protected TeamRecord Begin(int row, RoundSetup[] rounds)
    {
        LeaveBattle();
        TeamRecord team = EnteringTeam(TeamInfo.GetTeamType(mode));
        Player.battle = new BattleRecord { mode = mode, row = row, start = Now, rounds = rounds, heroes = [.. team.memberInfo.Select(member => member.advInvenId)] };
        foreach ((int feat, int times) in BattleRules.Feats(rounds))
            Expect(feat, times);
        return team;
    }

    /// <summary>The player may do this feat there.</summary>
    protected void Expect(int feat, int times) => Player.battle!.feats[feat] = Player.battle.feats.GetValueOrDefault(feat) + times;

    /// <summary>Whether a victory needs somebody who still stands.</summary>
    protected virtual bool NeedsSurvivors(BattleRecord battle) => true;

    /// <summary>The battle that the player had entered, and has won.</summary>
    protected BattleRecord Won()
    {
        BattleRecord battle = Ended();
        if (battle.Standing == 0 && NeedsSurvivors(battle) || !BattleRules.CanBeWon(battle.rounds, Now - battle.start, battle.turns))
            throw new Refusal("ERR_2");
        foreach (PubRecord companion in battle.heroes.Except(battle.fallen).Select(id => Player.Guest(Hero(id).HeroIndex)))
        {
            companion.currentIntimacy2Val++;
            companion.currentIntimacy3Val += BattleRules.CountFoes(battle.rounds);
        }
        return battle;
    }

    /// <summary>The same, but it may have been lost, or given up at once. Nothing but a score is believed, if there is so much to win, and such a team can do it in so many turns.</summary>
    protected (BattleRecord Battle, int Score) Scored(int most, int turns)
    {
        BattleRecord battle = Ended();
        int score = Int("score");
        if (score < 0 || score > Math.Min(most, BattleRules.MostHarm(battle.power, turns)) || score > 0 && !BattleRules.CanBeWon(battle.rounds, Now - battle.start, battle.turns))
            throw new Refusal("ERR_2");
        Tell("score", score);
        return (battle, score);
    }

    /// <summary>What the game tells of it is counted.</summary>
    BattleRecord Ended()
    {
        if (Player.battle is not { } battle || battle.mode != mode)
            throw new Refusal("ERR_2");
        Player.battle = null;
        CountFeats(battle);
        battle.turns = Int("totalTurnCount");
        battle.fallen = [.. Told("deadAdvId").Select(id => id.Int).Where(battle.heroes.Contains).Distinct()];
        CountSteps(battle);
        CountReported();
        return battle;
    }

    protected void CountSteps(BattleRecord battle) => Player.marathonVal += Math.Clamp(Int("totalMoveCount"), 0, BattleRules.MostSteps(battle.heroes.Count, battle.turns));

    /// <summary>Gives money, which the result shows under a name of its own.</summary>
    protected void GiveMoney(string name, ePAY_TYPE goods, int count)
    {
        Give(goods, count);
        Tell(name + goods switch { ePAY_TYPE.eGOLD => "Gold", ePAY_TYPE.eCASH_STONE => "Cash", ePAY_TYPE.eSEED => "Seed", ePAY_TYPE.eDARK_TOKEN => "DarkPice", _ => "Stamina" }, count);
    }

    /// <summary>What a table promises for a victory, so that the result shows all of it.</summary>
    protected void Reward(int[] items, int[] counts)
    {
        foreach (IGrouping<int, int> reward in items.Zip(counts).GroupBy(one => one.First, one => one.Second))
            if (Player.Balance((ePAY_TYPE)reward.Key) is not null)
                GiveMoney("reward", (ePAY_TYPE)reward.Key, reward.Sum());
            else
                Give(reward.Key, reward.Sum());
    }

    /// <summary>In percent.</summary>
    protected int GuildBonus(GuildSkillInfo.eSKILL_TYPE skill) =>
        Data.Find<Guild>(Player.guildId) is { } guild ? GuildSkillManager.Instance.GetGuildSkillValue(skill, guild.skillLvl[(int)skill - 1]) : 0;

    /// <summary>Who has fallen learns nothing.</summary>
    protected void Teach(BattleRecord battle, int experience)
    {
        int bonus = experience * GuildBonus(GuildSkillInfo.eSKILL_TYPE.eADV_EXP_UP) / 100;
        JsonArray told = [];
        foreach (HeroRecord hero in battle.heroes.Select(Hero))
        {
            int before = hero.exp;
            if (!battle.fallen.Contains(hero.id))
                Player.Teach(hero, experience + bonus);
            JsonObject change = new() { ["id"] = hero.id, ["lvl"] = hero.lvl, ["addExp"] = hero.exp - before, ["addMealExp"] = bonus };
            if (battle.fallen.Contains(hero.id))
                change["dead"] = 1;
            told.Add(change);
        }
        Tell("updateAdvInfo", told);
    }
}

sealed class DefeatScripts : Scripts
{
    /// <summary>The heroes have lost, or the player has left them.</summary>
    [Script("/game/game_over.php")]
    [Script("/game/giveup_stage.php")]
    void Lose() => LeaveBattle();
}

public abstract partial class Scripts
{
    /// <summary>Whatever battle the player was in is over, and nobody has told how. A match of the arena is lost like that.</summary>
    protected void LeaveBattle()
    {
        BattleRecord? left = Player.battle;
        Player.battle = null;
        if (left is not null)
            CountFeats(left);
        if (left is { mode: BattleModeBase.eMODE.eARENA })
            EndMatch(left, isWon: false, "");
        if (left is { mode: BattleModeBase.eMODE.eGUILD_RAID })
            Player.raid.GiveBack([.. Player.advInfo.Where(hero => left.heroes.Contains(hero.id)).Select(hero => hero.HeroIndex)]);
    }

    /// <summary>The game may tell of them later, also of those in a battle that was lost. But who only looks in does nothing.</summary>
    protected void CountFeats(BattleRecord battle)
    {
        if (BattleRules.CanBeFought(Now - battle.start))
            foreach ((int feat, int times) in battle.feats)
                Player.feats[feat] = Player.feats.GetValueOrDefault(feat) + times;
    }
}
