namespace Cairnwake.Game;

/// <summary>Holds the tabs of a screen together, which lie below it: one is chosen, and they come in one after the other.</summary>
public sealed class TabGroup : Component
{
    /// <summary>Marks one tab as chosen and all others as not.</summary>
    public void Choose<TTab>(Func<TTab, bool> isChosen) where TTab : UITabBase
    {
        foreach (TTab tab in Object.AllBelow<TTab>(alsoHidden: true))
            tab.Select(isChosen(tab));
    }

    /// <summary>Those that the screen has hidden stay away.</summary>
    public void StartAni()
    {
        EaseManager.Instance.EndAllEase(true);
        StopAll();
        UITabBase[] tabs = [.. Object.AllBelow<UITabBase>()];
        foreach (UITabBase tab in tabs)
            tab.Get<Widget>()!.Alpha = 0;
        Run(ComeIn(tabs));
    }

    static Steps ComeIn(UITabBase[] tabs)
    {
        float wait = UITabBase.START_WAIT_TIME;
        foreach (UITabBase tab in tabs)
        {
            yield return Wait.Game(wait);
            tab.StartAni();
            wait = UITabBase.WAIT_TIME;
        }
    }
}
