using static Cairnwake.Game.ForgeUISet.eTYPE;

namespace Cairnwake.Game;

/// <summary>The workshop behind a panel of the forge, or behind the show of its result.</summary>
public sealed class UIForgeBG : Component
{
    [FromLayout] public Picture BG;

    /// <summary>What stands in it for each work.</summary>
    [FromLayout] public SceneObject layoutCombine, layoutUpgrade, layoutSpellgive, layoutTrans, layoutRuneUpgrade, layoutDollUpgrade, layoutDollCompose;

    /// <summary>Beside the smith nothing stands in the way.</summary>
    public void Load(ForgeUISet.eTYPE type)
    {
        BG.Object.Active = type is not (eNONE or eSELL or eRUNE_DISSOLVE);
        foreach ((ForgeUISet.eTYPE work, SceneObject layout) in (ReadOnlySpan<(ForgeUISet.eTYPE, SceneObject)>)[(eEQUIP_COMBINE, layoutCombine), (eEQUIP_UPGRADE, layoutUpgrade),
            (eEQUIP_SPELLGIVE, layoutSpellgive), (eEQUIP_TRANS, layoutTrans), (eRUNE_UPGRADE, layoutRuneUpgrade), (eDOLL_UPGRADE, layoutDollUpgrade), (eDOLL_COMPOSE, layoutDollCompose)])
            layout.Active = work == type;
    }
}
