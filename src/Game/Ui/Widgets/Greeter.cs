namespace Cairnwake.Game;

/// <summary>Somebody who stands beside a board, or sells there, and looks at the player. The layout names the figure.</summary>
public sealed class Greeter : Component
{
    public string Figure = "", Bundle = "Npc", Entrance = "appearance1";

    /// <summary>Where the figure lies in the draw order.</summary>
    public int Order = 1;

    /// <summary>It is only seen over the masks of its screen.</summary>
    public bool IsMasked;

    public SkeletonObject? SkeletonObj { get; private set; }

    public void SetSortOrder(int order)
    {
        Order = order;
        SkeletonObj.Alive()?.SetSortOrder(order);
    }

    protected override void Created()
    {
        SkeletonObj = IsMasked ? Object.Add<MaskedSkeletonObject>() : Object.Add<SkeletonObject>();
        SkeletonObj.Init(ResourceManager.Load<FigureData>(Bundle, Figure), true, false);
        SkeletonObj.SetSortOrder(Order);
    }

    /// <summary>Whoever was still coming in when the screen closed is there when it opens again.</summary>
    protected override void Enabled()
    {
        if (SkeletonObj!.CurrentAniName != "idle1")
            SkeletonObj.SetAnimation("idle1", true, true);
    }

    /// <summary>Comes in anew.</summary>
    public void Appear()
    {
        Object.Active = false;
        Object.Active = true;
        SkeletonObj!.SetAnimation(Entrance, false, true);
        SkeletonObj.AddAnimation("idle1", true);
    }
}
