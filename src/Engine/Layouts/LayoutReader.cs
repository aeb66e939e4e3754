/*
 * Builds the node tree of one layout in two phases. First Node goes down the XML, makes each
 * element a bare object, a component or a used layout, and stores plain values, while paths and
 * event listeners are only noted. Once the tree stands, Read resolves the paths, lets Fill find
 * the remaining fields by name, and ties the listeners to methods. Wrong names and values gather
 * in Problems and Gaps, so that reading goes on past them. The lists are not emptied, so a reader
 * is good for one Read.
 */
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Cairnwake.Engine;

/// <summary>Turns a layout's XML into nodes: looks up component types, members, used layouts and styles, and finds what each field takes.</summary>
sealed class LayoutReader(Assets assets)
{
    /// <summary>
    /// Case is ignored, so text="OK" reaches a member called Text, and members that aren't public
    /// count too.
    /// </summary>
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.IgnoreCase | BindingFlags.FlattenHierarchy;

    /// <summary>An attribute that names an object, to be looked up when the whole tree stands.</summary>
    readonly record struct Path(LayoutNode Node, int Component, FieldInfo Field, string Text, string Where);

    /// <summary>An attribute that names a method for an event of a component.</summary>
    readonly record struct Listener(LayoutNode Node, int Component, EventInfo Event, string Method, string Where);

    readonly List<Path> paths = [];
    readonly List<Listener> listeners = [];
    /// <summary>
    /// The layout whose elements are being read lies on top, below it those that use it. Problems
    /// take their place from it, text keys their origin, and a layout found in it can't be used
    /// again inside itself.
    /// </summary>
    readonly Stack<Layout> reading = new();

    public List<string> Problems { get; } = [];
    public List<string> Gaps { get; } = [];
    public HashSet<(string Key, bool BuiltIn)> TextKeys { get; } = [];

    public LayoutNode Read(Layout layout, XElement element)
    {
        reading.Push(layout);
        LayoutNode root = Node(element, null);
        reading.Pop();
        // Paths go before Fill, which leaves alone a field that already has a link. A path that
        // found nothing makes no link, so Fill still tries that field by its name.
        foreach (Path path in paths)
            Connect(path);
        Fill(root);
        foreach (Listener listener in listeners)
            Connect(listener);
        return root;
    }

    /// <summary>
    /// The order matters: components first, because attributes look for members on them, then
    /// attributes, then child elements. Nodes of a used layout already hold its own settings and
    /// children, and what the element says is added behind them.
    /// </summary>
    LayoutNode Node(XElement element, LayoutNode? parent)
    {
        string tag = element.Name.LocalName;
        LayoutNode node;
        if (tag == "Object")
        {
            node = new LayoutNode();
        }
        else if (ComponentTypes.Find(tag) is { } type && !HasLayoutOfItsOwn(tag))
        {
            node = new LayoutNode();
            node.Components.Add(type);
        }
        else
        {
            // If the layout can't be had, an empty node takes its place, so that the children are
            // still read and their problems told.
            node = Used(element, tag) ?? new LayoutNode();
            // This must come before the attributes are set, as DepthOf has to see the used
            // layout's own depth. With 2 there and depth="10" here, what lies on it rises by 8,
            // and a child at 3 comes to 11. The element's own children aren't there yet and keep
            // their depths.
            if (int.TryParse(element.Attribute("depth")?.Value, out int depth) && !node.Components.Contains(typeof(Panel)))
                Raise(node, depth - DepthOf(node));
        }
        node.Parent = parent;
        // New components go to the end, so the indexes in settings that a used layout brought stay
        // right.
        foreach (XAttribute more in element.Attributes("is"))
            foreach (string name in Words(more.Value))
                if (ComponentTypes.Find(name) is { } also)
                    node.Components.Add(also);
                else
                    Wrong(more, $"there is no component {name}");
        foreach (XAttribute attribute in Styled(element))
            Set(node, attribute);
        foreach (XElement child in element.Elements())
            node.Children.Add(Node(child, node));
        return node;
    }

    /// <summary>Some components are always made from the layout of their name. Only within that one the name means the component alone.</summary>
    bool HasLayoutOfItsOwn(string component) => assets.Find<Layout>(component) is { } layout && !reading.Contains(layout);

