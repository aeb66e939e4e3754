namespace Cairnwake.Game;

/// <summary>The events, each on a panel of its own.</summary>
[Screen("ui_event_dialog", ScreenPlace.Front)]
public sealed class UIEventDialog : UnbuiltScreen
{
    readonly Dictionary<TabEventType.eTYPE, UIEventBase> panels = [];

    public bool IsEventActive(TabEventType.eTYPE eType) => GetUIEvent(eType).Alive()?.Object.ActiveInScene == true;

    public UIEventBase? GetUIEvent(TabEventType.eTYPE eType) => panels.GetValueOrDefault(eType);

    public void Load(TabEventType.eTYPE eType) { }

    /// <summary>Marks the tabs, in their order, whose event has something for the player.</summary>
    public void MarkTabs(IReadOnlyList<bool> waiting) { }
}

public sealed class TabEventType : Component
{
    public enum eTYPE { eCONNECT = 1, eLEVEL_UP, eMARATHON, eROULETTE, eSCARECROW }
}

public abstract class UIEventBase : Component
{
    public virtual void Load() { }
}
