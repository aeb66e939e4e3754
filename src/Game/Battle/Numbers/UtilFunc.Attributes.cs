namespace Utils;

public static partial class UtilFunc
{
    /// <summary>The icon of a way of hitting.</summary>
    public static string GetMoveAttrResName(BattleAttribute.eTYPE type) => AttributeIcons.ElementAtOrDefault((int)type) ?? "";
}
