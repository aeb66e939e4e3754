using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The doors to all dungeons.</summary>
[Screen("ui_dungeon", Bundle = "Dungeon")]
[Menu(eDUNGEON, "CODE_3", Help = UIHelpDialog.eTYPE.eDUNGEON, BackTo = eLOBBY)]
public sealed class DungeonUISet : UnbuiltScreen, IMenu
{
    public bool IsAniEnd { get; private set; }

    public void Load() { }

    public void InitAni() { }

    public void StartAni() { }

    public void Open(Visit visit)
    {
        Load();
        InitAni();
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni();
    }

    public bool IsKept(Visit visit) => visit.From != eLOBBY;

    public void Refresh(Visit visit)
    {
        Load();
        if (IsAniEnd)
            return;
        InitAni();
        StartAni();
    }
}
