/*
 * Sets up a field with two groups facing each other and runs one burst of marks, numbers and words
 * over them. Sample prepares the pool, cameras, map and screens, hides the main panel, has Line
 * place both groups and hands them to Fight, which goes on in steps over time. Both use fixed
 * indexes, so at least four heroes and two monsters must come into being.
 */
namespace Cairnwake.Game;

/// <summary>A battle that stands still, with all that can lie over the field: weak points first, then numbers and words. tools/shot draws it.</summary>
public sealed class GalleryField : Component
{
    const string Heroes = "100001 100002 100003 100004 100007 100016", Monsters = "200004 200005 200003 210001 210002 200010";

    /// <summary>What rises over somebody, before it has gone.</summary>
    const float Seen = 0.5f;

    [Sample]
    void Sample()
    {
        ResourceManager.Instance.CreateBattleObjectPool();
        foreach (Camera camera in World.Drawing.Cameras)
            (camera.HalfHeight, camera.Layers) = (DungeonCamera.DEFAULT_ORTHO_SIZE, 1u << (int)eOBJECT_LAYER.eDUNGEON_CAM | 1);
        BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");
        BattleScreens.Create();
        UIManager.Instance.UICamPanel!.Object.Active = false;
        List<BattleObject> heroes = Line(Heroes, 4, BattleObject.PLAYER_GROUP), monsters = Line(Monsters, 6, BattleObject.DEFAULT_MONSTER_GROUP);
        monsters[1].SetChampion(true);
        monsters[1].Pose.Scale = monsters[1].DefaultScale;
        PlayManager.Instance.ShieldLinks.Update();
        TurnManager.Instance.CurrentTurnObject = heroes[0];
        heroes[0].UI_SimpleCharInfo!.RefreshMyTurnFX(true);
        Run(Fight(heroes, monsters));
    }

    /// <summary>As close to each other as they can stand.</summary>
    static List<BattleObject> Line(string rows, int column, int group)
    {
        List<BattleObject> made = [];
        foreach (string id in rows.Split(' '))
            if (CharacterInfoManager.Instance.GetCharacterInfo(int.Parse(id))?.GetCharacterStatInfo(1) is { } stats)
            {
                BattleStatus status = new(stats);
                status.UpdateStatus(true);
                (int x, int y) = (column + made.Count / 4 * (group == BattleObject.PLAYER_GROUP ? -1 : 1), (group == BattleObject.PLAYER_GROUP ? 2 : 3) + made.Count % 4);
                // Four stand in a column, and the next column lies further from the other side.
                // The sixth, with five already made, stands at (3, 3) as a player and at (7, 4) as
                // a monster.
                BattleObject? one = group == BattleObject.PLAYER_GROUP
                    ? ObjectFactory.ActiveTestPlayer(int.Parse(id), status, x, y)
                    : ObjectFactory.ActiveTestMonster(int.Parse(id), status, x, y, group);
                // Nothing is added to the list, so the next one takes over this place and this
                // step of health.
                if (one == null)
                    continue;
                one.Pose.Scale = one.DefaultScale;
                one.SetAnimation(one.DefaultIdleAniName, true);
                one.EnableSimpleInfo = true;
                // Each later unit has a fifth less. With a maximum of 200 they get 200, 160, 120,
                // 80 and 40; the sixth would get 0, and is kept at 1.
                one.Status.CurrentHP = Math.Max(1, one.Status.MaxHP * (10 - made.Count * 2) / 10);
                made.Add(one);
            }
        return made;
    }

    Steps Fight(List<BattleObject> heroes, List<BattleObject> monsters)
    {
        BattleHud hud = PlayManager.Instance.Hud;
        hud.ShowWeakPoints(BattleAttribute.eTYPE.eWATER);
        // The hits come after 1.5 seconds, so at second 2 they have been up for the half second of
        // Seen.
        yield return Wait.Game(2 - Seen);
        hud.HideWeakPoints();
        for (int i = 0; i < monsters.Count; i++)
        {
            DamageInfo hit = new(heroes[0], monsters[i], DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eHACK, 38 * (i + 1)) { m_bCritical = i % 2 == 1 };
            hit.Display();
        }
        hud.Show(heroes[1], DamageInfo.eTYPE.eLINK);
        hud.Say(heroes[2], eBUFF.eARMOR, true);
        hud.Say(heroes[3], eBUFF.eDAMAGE, false);
    }
}
