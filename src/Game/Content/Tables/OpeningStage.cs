namespace Cairnwake.Game;

/// <summary>The stages whose first victory opens something new.</summary>
public static class OpeningStage
{
    /// <summary>The first boss. Whoever has won there may let the heroes fight by themselves, and stages repeat themselves.</summary>
    public const int AutoPlay = 10105;

    public const int Quests = 10107, WeekDungeons = 10109, Guilds = 10110, Errands = 10110;

    /// <summary>The first of the second floor. From then on every stage has dark tokens too, one for each star.</summary>
    public const int SpecialStore = 20101;

    public const int Tower = 20104, Arena = 20110, Fissures = 30103, Descents = 40102;

    /// <summary>After the first victory the guide leads home, to gear, to the forge, or to what has been opened.</summary>
    public static bool LeadsHome(int stage) => stage is 10101 or 10103 or Quests or WeekDungeons or Errands or Tower or Arena or Descents;
}
