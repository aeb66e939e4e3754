namespace Cairnwake.Game;

/// <summary>The root of the town's interface: hears the back key, notices a new day, and has the cover that hides a menu until it stands.</summary>
public sealed class MainMenuUISet : Component
{
    public BackUILoad bgUILoad { get; private set; } = null!;

    protected override void Created()
    {
        Object.Parent = HierarchyManager.Instance.GetPanelHierarchy(GlobalVariable.UI2000);
        Object.Layer = (int)eOBJECT_LAYER.eUI_CAM;
        Pose.Position = default;
        bgUILoad = UIManager.Make<BackUILoad>("MainMenu", "back_menu_load");
        bgUILoad.Object.Parent = Object;
        bgUILoad.Pose.Position = default;
    }

    protected override void Enabled()
    {
        Run(Escape_C());
        Run(NextDay_C());
    }

    Steps Escape_C()
    {
        while (true)
        {
            if (World.Touches.WasReleased(Key.Back))
                UIManager.Instance.BackKey();
            yield return Wait.Frame;
        }
    }

    /// <summary>A day begins in whatever menu the player is. Only who is about to go into battle still finds there what was chosen.</summary>
    Steps NextDay_C()
    {
        while (true)
        {
            yield return Wait.Real(1);
            if (UserInfo.Instance.id == 0 || !UIManager.IsNewDay || UIManager.Instance.MainMenuState == UIManager.eMAINMENU_STATE.eBATTLE_SETTING)
                continue;
            UIManager.Instance.AskForDay();
            yield return Wait.Real(60); // in case that it fails
        }
    }
}
