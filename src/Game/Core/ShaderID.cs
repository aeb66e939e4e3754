/*
 * Looks up each value's number by its name once, before the first field is read, so that users of
 * a LookBlock can pass a ready number instead of a string.
 */
namespace Utils;

/// <summary>The numbers under which a <see cref="LookBlock"/> knows its values.</summary>
public static class ShaderID
{
    public static readonly int Color = LookBlock.IdOf("_Color");
    public static readonly int AdditiveColor = LookBlock.IdOf("_AdditiveColor");
    public static readonly int TintColor = LookBlock.IdOf("_TintColor");
    public static readonly int EffectAmount = LookBlock.IdOf("_EffectAmount");
    public static readonly int Intensity = LookBlock.IdOf("_Intensity");
    public static readonly int DissolveAmount = LookBlock.IdOf("_DissolveAmount");
}
