/*
 * Lets 60 matches play themselves and fails if the heroes' side wins fewer than 18 or more than
 * 42.
 */
namespace Cairnwake.Tests;

/// <summary>Matches that play themselves, between two companies with the same heroes.</summary>
public sealed class MatchBalanceTests : ScreenTest
{
    const int Matches = 60, Heroes = 17;

    [Fact]
    public void Neither_side_has_the_better_end()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        Skirmish.Prepare();
        int won = 0;
        for (int match = 0; match < Matches; match++)
        {
            // Seeded before the shuffle, so a match with the same number draws the same five
            // heroes and a failure can be repeated.
            World.Chance.Seed(match);
            int[] heroes = [.. Enumerable.Range(1, Heroes).Where(number => CharacterInfoManager.Instance.GetCharacterInfo(HeroId.Of(number)) is not null)];
            UtilFunc.Shuffle(heroes);
            won += StageFight.FightMatch(match % 4 + 1, 10 + match % 50, heroes[..5]).HeroesWon ? 1 : 0;
        }
        Assert.InRange(won, Matches * 0.3, Matches * 0.7);
    }
}
