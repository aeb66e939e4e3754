namespace Cairnwake.Game;

/// <summary>How the numbers of a battle are rounded.</summary>
public static class BattleMath
{
    /// <summary>To the nearest whole number; halves go to the even one. Prices and stats outside battle round halves up instead.</summary>
    public static int Round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);
}
