using static Cairnwake.Game.UIManager;

namespace Cairnwake.Game;

/// <summary>
/// Makes a screen that of a state of the town's menu, with what belongs to the state whatever happened before. The title
/// is a key of the texts; only the lobby has none.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class MenuAttribute(eMAINMENU_STATE state, string title) : Attribute
{
    public eMAINMENU_STATE State => state;
    public string Title => title;

    /// <summary>The page behind the question mark, and the tab on it that tells of this menu.</summary>
    public UIHelpDialog.eTYPE Help { get; init; }
    public int HelpPage { get; init; } = 1;

    /// <summary>Without a tune of its own the one before goes on.</summary>
    public string Music { get; init; } = "";

    /// <summary>Where the way back leads always. Without it, it leads to where the player came from.</summary>
    public eMAINMENU_STATE BackTo { get => Back.GetValueOrDefault(); init => Back = value; }

    internal eMAINMENU_STATE? Back { get; private init; }

    /// <summary>Where the way back leads for who comes there from a battle.</summary>
    public eMAINMENU_STATE LiesIn { get; init; }
}

/// <summary>With what a menu begins. Each one that can be told has a kind of its own, beside its class.</summary>
public abstract record MenuArgs;

/// <summary>The server's answer that leads to a menu. The way back may lead to the lobby, wherever the player came from.</summary>
public sealed record AnswerArgs(Json Json, bool IsBackToLobby = false) : MenuArgs;

/// <summary>A change of the town's menu: from where to where, and what came with it.</summary>
public readonly record struct Visit(eMAINMENU_STATE To, eMAINMENU_STATE From, MenuArgs? Args)
{
    /// <summary>The server's answer that led here.</summary>
    public Json? Json => (Args as AnswerArgs)?.Json;
}

/// <summary>A screen of the town's menu. It says itself how it opens, when it stays as it was, and what it does when the player leaves.</summary>
public interface IMenu
{
    /// <summary>Fills the screen, which is shown already. If this throws, the player is back in the menu before.</summary>
    void Open(Visit visit);

    /// <summary>Whether the screen stays as the player left it, because where they come from only lay over it.</summary>
    bool IsKept(Visit visit) => false;

    /// <summary>In place of <see cref="Open"/> for a screen that was kept. What has changed of the account an <see cref="AccountView"/> hears after it.</summary>
    void Refresh(Visit visit) { }

    /// <summary>A new day has begun since the screen was filled: it asks anew for what it shows, if that goes by the day.</summary>
    void BeginDay() { }

    /// <summary>What happens to the town behind the screen.</summary>
    Backdrop Behind(Visit visit) => Backdrop.Blurred;

    void Leave(eMAINMENU_STATE state) { }

    /// <summary>A step back within the screen; false when the way back leads out of it.</summary>
    bool StepBack(eMAINMENU_STATE state) => false;
}
