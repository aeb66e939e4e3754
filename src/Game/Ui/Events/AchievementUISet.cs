using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The achievements.</summary>
[Screen("ui_achievement")]
[Menu(eACHIEVE, "CODE_2")]
public sealed class AchievementUISet : UnbuiltScreen, IMenu
{
    public void LoadRefresh() { }

    public void Init() { }

    public void LoadAchieve(AchievementInfo.eTYPE tabType) { }

    public void StartAni() { }

    public void Open(Visit visit)
    {
        Init();
        LoadAchieve(visit.Get("SubState", AchievementInfo.eTYPE.eTODAY));
        StartAni();
    }

    /// <summary>The achievements lead to where they can be won.</summary>
    public bool IsKept(Visit visit) => visit.From is eAGIT or eFLOOR or eSTORE or ePUB or eQUEST or eFORGE or eFRIEND or eHARDSHIP_TOWER or eWEEK_DUNGEON
        or eARENA or eSPECIAL_STORE or eVIEW_USER_INFO or eDESCENT_DUNGEON or eFISSURE_DUNGEON or eRUNE_DUNGEON;

    public void Refresh(Visit visit) => LoadRefresh();
}
