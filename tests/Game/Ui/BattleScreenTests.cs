using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;
using static Utils.eSTATUS;

namespace Cairnwake.Tests;

/// <summary>What a battle's screen tells the player, over a real fight that he leads by hand.</summary>
public sealed class BattleScreenTests : ScreenTest
{
    readonly Skirmish fight;
    readonly UICamPanel hud;

    public BattleScreenTests()
    {
        Skirmish.Prepare();
        ResourceManager.Instance.CreateBattleObjectPool();
        new SceneObject("battle camera").Add<DungeonCamera>();
        Stage.Add<DungeonUICamera>();
        BattleScreens.Create();
        hud = Hub.UICamPanel!;
        hud.SetActive(true);
        hud.BattleAdvList.Init();
        fight = Skirmish.Begin("A......../.B......./..C....../........./......a..", false, false, Soldier('A', 30), Soldier('B', 20), Soldier('C', 10), Soldier('a', 15));
        Seconds(4);
        Assert.Equal(StateBase.eSTATE.eTURN, fight['A'].CurrentStateType);
    }

    static Skirmish.Soldier Soldier(char letter, int speed) => new(letter, (eSPEED, speed), (eHP, 300), (eAP, 5));

    /// <summary>The faces from above, each in its place, or what is wrong with them.</summary>
    string Faces()
    {
        Seconds(0.5f);
        List<UI_Battle_PVPFace> faces = hud.BattleAdvList.m_PVPFaceList;
        return faces.Where((face, i) => face.Pose.Y != 185 - 75 * i).Any() ? "out of place" : string.Concat(faces.Select(face => "ABCa".First(letter => fight[letter] == face.BattleObject)));
    }

    void Tap(Component what)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up; wait 2"));
    }

    UI_Battle_PVPFace Face(char letter) => hud.BattleAdvList.m_PVPFaceList.Find(face => face.IsSameObject(fight[letter]))!;

    [Fact]
    public void The_faces_follow_whoever_is_still_to_act()
    {
        Assert.Equal("ABC", Faces()); // the monster has seen nobody yet
        fight['C'].BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, 1, eBUFF.eSPEED, 9, 100, 0));
        Assert.Equal("ACB", Faces());
        fight['a'].GetAI<AIBase>()!.UpdateSight(fight['A']);
        Assert.Equal("ACBa", Faces());
        ((BattleCharacter)fight['A']).Rest();
        Seconds(2);
        Assert.Equal((fight['C'], "CBa"), (TurnManager.Instance.CurrentTurnObject, Faces()));
        fight['B'].ChangeState(StateBase.eSTATE.eDEAD);
        Seconds(4);
        Assert.Equal("Ca", Faces());
    }

    [Fact]
    public void A_face_tells_who_that_is()
    {
        Seconds(1);
        Tap(Face('A'));
        Assert.Equal((true, fight['A']), (hud.IsCharacterDetailInfoActive(), hud.CharacterDetailInfo.Owner));
        Tap(Face('B'));
        Assert.Equal(fight['B'], hud.CharacterDetailInfo.Owner);
        Tap(Face('B'));
        Assert.Equal((false, StateBase.eSTATE.eTURN), (hud.IsCharacterDetailInfoActive(), fight['A'].CurrentStateType));
    }
}
