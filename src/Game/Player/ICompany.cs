namespace Cairnwake.Game;

/// <summary>What a player gives to each of the heroes who belong to him: leaders who teach them, and what helps by being there.</summary>
public interface ICompany
{
    LeaderInfo? Leader(eCHAR_JOB job);

    /// <summary>How many heroes there are, and how close they are to the player together.</summary>
    int Heroes { get; }
    int Intimacy { get; }
    IReadOnlyList<int> Skins { get; }

    /// <summary>What all dolls give together, in percent.</summary>
    float OwnedDolls { get; }

    /// <summary>The doll that goes into battle, an item's number; 0 for none.</summary>
    (int Id, int Level) Doll { get; }
}
