namespace Cairnwake.Game;

/// <summary>Makes a button or tab give way when it is pressed.</summary>
public sealed class BtnAnimation : Component
{
    public enum eTYPE { eBUTTON, eTAB }

    /// <summary>The part that does it, on the object that becomes smaller.</summary>
    public PressScale? scale { get; private set; }

    public void SetAnimation(eTYPE type, SceneObject? scaleObj, object? colorObj)
    {
        if (type is eTYPE.eBUTTON or eTYPE.eTAB && scaleObj != null)
            scale = scaleObj.GetOrAdd<PressScale>();
    }
}
