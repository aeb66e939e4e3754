namespace Cairnwake.Game;

/// <summary>All heroes that there are, with those whom the player has.</summary>
public sealed class UIAgitAdvList : UnbuiltPart
{
    public void ChooseJob(BtnAdvListSort.eJOB_TYPE job) { }

    public void LoadAdvList(bool resetPosition) { }
}
