namespace Cairnwake.Game;

/// <summary>
/// Modes, scripts of bosses and skills are many, and one of them may be mistaken. Then the mistake is logged, the step is
/// skipped, and the battle goes on.
/// </summary>
static class Mishap
{
    /// <summary>What somebody answers, or what counts if he fails to.</summary>
    public static T Ask<T>(object whom, Func<T> question, T otherwise)
    {
        try
        {
            return question();
        }
        catch (Exception e)
        {
            Log(whom, e);
            return otherwise;
        }
    }

    /// <summary>False if he fails to do it.</summary>
    public static bool Let(object whom, Action act) => Ask(whom, () =>
    {
        act();
        return true;
    }, false);

    public static void Log(object whom, Exception e) => TQLogManager.LogError($"{whom.GetType().Name}: {e}");
}
