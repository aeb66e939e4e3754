namespace Cairnwake.Game;

/// <summary>What a panel of the forge, or the show of its result, stands before: the workshop, with what each work needs.</summary>
public sealed class UIForgeBG : Component
{
    static readonly Colour Dim = Colour.Bytes(80, 80, 80);

    [FromLayout] public Picture BG;
    [FromLayout] public SceneObject layoutCombine, layoutUpgrade, layoutSpellgive, layoutTrans, layoutRuneUpgrade, layoutDollUpgrade, layoutDollCompose;

    /// <summary>Beside the smith nothing stands in the way.</summary>
    public void Load(ForgeUISet.eTYPE type)
    {
        BG.Object.Active = type is not (ForgeUISet.eTYPE.eNONE or ForgeUISet.eTYPE.eSELL or ForgeUISet.eTYPE.eRUNE_DISSOLVE);
        BG.Colour = Dim;
        Show(type);
    }

    /// <summary>Behind a result it is as bright as it was painted.</summary>
    public void Load(string picture)
    {
        BG.Image = picture;
        Show(ForgeUISet.eTYPE.eNONE);
    }

    void Show(ForgeUISet.eTYPE type)
    {
        layoutCombine.Active = type == ForgeUISet.eTYPE.eEQUIP_COMBINE;
        layoutUpgrade.Active = type == ForgeUISet.eTYPE.eEQUIP_UPGRADE;
        layoutSpellgive.Active = type == ForgeUISet.eTYPE.eEQUIP_SPELLGIVE;
        layoutTrans.Active = type == ForgeUISet.eTYPE.eEQUIP_TRANS;
        layoutRuneUpgrade.Active = type == ForgeUISet.eTYPE.eRUNE_UPGRADE;
        layoutDollUpgrade.Active = type == ForgeUISet.eTYPE.eDOLL_UPGRADE;
        layoutDollCompose.Active = type == ForgeUISet.eTYPE.eDOLL_COMPOSE;
    }
}
