namespace Cairnwake.Game;

/// <summary>Who stands where.</summary>
[Screen("ui_user_ranking", ScreenPlace.Front)]
public sealed class UIRankingDialog : UnbuiltScreen
{
    public enum eTYPE { eBASIC = 1, eEVENT, eCOUNT }

    public enum eBASIC_TYPE { eTOTAL = 1, eADV_LVL, eINTIMACY, eACHIEVEMENT, eSTAGE, eWD, eHT, eFD, eDD, eARENA, eCOUNT }

    public enum eEVENT_TYPE { eSCARECROW = 1 }

    public eTYPE eType { get; set; } = eTYPE.eBASIC;
    public eBASIC_TYPE eBasicType { get; set; } = eBASIC_TYPE.eTOTAL;
    public eEVENT_TYPE eEventType { get; set; } = eEVENT_TYPE.eSCARECROW;

    /// <summary>Opens the ranking of all players.</summary>
    public void Init() => Object.Active = true;

    /// <summary>The first (0) and the last (1) place of the chosen ranking that were loaded, and how many there are (2).</summary>
    public int GetIndex(int index) => 0;

    public void Load(Json json) { }

    /// <summary>Appends further places.</summary>
    public void LoadRank(Json json) { }
}
