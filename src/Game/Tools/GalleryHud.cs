/*
 * Stages the turn of a single hero and opens the action bar with that hero's skills. Sample sets
 * up cameras, map, mode and screens, then the hero with skills, team and action points, and only
 * then fills the HUD from them. The public fields are read while it runs, so they must be set
 * before.
 */
namespace Cairnwake.Game;

/// <summary>A battle in which it is the player's turn, with all buttons. tools/shot draws it.</summary>
public sealed class GalleryHud : Component
{
    public int Hero = 100001;

    /// <summary>Points of action that are left; a skill may cost more.</summary>
    public int Left = 5;

    /// <summary>Which of his skills the player has chosen.</summary>
    public int Chosen = -1;

    public bool Leaders;

    sealed class AnyBattle : BattleModeBase;

    [Sample]
    void Sample()
    {
        ResourceManager.Instance.CreateBattleObjectPool();
        foreach (Camera camera in World.Drawing.Cameras)
            camera.Layers = 1u << (int)eOBJECT_LAYER.eUI_CAM;
        // Made after the loop, so it keeps its own layers: the cameras that were there draw the
        // UI, this one the field.
        Camera field = new SceneObject("field").Add<Camera>();
        (field.HalfHeight, field.Layers, field.Order, field.Viewport) = (DungeonCamera.DEFAULT_ORTHO_SIZE, 1u << (int)eOBJECT_LAYER.eDUNGEON_CAM | 1, -1, ScreenManager.Instance.ResolutionRect);
        BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");
        PlayManager battle = PlayManager.Instance;
        battle.CurrentBattleMode = Object.Add<AnyBattle>();
        BattleScreens.Create();
        BattleStatus status = new(CharacterInfoManager.Instance.GetCharacterInfo(Hero)!.GetCharacterStatInfo(1)!);
        status.UpdateStatus(true);
        BattleObject hero = ObjectFactory.ActiveTestPlayer(Hero, status, 4, 4)!;
        TurnManager.Instance.CurrentTurnObject = hero;
        hero.UsableSkillCount = 1;
        // The last two digits are the key, so 100001 looks up 1. Where nothing is found, no skills
        // are added.
        foreach (CharSkillLearnInfo row in CharacterInfoManager.Instance.GetCharSkillLearnInfo(Hero % 100) ?? [])
            hero.AddBattleSkill(row.GetSkillInfo(), 1, 0, true);
        if (hero.m_MyBattleSkills.Count > 1)
            hero.m_MyBattleSkills[1].CooldownTime = 2;
        battle.battleTeamInfo = UserInfo.Instance.GetSelectTeamInfo((int)BattleModeBase.eMODE.eSTAGE, 0);
        battle.RemainAP = Left;
        UICamPanel hud = UIManager.Instance.UICamPanel!;
        hud.BattleAPBottomBar.Init(1);
        hud.SetActive(true);
        hud.SettingBehaviorBar((BattleCharacter)hero, true);
        // An index into the skills added above, so it must be below their count; -1 selects
        // nothing and leaves the emphasis off.
        if (Chosen >= 0)
            hero.SelectedSkill = hero.m_MyBattleSkills[Chosen];
        if (Leaders)
            hud.BattleAPBottomBar.UIChangeLeaderSkill.ShowChangeLeaderSkill();
        battle.Hud.SettingEmphasis(Chosen >= 0);
    }
}
