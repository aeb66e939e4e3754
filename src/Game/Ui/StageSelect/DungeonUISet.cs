/*
 * Shows three doors to other game modes beside an animated guide, and asks for a mode's lobby when
 * its door is clicked. Open sets the locks, hides the guide and starts Greet, at whose end
 * IsAniEnd becomes true. The doors read that flag through UIManager and send nothing before it is
 * set, so whoever calls InitAni must let StartAni follow.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The doors to the tower, the dungeons of the week and the arena, and a guide who greets the player.</summary>
[Screen("ui_dungeon", Bundle = "Dungeon")]
[Menu(eDUNGEON, "CODE_3", Help = UIHelpDialog.eTYPE.eDUNGEON, BackTo = eLOBBY)]
public sealed class DungeonUISet : Component, IMenu
{
    [FromLayout] public SkeletonObject SkeletonObj;
    [FromLayout] public BtnDungeonSelect btnHT, btnWD, btnArena;

    /// <summary>The guide has come. Before that the doors only sound.</summary>
    public bool IsAniEnd { get; private set; }

    protected override void Created()
    {
        SkeletonObj.Init(ResourceManager.Load<FigureData>("Npc", "soldier"), true, false);
        SkeletonObj.SetSortOrder(1);
    }

    protected override void Enabled()
    {
        // A hidden guide is left alone, since Greet gives her the entrance and then the idle
        // animation.
        if (SkeletonObj.Object.Active)
            SkeletonObj.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
    }

    public void Load()
    {
        EaseManager.Instance.EndAllEase(true);
        foreach (BtnDungeonSelect door in (BtnDungeonSelect[])[btnWD, btnHT, btnArena])
            door.SetLock(!UtilFunc.IsEnterDungeon(door.type, false));
    }

    public void InitAni() => SkeletonObj.Object.Active = IsAniEnd = false;

    public void StartAni() => Run(Greet());

    Steps Greet()
    {
        yield return Wait.Frame;
        SkeletonObj.Object.Active = true;
        SkeletonObj.SetAnimation("appearance1", false, false);
        SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        // The doors work after 0.3 seconds of game time, however long the entrance lasts.
        yield return Wait.Game(0.3f);
        IsAniEnd = true;
    }

    public void Open(Visit visit)
    {
        Load();
        InitAni();
        if (!UIManager.Instance.IsMainTutorialActive())
            StartAni();
    }

    /// <summary>
    /// Coming from the lobby opens the menu anew with its greeting; from elsewhere it may be kept.
    /// </summary>
    public bool IsKept(Visit visit) => visit.From != eLOBBY;

    public void Refresh(Visit visit)
    {
        Load();
        // A greeting that was cut short left the flag false, so it starts over; otherwise the
        // doors would stay without effect.
        if (IsAniEnd)
            return;
        InitAni();
        StartAni();
    }

    [Sample]
    void Sample()
    {
        Load();
        StartAni();
    }
}

/// <summary>The door to one of them. Locked, it tells which stage opens it.</summary>
public sealed class BtnDungeonSelect : Component
{
    [FromLayout] public Label labelTitle, labelDesc;
    [FromLayout] public Picture iconLock;

    public BattleModeBase.eMODE type;

    /// <summary>The text that tells what waits there.</summary>
    public string about = "";

    protected override void Created() => labelTitle.Text = UtilFunc.DungeonName(type);

    public void SetLock(bool isLock)
    {
        ButtonLock.SetLock(this, isLock);
        // Without its touch box a locked door gets no clicks, so Clicked needs no test of its own.
        Get<TouchBox>()!.On = !isLock;
        iconLock.Object.Active = isLock;
        iconLock.Grey = false;
        labelDesc.Text = isLock ? UtilFunc.EnterDungeonText(type) : TextManager.Instance.GetClientText(about);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        UIManager hub = UIManager.Instance;
        // A mode without a goal, or a goal without a lobby to ask for, ends quietly at the
        // question marks.
        if (hub.DungeonUI.IsAniEnd)
            BattleGoal.In(type)?.AskLobby()?.Send();
    }
}
