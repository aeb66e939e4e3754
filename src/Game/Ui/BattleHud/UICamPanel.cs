namespace Cairnwake.Game;

/// <summary>The interface over a battle.</summary>
public sealed class UICamPanel : Component
{
    public UI_Battle_QuestView BattleQuestView { get; } = new();

    protected override void Created() => UserInfo.Instance.QuestProceeded += BattleQuestView.Refresh;

    protected override void Destroyed() => UserInfo.Instance.QuestProceeded -= BattleQuestView.Refresh;

    /// <summary>The result of the battle.</summary>
    public UI_Reward? m_Reward { get; set; }

    public UI_Battle_AutoSetting? BattleAutoSetting { get; set; }

    public UI_Battle_Pause? m_PauseMenu { get; set; }

    public bool IsPauseMenuActive() => m_PauseMenu.Alive()?.Object.Active == true;

    public bool IsAutoSettingActive() => BattleAutoSetting.Alive()?.Object.Active == true;

    UI_Battle_MoveMode? m_BattleMoveMode;

    /// <summary>Where the player chooses how heroes are moved; made at its first use, and hidden.</summary>
    public UI_Battle_MoveMode BattleMoveMode
    {
        get
        {
            if (m_BattleMoveMode == null)
            {
                m_BattleMoveMode = UIManager.Make<UI_Battle_MoveMode>("BattleUI", "ui_battle_move_mode");
                m_BattleMoveMode.Pose.WorldPosition = new Vector3(0, 0, 1100);
            }
            return m_BattleMoveMode;
        }
    }

    /// <summary>Tells all about somebody; none yet.</summary>
    public UI_Battle_CharacterDetailInfo? m_CharacterDetailInfo { get; set; }

    /// <summary>Who acts next; none yet.</summary>
    public UI_Battle_AdvList? BattleAdvList { get; set; }

    /// <summary>What is touched there is not meant for the map.</summary>
    public bool ContainsDetailPanel(Ray ray) => Contains(m_CharacterDetailInfo.Alive()?.m_BoxColider, ray);

    public bool ContainsOrderPanel(Ray ray) => Contains(BattleAdvList.Alive()?.Collider, ray);

    static bool Contains(TouchBox? box, Ray ray) => box != null && box.IsShown && ray.Meets(box.Area, box.Pose) is not null;

    public void Release() { }
}
