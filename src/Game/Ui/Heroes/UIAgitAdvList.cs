namespace Cairnwake.Game;

/// <summary>All of the player's heroes; the heroes' base opens with them.</summary>
public sealed class UIAgitAdvList : HeroList
{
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
    }
}
