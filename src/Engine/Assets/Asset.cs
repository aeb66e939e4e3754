namespace Cairnwake.Engine;

/// <summary>Something loaded from a bundle. It is let go together with the bundle.</summary>
public abstract class Asset
{
    public string Name { get; internal set; } = "";

    /// <summary>The bundle that it came from, for what it refers to itself.</summary>
    public Bundle? Bundle { get; internal set; }

    /// <summary>Frees what the asset holds outside of managed memory.</summary>
    internal virtual void Free() { }

    public override string ToString() => $"{GetType().Name} {Name}";
}

/// <summary>A text file of a bundle: a table, a list, a document.</summary>
public sealed class TextAsset(string text) : Asset
{
    public string Text { get; } = text;
}
