namespace Cairnwake.Tests;

/// <summary>Matches that play themselves, between two companies with the same heroes.</summary>
public sealed class MatchBalanceTests : ScreenTest
{
    const int Matches = 60, Heroes = 17;

    sealed class Ear : BattleHud
    {
        public bool? IsWon;

        public override void OpenResult(BattleReward reward) => IsWon = reward.Answer["arenaResult"].Int == 1;
    }

    [Fact]
    public void Neither_side_has_the_better_end()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        Skirmish.Prepare();
        Ear ear = new();
        int won = 0;
        for (int match = 0; match < Matches; match++)
        {
            World.Chance.Seed(match);
            int[] heroes = [.. Enumerable.Range(1, Heroes).Where(number => CharacterInfoManager.Instance.GetCharacterInfo(HeroId.Of(number)) is not null)];
            UtilFunc.Shuffle(heroes);
            Fight(heroes[..5], 10 + match % 50, match % 4 + 1, ear);
            won += ear.IsWon == true ? 1 : 0;
        }
        Assert.InRange(won, Matches * 0.3, Matches * 0.7);
    }

    void Fight(int[] heroes, int level, int map, Ear ear)
    {
        PlayManager battle = PlayManager.Instance;
        battle.Hud = ear;
        ear.IsWon = null;
        battle.SettingBattleMode(new FriendshipGoal(2));
        PVPManager.Instance.Init();
        PVPManager.Instance.Parse(Json.Parse($$"""{"thisWeekMapId":{{map}}}"""));
        string team = string.Join(',', heroes.Select((hero, i) => $$"""{"pos":{{i + 1}},"speed":{{9 - i}},"skillOrder":"0;0;0","advInfo":{"id":{{i + 1}},"charId":{{HeroId.Of(hero)}},"lvl":{{level}} } }"""));
        PVPManager.Instance.SettingUser(Json.Parse($$"""{"userInfo":{"userId":2,"userName":"Maren","teamInfo":{"memberInfo":[{{team}}]} } }"""));
        battle.battleTeamInfo = new TeamInfo();
        foreach (PvPCharacterInfo other in PVPManager.Instance.CurrentUserInfo!.ArenaCharacterList)
        {
            Learn(other.AdvInfo);
            AdvInfo own = new();
            own.Parse(Json.Parse($$"""{"id":{{other.Position}},"charId":{{other.AdvInfo.charInfo.ID}},"lvl":{{level}} }"""));
            Learn(own);
            battle.battleTeamInfo.AddMember(new TeamMemeberInfo { AdvInfo = own, Pos = other.Position, Speed = other.Speed });
        }
        battle.CurrentBattleMode!.CreateBattleMap();
        battle.CurrentBattleMode.InitBeforeEnter(true);
        battle.AutoMode = true;
        for (float time = 0; ear.IsWon is null; time += 1 / 60f)
        {
            Assert.True(time < 3600, $"{string.Join(',', heroes)} go on for ever in turn {TurnManager.Instance.AllTurnCount}");
            World.Frame(1 / 60f);
        }
    }

    static void Learn(AdvInfo hero) => hero.listAdvSkillInfo.AddRange(CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.charInfo.HeroIndex)!
        .Where(learned => learned.TransCnt == 0).Select(learned => new AdvSkillInfo { SkillId = learned.SkillId }));
}