    /// <summary>Another layout, read afresh so that its attributes here change nothing elsewhere.</summary>
    LayoutNode? Used(XElement element, string name)
    {
        if (assets.Find<Layout>(name) is not { } layout)
        {
            Wrong(element, $"there is neither a component nor a layout {name}");
            return null;
        }
        // This catches a detour through other layouts as well, which would otherwise go round
        // without end.
        if (reading.Contains(layout))
        {
            Wrong(element, $"the layout {name} uses itself");
            return null;
        }
        reading.Push(layout);
        try
        {
            // The paths and listeners inside go to the same lists as those outside and are
            // resolved with the whole tree, so a listener in a used layout can find its method in
            // the layout around it. The caller sets the parent.
            return Node(layout.Document(), null);
        }
        catch (XmlException e)
        {
            Wrong(element, $"the layout {name} cannot be read: {e.Message}");
            return null;
        }
        finally
        {
            reading.Pop();
        }
    }

    /// <summary>What lies on a used layout is lifted with it, or it would vanish behind its own back.</summary>
    static void Raise(LayoutNode node, int by)
    {
        // Things are only lifted, never lowered. A child with a Panel is passed over together with
        // everything below it.
        if (by <= 0)
            return;
        foreach (LayoutNode child in node.Children.Where(child => !child.Components.Contains(typeof(Panel))))
        {
            // The new setting is added behind the old one and wins, since settings are applied in
            // order. A child without a widget gets none, but its children are still lifted.
            int widget = child.Components.FindIndex(typeof(Widget).IsAssignableFrom);
            if (widget >= 0)
                child.Settings.Add(new LayoutNode.Setting(widget, typeof(Widget).GetProperty(nameof(Widget.Depth))!, DepthOf(child) + by));
            Raise(child, by);
        }
    }

    /// <summary>
    /// The last setting counts, as it does when the object is made. Where there is none, FindLast
    /// gives an empty setting, whose null value becomes 0.
    /// </summary>
    static int DepthOf(LayoutNode node) => node.Settings.FindLast(setting => setting.Member.Name == nameof(Widget.Depth)).Value as int? ?? 0;

    /// <summary>The attributes of the named style, then the element's own.</summary>
    IEnumerable<XAttribute> Styled(XElement element)
    {
        if (element.Attribute("style") is { } named)
        {
            if (assets.Find<Styles>("styles")?.Find(named.Value) is { } style)
            {
                // Left out are the style's own name and whatever the element writes under exactly
                // the same name. If the two reach one member by different spellings, both are set,
                // and the element's wins because it comes later.
                foreach (XAttribute attribute in style.Attributes())
                    if (attribute.Name != "name" && element.Attribute(attribute.Name) is null)
                        yield return attribute;
            }
            else
            {
                Wrong(named, $"there is no style {named.Value}");
            }
        }
        foreach (XAttribute attribute in element.Attributes())
            if (attribute.Name.LocalName is not ("style" or "is"))
                yield return attribute;
    }

    void Set(LayoutNode node, XAttribute attribute) => Set(node, attribute.Name.LocalName, attribute);

    void Set(LayoutNode node, string name, XAttribute attribute)
    {
        string value = attribute.Value;
        // A value that can't be read costs only its own attribute; the others are still set.
        try
        {
            switch (name)
            {
                case "name": node.Name = value; return;
                case "at": node.Position = LayoutValue.Vector(value, node.Position.Z); return;
                // A single number turns about Z: "90" becomes (0, 0, 90). A single scale goes to
                // all three axes.
                case "turn": node.Angles = value.Contains(',') ? LayoutValue.Vector(value, 0) : new Vector3(0, 0, LayoutValue.Number(value)); return;
                case "scale": node.Scale = value.Contains(',') ? LayoutValue.Vector(value, 1) : new Vector3(LayoutValue.Number(value)); return;
                case "layer": node.Layer = int.Parse(value); return;
                case "hidden": node.Hidden = bool.Parse(value); return;
                // This case has to stand before the next one: without a TouchBox, Touch would
                // store a setting for component -1.
                case "touch" when value == "false" && !node.Components.Contains(typeof(TouchBox)): Wrong(attribute, "there is nothing that takes touches"); return;
                case "touch": Touch(node, value); return;
                case "click": Touch(node, "true"); SetMember(node, nameof(TouchBox), nameof(TouchBox.WhenClicked), attribute); return;
            }
            // The part before the dot is first sought as an object below, then taken as a
            // component's name. Each call takes off one part, so "row.label.text" goes down from
            // row to label and sets text there. Child elements are not read yet, so only objects
            // that a used layout brought can be reached.
            int dot = name.IndexOf('.');
            if (dot > 0 && Named(node, name[..dot]) is { } inner)
                Set(inner, name[(dot + 1)..], attribute);
            else if (dot > 0)
                SetMember(node, name[..dot], name[(dot + 1)..], attribute);
            else
                SetMember(node, null, name, attribute);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            Wrong(attribute, $"{name} cannot be \"{value}\"");
        }
    }

