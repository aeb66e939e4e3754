namespace Cairnwake.Tests;

/// <summary>Fights that play themselves, of heroes with all that they can do.</summary>
public abstract class SkillFight : SkillTest
{
    protected const string Everybody = "ABCabc";

    protected static readonly int[] Heroes = [.. Enumerable.Range(1, 24)];

    protected SkillFight() => CustomAssetBundleManager.Instance.AllScriptParse();

    protected static IEnumerable<int> SkillsOf(int hero) =>
        CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero)!.Select(learned => learned.SkillId).Append(CharacterInfoManager.Instance.GetCharacterInfo(HeroId.Of(hero))!.SkillIDs[0]);

    /// <summary>Three heroes after each other on the list, against three who can do what the next three can.</summary>
    protected Skirmish Begin(int seed)
    {
        World.Chance.Seed(seed);
        Skirmish fight = Skirmish.Begin("......../..A..a../.....b../..B...../.....c../..C...../......../........", auto: true, players: false, [.. Everybody.Select(letter =>
            new Skirmish.Soldier(letter, (eSTATUS.eHP, 900), (eSTATUS.eDAMAGE, 100), (eSTATUS.eAP, 5), (eSTATUS.eACCURACY, 95), (eSTATUS.eDODGE, 5), (eSTATUS.eBLOCK, 10)))]);
        foreach ((int place, char letter) in Everybody.Index())
            foreach (int id in SkillsOf(Heroes[(seed + place) % Heroes.Length]))
                PlayManager.Instance.AddBattleEffect(fight[letter], fight[letter].AddBattleSkill(SkillManager.Instance.GetSkillInfoById(id), 1 + seed % 5, 0, true));
        return fight;
    }

    /// <summary>Fights to the end, which has to come because one side has fallen. Whatever lasts says what it does.</summary>
    protected static void Finish(Skirmish fight, string what)
    {
        Assert.True(fight.Fight(), $"{what} stops in turn {TurnManager.Instance.AllTurnCount} after {string.Join(", ", fight.Told.TakeLast(10))}");
        Assert.Empty(fight.Unexplained.Select(skill => $"SKILL_DESC_{skill} is missing"));
    }
}
