namespace Cairnwake.Game;

/// <summary>The town itself, with its houses.</summary>
public sealed partial class UIMainBackground : UnbuiltPart
{
    /// <summary>Shows the letter over the mailbox while there is mail.</summary>
    public void AniLetter() { }

    /// <summary>Marks the tavern when somebody new waits there.</summary>
    public void LoadPub() { }

    /// <summary>To where the town is first seen.</summary>
    public void Scroll() { }

    public void StartMainAni() { }
}
