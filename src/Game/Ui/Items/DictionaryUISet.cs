namespace Cairnwake.Game;

/// <summary>The collection book.</summary>
public sealed partial class DictionaryUISet : UnbuiltScreen
{
    public enum eTYPE { eWEAPON = 1, eARMOR, eACC, eSET }

    public eTYPE type { get; set; } = eTYPE.eWEAPON;

    public BtnDicCollectAll btnCollectAll { get; } = new();

    public void ReloadIcon() { }

    public void ReloadCollect() { }

    public void Init() { }

    public void Load(eTYPE type) { }

    public void StartAni() { }
}
