namespace Cairnwake.Game;

/// <summary>What the interface covers of a battle. Places are those of the layouts; what keeps to an edge of the window moves with it.</summary>
public static class CoveredParts
{
    /// <summary>The battle's name, with those who stand a little above or below it.</summary>
    public static readonly Area Name = new(-230, 292, 460, 68);

    public static IEnumerable<Area> Of(BattleObject? led, bool hasGoal, bool hasBarAbove)
    {
        float aside = ScreenManager.Instance.GetAddWidth();
        yield return new(-640 - aside, -200, 94, 560); // the faces of those who act,
        yield return new(-230, 308, 460, 52); // the battle's name,
        yield return new(570 + aside, 292, 70, 68); // the chat
        yield return new(-638 - aside, -356, 286, 74); // and the small buttons
        if (hasGoal)
            yield return new(-632 - aside, -284, 326, 58);
        PlayManager battle = PlayManager.Instance;
        bool isMatch = battle.IsPVPMode(), hasScore = battle.Goal is { HasScore: true };
        if (!isMatch && !hasScore) // there the turn stands on a dial beside the bar
            yield return new(-522 - aside, 290, 156, 70);
        if (hasBarAbove)
            yield return isMatch ? new(-416, 240, 832, 68) : hasScore ? new(-292, 240, 584, 68) : new(-222, 258, 444, 50);
        if (hasBarAbove && isMatch)
            yield return new(-48, 224, 96, 16); // the dial hangs lower
        if (led == null)
            yield break;
        yield return new(-342 - aside, -343, 240, 50); // his points of action,
        yield return new(-64 + aside, -350, 106, 140); // the leader,
        yield return new(-84 + aside, -350, 144, 26); // his skill's name
        foreach (Area buttons in UI_Battle_BehaviorBar.Covered(led)) // and the hero's skills, in whose place one can take a way back
            yield return buttons with { X = buttons.X + 302 + aside, Y = buttons.Y + UI_Battle_AP.END_POS };
    }
}
