using System.Xml;
using System.Xml.Linq;

namespace Cairnwake.Engine;

/// <summary>
/// A template of scene objects, written as XML. An element is an object; its tag names the object's main component, or
/// another layout that stands there, or is "Object" for none; a component with a layout of its name comes with all of that.
/// These attributes belong to the object:
/// name, at, turn, scale, layer, hidden, is (more components), touch, style. Every other one sets a member
/// of its components, as in <c>text="OK"</c>, or <c>UITab.type="eLEFT"</c> where two have it; for a layout that is used
/// inside, <c>labelText.text="OK"</c> reaches into it.
/// <c>text="@CODE_3"</c> shows the text of that key in the player's language.
/// <c>click="Close"</c> calls a method of the nearest component above,
/// and so does the name of any event, as in <c>changed="CheckName"</c>.
/// </summary>
public sealed class Layout(string xml) : Asset
{
    LayoutNode? root;
    bool broken;

    /// <summary>What is wrong with the layout, each with its line; known after <see cref="Prepare"/>.</summary>
    public IReadOnlyList<string> Problems { get; private set; } = [];

    /// <summary>Fields that the layout leaves empty although their components count on them.</summary>
    public IReadOnlyList<string> Gaps { get; private set; } = [];

    /// <summary>The texts that it shows by their keys, and whether they come with the program.</summary>
    public IReadOnlyCollection<(string Key, bool BuiltIn)> TextKeys { get; private set; } = [];

    /// <summary>A new tree from the layout, below an object or at the top of the scene. Throws only if there is no readable XML.</summary>
    public SceneObject Make(SceneObject? below = null) =>
        (Prepare() ?? throw new InvalidDataException($"The layout {Name} cannot be read: {string.Join("; ", Problems)}")).Make(below);

    /// <summary>Reads the layout once, and tells in the log what is wrong with it.</summary>
    public LayoutNode? Prepare()
    {
        if (root is not null || broken)
            return root;
        World world = World.Current;
        LayoutReader reader = new(world.Assets);
        try
        {
            root = reader.Read(this, Document());
        }
        catch (XmlException e)
        {
            broken = true;
            reader.Problems.Add(e.Message);
        }
        Problems = reader.Problems;
        Gaps = reader.Gaps;
        TextKeys = reader.TextKeys;
        foreach (string problem in Problems)
            world.Log.Error($"Layout {Name}: {problem}");
        return root;
    }

    internal XElement Document() => XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!;
}
