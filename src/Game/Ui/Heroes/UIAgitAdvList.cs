namespace Cairnwake.Game;

/// <summary>All of the player's heroes; the heroes' base opens with them.</summary>
public sealed class UIAgitAdvList : HeroList
{
    // More of them need the place where the label is.
    const int MostWithRest = 16;

    /// <summary>Says how many are still to come.</summary>
    [FromLayout] public Label labelRest;

    protected override void Created()
    {
        base.Created();
        string[] keys = ["CODE_469", "CODE_470", "CODE_1114"];
        popupJobType.Entries = [.. keys.Select(key => TextManager.Instance.GetClientText(key))];
    }

    public override void LoadAdvList(bool resetPosition)
    {
        Object.Active = true;
        listed.Clear();
        listed.AddRange(Wanted);
        Sort();
        ShowListed(resetPosition);
        int rest = PubManager.Instance.GetEMPLAbleAdvCount() - UserInfo.Instance.m_listAdvInfo.Count;
        labelRest.Object.Active = listed.Count <= MostWithRest;
        labelRest.Text = rest > 0 ? TextManager.Instance.GetClientText("HEROES_TO_HIRE", $"{rest}") : TextManager.Instance.GetClientText("HEROES_ALL_HERE");
    }
}
