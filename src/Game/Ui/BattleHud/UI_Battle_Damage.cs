namespace Cairnwake.Game;

/// <summary>A number or a word that rises over somebody in battle.</summary>
public sealed class UI_Battle_Damage : Component
{
    [FromLayout] internal Label DamageLabel, DamageCri, DamageStatus, ChainLabel;
    [FromLayout] internal SceneObject DefaultParent, ChainParent;

    protected override void Created()
    {
        DamageCri.Colour = ColorPalette.CriticalDamageColor;
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eDUNGEON_CAM);
    }

    [Sample]
    void Sample() => DamageLabel.Text = "148";
}
