using System.Reflection;
using static Cairnwake.Game.BattleModeBase;
using static Cairnwake.Game.UI_Battle_GameOver_Button.eTYPE;

namespace Cairnwake.Game;

/// <summary>
/// What the player has set out to fight. The screen that chose it hands it on, and whoever comes later asks it: the choice of
/// the team, the battle, its menu, its result, and the town afterwards. How it is fought says a <see cref="BattleModeBase"/>.
/// </summary>
public abstract record BattleGoal
{
    static readonly Dictionary<Type, GoalOfAttribute> Marks = typeof(BattleGoal).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(GoalOfAttribute))).ToDictionary(type => type, type => type.GetCustomAttribute<GoalOfAttribute>()!);

    /// <summary>What holds wherever that kind of battle is fought.</summary>
    public static GoalOfAttribute? In(eMODE mode) => Marks.Values.FirstOrDefault(mark => mark.Mode == mode);

    GoalOfAttribute Mark => Marks[GetType()];

    public eMODE Mode => Mark.Mode;

    protected static readonly (ePAY_TYPE, int) Free = (ePAY_TYPE.eNONE, 0);

    protected static TextManager Texts => TextManager.Instance;

    public virtual string Name => Texts.GetClientText(Mark.Name);

    /// <summary>Over the battle's menu.</summary>
    public virtual string Title => Name;

    private protected string TitleAt(int level) => $"{Name} ({Texts.GetClientText("CODE_1158", $"{level}")})";

    /// <summary>What there is to do for each star.</summary>
    public virtual IReadOnlyList<string> Stars => [];

    /// <summary>Whether one of them, counted from 0, can't be won any more as the battle stands.</summary>
    public virtual bool IsLost(int star) => false;

    private protected static int Turn => TurnManager.Instance.AllTurnCount;

    /// <summary>What there is to do where no stars are won.</summary>
    public virtual string Task => Texts.GetClientText("CODE_507");

    /// <summary>It isn't won or lost, but counts how much harm was done.</summary>
    public virtual bool HasScore => false;

    // ---- who waits there

    /// <summary>Who stands there when the battle's set-up names a monster: it may be one of a higher grade.</summary>
    public virtual int FoeFor(int monster) => monster;

    /// <summary>How strong its champions are, from 1 to 3. Most battles have none.</summary>
    public virtual int GradeOfChampions => 0;

    // ---- who may go in

    public virtual (ePAY_TYPE Goods, int Count) Price => Free;

    /// <summary>Tells apart the teams of one mode.</summary>
    public virtual int TeamIndex => 0;

    /// <summary>The one of the last time.</summary>
    public TeamInfo? Team => UserInfo.Instance.GetSelectTeamInfo((int)Mode, TeamIndex);

    /// <summary>A few heroes may dare it; else the team has to be full.</summary>
    protected virtual bool IsForFew => false;

    /// <summary>On the button that leads into battle.</summary>
    public virtual string StartText => "CODE_534";

    /// <summary>Why the team can't go; none if it can.</summary>
    public virtual string? Refuse(UITeamInfo team)
    {
        int count = team.GetTeamMemberCount(), most = TeamInfo.GetMaxMemberCnt(Mode);
        if (!IsForFew)
            return count != most ? Texts.GetClientText("CODE_904", $"{most}") : null;
        return count < 1 ? Texts.GetClientText("ERR_10") : count > most ? Texts.GetClientText("ERR_4", $"{most}") : null;
    }

    /// <summary>Some battles let heroes in only once, and others only those who were there before. The player can be told.</summary>
    public virtual bool IsAllowed(AdvInfo hero, bool tells) => true;

    /// <summary>Asks the server for the battle, also once more. Without a team it is that of the last time. None where the server has no part in it.</summary>
    public virtual PacketBase? Enter(TeamInfo? team) => null;

    /// <summary>Says what it costs to give up. None where nothing is lost.</summary>
    public virtual string? CostOfGivingUp => HasScore ? "GIVE_UP_SCORE" : Price.Count > 0 ? "GIVE_UP_PRICE" : null;

    /// <summary>The text for a victory that brings nothing, where there are such.</summary>
    public virtual string? WithoutSpoils => null;

    /// <summary>The ways on from a victory, from above.</summary>
    public virtual IReadOnlyList<BtnReward.eBTN_TYPE> AfterVictory => [BtnReward.eBTN_TYPE.eSTAGE, BtnReward.eBTN_TYPE.eSTATISTICS, BtnReward.eBTN_TYPE.eHOME];

    /// <summary>What can be done after a defeat.</summary>
    public virtual IReadOnlyList<UI_Battle_GameOver_Button.eTYPE> AfterDefeat => [eHOME, eEXIT, eSTATISTICS];

    // ---- where the town opens afterwards

    /// <summary>On the buttons that lead there.</summary>
    public virtual string LeaveText => "CODE_354";

    /// <summary>Asks for the menu in which it was chosen, if the server fills that.</summary>
    public virtual PacketBase? Lobby => Mark.AskLobby();

    /// <summary>Opens that menu if the server needn't be asked.</summary>
    public virtual void Return(UIManager town) { }
}

/// <summary>Marks what is fought in a kind of battle, and tells what is the same in all its places.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GoalOfAttribute(eMODE mode) : Attribute
{
    public eMODE Mode => mode;

    /// <summary>The text with its name; none where each place has only its own.</summary>
    public string Name { get; init; } = "";

    /// <summary>The stage whose first victory opens it, or 0.</summary>
    public int OpenedBy { get; init; }

    /// <summary>A team has five heroes there, not four.</summary>
    public bool IsForFive { get; init; }

    /// <summary>The request for the menu in which it is chosen, if the server fills that.</summary>
    public Type? Lobby { get; init; }

    public PacketBase? AskLobby() => Lobby is null ? null : (PacketBase)Activator.CreateInstance(Lobby)!;
}