    static void Touch(LayoutNode node, string value)
    {
        int box = node.Components.IndexOf(typeof(TouchBox));
        if (value == "false")
        {
            node.Settings.Add(new LayoutNode.Setting(box, typeof(TouchBox).GetProperty(nameof(TouchBox.On))!, false));
            return;
        }
        // A TouchBox is added only where there is none, so click and touch on one object share it.
        // "true" asks for no more than the box, and any other value is read as its area.
        if (box < 0)
        {
            box = node.Components.Count;
            node.Components.Add(typeof(TouchBox));
        }
        if (value != "true")
            node.Settings.Add(new LayoutNode.Setting(box, typeof(TouchBox).GetProperty(nameof(TouchBox.Area))!, LayoutValue.Read(typeof(Area), value)));
    }

    /// <summary>Sets a property or field on the named component, or on the first that has such a member.</summary>
    void SetMember(LayoutNode node, string? component, string name, XAttribute attribute)
    {
        // The first component with a fitting member takes the value, and later ones don't get it.
        // Properties that can't be written or that hold scene objects are passed over.
        for (int i = 0; i < node.Components.Count; i++)
        {
            Type type = node.Components[i];
            if (component is not null && type.Name != component)
                continue;
            if (type.GetProperty(name, Members) is { CanWrite: true } property && !IsOfScene(property.PropertyType))
            {
                node.Settings.Add(new LayoutNode.Setting(i, property, Value(property.PropertyType, attribute)));
                return;
            }
            // Events are tried before fields, because an event declared without accessors has a
            // private field of the same name, which would be found instead.
            if (type.GetEvent(name, Members) is { } happening && happening.EventHandlerType == typeof(Action))
            {
                listeners.Add(new Listener(node, i, happening, attribute.Value, Where(attribute)));
                return;
            }
            if (FieldOf(type, name) is not { } field)
                continue;
            // A path can lead to objects that aren't read yet, so it waits with its place already
            // written out.
            if (IsLink(field))
                paths.Add(new Path(node, i, field, attribute.Value, Where(attribute)));
            else
                node.Settings.Add(new LayoutNode.Setting(i, field, Value(field.FieldType, attribute)));
            return;
        }
        Wrong(attribute, $"no component here has a member {name}");
    }

    /// <summary>A text that begins with @ is a key, and the player's language decides what is read there.</summary>
    object? Value(Type type, XAttribute attribute)
    {
        if (type != typeof(string) || attribute.Value is not ['@', .. string key])
            return LayoutValue.Read(type, attribute.Value);
        // The layout that writes the attribute decides, even when the attribute reaches into a
        // used one, which has left the stack by then. Only the key is stored, and the text is
        // looked up each time an object is made.
        bool builtIn = reading.Peek().Bundle == assets.BuiltIn;
        TextKeys.Add((key, builtIn));
        return new LayoutNode.TextKey(key, builtIn);
    }

    /// <summary>
    /// Spaces part several targets and slashes the steps to one: "../list icon" means list below
    /// the parent, and icon below the object itself. A named step may lie deeper than a direct
    /// child. Once a step fails, the rest of that path stays null.
    /// </summary>
    void Connect(Path path)
    {
        List<LayoutNode> targets = [];
        foreach (string text in Words(path.Text))
        {
            LayoutNode? at = path.Node;
            foreach (string step in text.Split('/'))
                at = step switch { "." => at, ".." => at?.Parent, _ => at is null ? null : Named(at, step) };
            // The stack is empty by now, so the place comes from the path and not from Where.
            if (at is null)
                Problems.Add($"{path.Where}: {path.Field.Name} finds no object at {text}");
            else
                targets.Add(at);
        }
        if (targets.Count > 0)
            Link(path.Node, path.Component, path.Field, targets);
    }

    void Connect(Listener listener)
    {
        // The search starts at the object itself and climbs to the root, so the nearest fitting
        // method wins. It must have exactly this spelling, take nothing and return nothing.
        // TouchBox is left out, and so are methods that Component itself declares.
        for (LayoutNode? at = listener.Node; at is not null; at = at.Parent)
            for (int i = 0; i < at.Components.Count; i++)
                if (at.Components[i] != typeof(TouchBox) && at.Components[i].GetMethod(listener.Method, Members & ~BindingFlags.IgnoreCase, []) is { } found
                    && found.ReturnType == typeof(void) && found.DeclaringType != typeof(Component))
                {
                    listener.Node.Calls.Add(new LayoutNode.Call(listener.Component, listener.Event, at, i, found));
                    return;
                }
        Problems.Add($"{listener.Where}: no component here or above has a method {listener.Method}()");
    }

