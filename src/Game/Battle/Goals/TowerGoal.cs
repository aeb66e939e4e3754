/*
 * Presents one tower floor as a battle goal. Texts and grade are read from the floor record on
 * each call, while the lost-star check asks the running battle.
 */
namespace Cairnwake.Game;

/// <summary>A floor of the hardship tower.</summary>
[GoalOf(BattleModeBase.eMODE.eHARD_SHIP_TOWER, Name = "BATTLE_MODE_NAME_HT", IsForFive = true, OpenedBy = OpeningStage.Tower, Lobby = typeof(WebMassage.ENTER_HT_LOBBY))]
public sealed record TowerGoal(HardShipTowerInfo Floor) : BattleGoal
{
    public override string Name => Floor.GetTitle();

    /// <summary>
    /// Types and values are paired by position, and the shorter list sets the count. An eNONE entry
    /// stays as an empty text, so later stars keep their index.
    /// </summary>
    public override IReadOnlyList<string> Stars => [.. Floor.StarType.Zip(Floor.StarVal, Star)];

    /// <summary>
    /// Outside a running tower battle the pattern fails, so no star counts as lost.
    /// </summary>
    public override bool IsLost(int star) => PlayManager.Instance.CurrentBattleMode.Alive() is HardShipTowerMode battle && !battle.IsMet(star);

    public override int GradeOfChampions => Floor.GetDifficulty();

    public override (ePAY_TYPE Goods, int Count) Price => (ePAY_TYPE.eHT_KEY, 1);

    protected override bool IsForFew => true;

    public override string? WithoutSpoils => "SPOILS_OF_MONTH";

    public override string StartText => "CODE_530";

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ENTER_HARD_SHIP_TOWER(team, Floor);

    /// <summary>Two kinds of them name a job.</summary>
    static string Star(HardShipTowerInfo.eSTAR_TYPE type, int value) => type switch
    {
        HardShipTowerInfo.eSTAR_TYPE.eNONE => "",
        HardShipTowerInfo.eSTAR_TYPE.eINCLUDE_JOB or HardShipTowerInfo.eSTAR_TYPE.eEXCLUDE_JOB => Texts.GetClientText($"HT_CLEAR_STAR_{type:D}", Texts.GetClientText($"JOB_NAME_{value}")),
        _ => Texts.GetClientText($"HT_CLEAR_STAR_{type:D}", $"{value}"),
    };
}
