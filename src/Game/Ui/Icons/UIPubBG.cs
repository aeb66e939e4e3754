namespace Cairnwake.Game;

/// <summary>A place for somebody to stand in front of, with a job's flag at its upper edge.</summary>
public sealed class UIPubBG : Component
{
    [FromLayout] public Picture BG, Flag, BGEffect;

    /// <summary>Its place in the draw order of the panel.</summary>
    public int depth { get; set; }

    protected override void Created() => SetDepth(depth);

    public void Load(string bgName, int w, int h)
    {
        BG.Image = bgName;
        (BG.Width, BG.Height) = (w, h);
        (BGEffect.Width, BGEffect.Height) = (w + 3, h + 3);
        Flag.Pose.Position = new Vector3(0, h / 2, 0);
    }

    public void SetDepth(int depth) => (this.depth, BG.Depth, Flag.Depth, BGEffect.Depth) = (depth, depth, depth + 1, depth + 2);
}
