namespace Cairnwake.Game;

/// <summary>The emblem of a guild: a mark on a coloured cloth.</summary>
public sealed class UIGuildMark : Component
{
    [FromLayout] public Picture border01, border02, bg01, bg02, mark;

    /// <summary>What is shown, by the numbers that guilds choose from; mark 0 for a guild that nobody has told of yet.</summary>
    public int bgColorType { get; private set; }
    public int markType { get; private set; }

    public void SetIcon(int bgColorType, int markType)
    {
        SetBG(bgColorType);
        SetMark(markType);
    }

    public void SetBG(int bgColorType)
    {
        this.bgColorType = bgColorType;
        bg02.Colour = UtilFunc.GetGuildBGColor(bgColorType);
    }

    public void SetMark(int markType)
    {
        this.markType = markType;
        mark.Image = $"front_0{markType}";
    }

    public void SetDepth(int depth)
    {
        border01.Depth = border02.Depth = depth;
        mark.Depth = depth - 1;
        bg01.Depth = depth - 3;
        bg02.Depth = depth - 4;
    }

    [Sample]
    void Sample() => SetIcon(6, 3);
}
