using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The collection book.</summary>
[Screen("ui_dictionary")]
[Menu(eDICTIONARY, "CODE_472")]
public sealed class DictionaryUISet : UnbuiltScreen, IMenu
{
    public enum eTYPE { eWEAPON = 1, eARMOR, eACC, eSET }

    public eTYPE type { get; set; } = eTYPE.eWEAPON;

    public BtnDicCollectAll btnCollectAll { get; } = new();

    public void ReloadIcon() { }

    public void ReloadCollect() { }

    public void Init() { }

    public void Load(eTYPE type) { }

    public void StartAni() { }

    public void Open(Visit visit)
    {
        Init();
        Load(eTYPE.eWEAPON);
        ReloadCollect();
        StartAni();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eVIEW_USER_INFO;
}
