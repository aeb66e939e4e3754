namespace Cairnwake.Game;

/// <summary>The hub of a battle.</summary>
public sealed partial class PlayManager : Singleton<PlayManager>
{
    public const float DEFAULT_SPEED = 1;

    static readonly PerWorld<object?> reward = new();

    /// <summary>What the last battle gave.</summary>
    public static object? rewardJson { get => reward.Value; set => reward.Value = value; }

    public static void SetInBattleTimeScale(float scale) => World.Current.Clock.Speed = scale;
}
