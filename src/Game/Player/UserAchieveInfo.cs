namespace Cairnwake.Game;

/// <summary>How far the player is with an achievement.</summary>
public sealed partial class UserAchieveInfo
{
    /// <summary>Progress that the server does not know yet; its fields are sent as they stand.</summary>
    public sealed class AchieveValue
    {
        public int achieveId, step, addProgressVal;
    }
}
