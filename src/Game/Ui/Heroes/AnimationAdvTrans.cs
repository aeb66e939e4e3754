namespace Cairnwake.Game;

/// <summary>The show of a hero's rebirth.</summary>
public sealed class AnimationAdvTrans : UnbuiltPart
{
    /// <summary>Takes over the answer itself, for it shows the hero as it was and as it is.</summary>
    public void StartAnimation(AdvInfo advInfo, Json json) => PacketBase.MergeHeroes(json);
}
