namespace Cairnwake.Game;

/// <summary>On a list beside a team: before a battle it leaves room below for the way in.</summary>
public sealed class ShorterList : Component
{
    const float ShortBy = 80;

    [FromLayout] Picture bg, bg2;
    [FromLayout] SceneObject layoutSort;
    [FromLayout] ScrollArea advGroup;

    public bool IsShort { get; private set; }

    public void Load(bool isShort)
    {
        if (isShort == IsShort)
            return;
        IsShort = isShort;
        float grown = isShort ? -ShortBy : ShortBy;
        bg.Height += (int)grown;
        bg2.Height += (int)grown;
        layoutSort.Pose.Y -= grown;
        Panel view = advGroup.Get<Panel>()!;
        Area clip = view.Clip!.Value;
        view.Clip = clip with { Y = clip.Y - grown, Height = clip.Height + grown };
        advGroup.Refresh();
    }
}
