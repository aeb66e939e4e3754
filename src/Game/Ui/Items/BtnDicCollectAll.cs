namespace Cairnwake.Game;

/// <summary>Takes all rewards of a tab of the collection book.</summary>
public sealed class BtnDicCollectAll : Component
{
    public void Load(DictionaryUISet.eTYPE eType) { }
}
