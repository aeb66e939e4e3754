namespace Cairnwake.Game;

/// <summary>What is in the air where a layout says so, such as snow, sparks or leaves: an effect without end.</summary>
public sealed class Air : Component
{
    public string effect = "";

    protected override void Created()
    {
        foreach (Effect part in World.Assets.Find<EffectData>(effect)?.Make(Object).AllBelow<Effect>() ?? [])
            part.Play();
    }
}