    /// <summary>Finds what the fields of every component take by their names.</summary>
    void Fill(LayoutNode node)
    {
        for (int i = 0; i < node.Components.Count; i++)
            foreach (FieldInfo field in LinksOf(node.Components[i]))
            {
                // An attribute has already said what this field takes, and the search by name must
                // not add a second link.
                if (node.Links.Exists(link => link.Component == i && link.Field == field))
                    continue;
                List<LayoutNode> targets = [];
                Search(node, field.Name, targets, all: field.FieldType.IsArray);
                if (targets.Count > 0)
                    Link(node, i, field, targets);
                else if (!field.GetCustomAttribute<FromLayoutAttribute>()!.Optional)
                    Gaps.Add($"{node.Components[i].Name}.{field.Name} on {node.Name}");
            }
        foreach (LayoutNode child in node.Children)
            Fill(child);
    }

    void Link(LayoutNode node, int component, FieldInfo field, List<LayoutNode> targets)
    {
        Type of = field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType;
        // A target without the needed component is noted as a gap, but the link is made all the
        // same, and the field or array place gets its value when the tree is made.
        foreach (LayoutNode target in targets)
            if (of != typeof(SceneObject) && of != typeof(Pose) && !target.Components.Exists(of.IsAssignableFrom))
                Gaps.Add($"{node.Components[component].Name}.{field.Name} on {node.Name}: {target.Name} has no {of.Name}");
        node.Links.Add(new LayoutNode.Link(component, field, [.. targets], of));
    }

    /// <summary>For one target the nearest below, for an array all in the order of the layout.</summary>
    static void Search(LayoutNode node, string name, List<LayoutNode> found, bool all)
    {
        // For an array, each child is followed by what lies below it, matches included, which
        // keeps the order of the layout. For one target, this round looks at the direct children
        // alone.
        foreach (LayoutNode child in node.Children)
        {
            if (child.Name == name)
                found.Add(child);
            if (found.Count > 0 && !all)
                return;
            if (all)
                Below(child);
        }
        // Now each child's whole branch is searched in turn. If icon lies at A/X/icon and at
        // B/icon, and A comes first, A/X/icon is taken although it lies deeper.
        if (!all)
            foreach (LayoutNode child in node.Children)
            {
                Below(child);
                if (found.Count > 0)
                    return;
            }

        void Below(LayoutNode child)
        {
            // A child that has a link field of this name keeps the objects below it for itself: a
            // list with a field label doesn't take the label inside a row that has such a field
            // too. The child itself can still be the match.
            if (!child.Components.Exists(type => LinksOf(type).Exists(field => field.Name == name)))
                Search(child, name, found, all);
        }
    }

    static LayoutNode? Named(LayoutNode node, string name)
    {
        List<LayoutNode> found = [];
        Search(node, name, found, all: false);
        return found.Count > 0 ? found[0] : null;
    }

    /// <summary>
    /// Both are needed: the attribute, and a type that can stand for an object or component of the
    /// tree, or an array of such.
    /// </summary>
    static bool IsLink(FieldInfo field) => field.IsDefined(typeof(FromLayoutAttribute)) && IsOfScene(field.FieldType);

    static bool IsOfScene(Type type) =>
        type.IsArray ? IsOfScene(type.GetElementType()!) : typeof(Mortal).IsAssignableFrom(type) || type == typeof(Pose);

    static List<FieldInfo> LinksOf(Type type) => ComponentTypes.LinksOf(type, IsLink);

    static FieldInfo? FieldOf(Type type, string name)
    {
        // Private fields of base types are only found on the type that declares them. The climb
        // ends before Component, so its own fields are out of reach here, and the most derived
        // field of a name wins.
        for (Type? at = type; at is not null && at != typeof(Component); at = at.BaseType)
            if (at.GetField(name, Members | BindingFlags.DeclaredOnly) is { } field)
                return field;
        return null;
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    void Wrong(XObject place, string what) => Problems.Add($"{Where(place)}: {what}");

    /// <summary>
    /// Works only while a layout is on the stack, so whatever is reported after the tree is read
    /// must have its place stored beforehand. The line is known because Document loads the XML with
    /// line information.
    /// </summary>
    string Where(XObject place) => $"{reading.Peek().Name}, line {((IXmlLineInfo)place).LineNumber}";
}
