using System.Collections;

namespace Cairnwake.Game;

/// <summary>The hub of a battle.</summary>
public sealed partial class PlayManager : Singleton<PlayManager>
{
    /// <summary>A hero goes the drawn way once its end is touched, or as soon as the finger lifts.</summary>
    public enum eMOVE_MODE { eBASIC = 1, eSIMPLE }

    public const float DEFAULT_SPEED = 1;

    static readonly PerWorld<object?> reward = new();
    static readonly PerWorld<string> session = new(() => "");

    /// <summary>Names this player's visit to the game server, which scrambles its answers with it.</summary>
    public static string SessionId { get => session.Value; set => session.Value = value; }

    /// <summary>What the last battle gave.</summary>
    public static object? rewardJson { get => reward.Value; set => reward.Value = value; }

    /// <summary>The rules of the battle that is prepared or fought.</summary>
    public BattleModeBase? CurrentBattleMode { get; set; }

    /// <summary>The mode of the last battle, by which the town finds its menu again, and what was chosen in it.</summary>
    public BattleModeBase.eMODE beforeBattleMode { get; set; }
    public StageInfo? selectStageInfo { get; set; }
    public HardShipTowerInfo? selectTowerInfo { get; set; }
    public WDInfo? selectWDInfo { get; set; }
    public DescentDungeonInfo? selectDDInfo { get; set; }

    /// <summary>The hero whom the player tried out.</summary>
    public int PreviewAdvIndex { get; set; }

    /// <summary>The team that fights.</summary>
    public TeamInfo? battleTeamInfo { get; set; }

    /// <summary>The quest of the stage, while its battle lasts.</summary>
    public UserQuestInfo? CurrentUserQuestInfo { get; set; }

    /// <summary>Those who fight along, apart from the player's own heroes.</summary>
    public List<StageNPCInfo> CurrentNPCInfoList { get; } = [];

    /// <summary>The battle stands still, and takes no touches.</summary>
    public bool OnPause { get; set; }

    public static void SetInBattleTimeScale(float scale) => World.Current.Clock.Speed = scale;

    public bool IsBattleMode(BattleModeBase.eMODE eMode) => CurrentBattleMode != null && CurrentBattleMode.Mode == eMode;

    /// <summary>How the player moves heroes.</summary>
    public eMOVE_MODE MoveMode { get; set; } = eMOVE_MODE.eBASIC;

    public AutoSetting autoSetting { get; } = new();

    public bool IsPVPMode() => CurrentBattleMode != null && CurrentBattleMode.IsPVPMode();

    /// <summary>Whether the lessons of the first battle let the player do this now. There is none yet, and every other battle does.</summary>
    public bool UpdateTutorialSituation(eTUTORIAL_SITUATION eSituation, Hashtable? hash) => true;

    /// <summary>The first battle of every player. There is none yet, so they begin in the town.</summary>
    public void StartTutorialBattle() => TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);

    /// <summary>From now on it hears of what happens.</summary>
    public void AddBattleEffect(BattleObject owner, BattleEffectInterface effect) { }

    /// <summary>Forgets which battle was chosen, and what its quest had come to.</summary>
    public void InitStageInfo()
    {
        CurrentUserQuestInfo?.Init();
        CurrentUserQuestInfo = null;
        (selectStageInfo, selectTowerInfo, selectWDInfo, selectDDInfo) = (null, null, null, null);
        beforeBattleMode = BattleModeBase.eMODE.eNONE;
        OnPause = false;
    }
}
