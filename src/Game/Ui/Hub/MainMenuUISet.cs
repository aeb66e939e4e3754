namespace Cairnwake.Game;

/// <summary>The root of the town's interface: hears the back key, and has the cover that hides a menu until it stands.</summary>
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

    protected override void Enabled() => Run(Escape_C());

    Steps Escape_C()
    {
        while (true)
        {
            if (World.Touches.WasReleased(Key.Back))
                UIManager.Instance.BackKey();
            yield return Wait.Frame;
        }
    }
}
