using System.Numerics;
using System.Text;

namespace Cairnwake.Engine;

/// <summary>
/// What a figure is made of: bones in a tree, slots that hang on them with their pictures, skins and clips. One figure
/// can be like another of its bundle and then only says what is different, so a rig is just a figure without pictures.
/// </summary>
public sealed class FigureData : Asset
{
    readonly string text;
    readonly Func<string, FigureData?> find;
    readonly Dictionary<string, Clip?> clips = new(StringComparer.Ordinal);
    FigureData? like;
    FigureFault? fault;
    bool read;

    /// <summary>Finds the figure that it is like in its own bundle, unless another way is given.</summary>
    public FigureData(string text, Func<string, FigureData?>? find = null)
    {
        this.text = text;
        this.find = find ?? (name => Bundle?.Load<FigureData>(name));
    }

    internal List<BoneData> Bones { get; } = [];

    /// <summary>The bones in an order in which a parent comes before those that hang on it.</summary>
    internal int[] Sequence { get; set; } = [];

    internal List<SlotData> Slots { get; } = [];

    /// <summary>The slots from the farthest to the nearest.</summary>
    internal List<int> Order { get; } = [];
    internal List<Swing> Swings { get; } = [];
    internal Dictionary<string, Setting[]> Poses { get; } = new(StringComparer.Ordinal);
    internal Dictionary<string, ClipText> ClipTexts { get; } = new(StringComparer.Ordinal);

    /// <summary>For each skin what it puts on each slot, or none where it leaves the default skin's picture.</summary>
    internal Dictionary<string, Part?[]> Skins { get; } = new(StringComparer.Ordinal);

    /// <summary>Every bone's place at rest, as <see cref="FigurePose.Values"/> has it.</summary>
    internal float[] Rest { get; private set; } = [];

    /// <summary>The same as <see cref="FigurePose.Places"/> has it.</summary>
    internal Matrix3x2[] RestPlaces { get; private set; } = [];
    internal float Scale { get; set; } = 1;
    internal bool FacesLeft { get; set; }

    /// <summary>The pose that clips start from unless they say another.</summary>
    internal string? Stance { get; set; }

    /// <summary>False while the figure moves exactly as the one that it is like; then they share their clips.</summary>
    internal bool MovesItsOwnWay { get; set; }

    public IEnumerable<string> ClipNames => Ready().ClipTexts.Keys;
    public IEnumerable<string> BoneNames => Ready().Bones.Select(bone => bone.Name);

    /// <summary>The pictures that the figure shows in any skin.</summary>
    public IEnumerable<string> PictureNames =>
        Ready().Skins.Values.SelectMany(parts => parts).SelectMany(part => part?.Pictures ?? []).Distinct();

    public bool HasClip(string name) => Ready().ClipTexts.ContainsKey(name);

    public Clip? FindClip(string name)
    {
        if (!HasClip(name))
            return null;
        if (like is not null && !MovesItsOwnWay)
            return like.FindClip(name);
        if (!clips.TryGetValue(name, out Clip? clip))
            clips[name] = clip = new ClipMaker(this).Make(ClipTexts[name]);
        return clip;
    }

    /// <summary>Some ask for a head in every frame, so it makes nothing for the collector.</summary>
    internal int FindBone(string name)
    {
        for (int i = 0; i < Bones.Count; i++)
            if (Bones[i].Name == name)
                return i;
        return -1;
    }

    internal int FindSlot(string name) => Slots.FindIndex(slot => slot.Name == name);

    /// <summary>
    /// Reads the text, the first time only, since the figure that it is like is known from the open bundle alone.
    /// Throws <see cref="FigureFault"/> for a mistake in it.
    /// </summary>
    internal FigureData Ready()
    {
        if (read)
            return fault is null ? this : throw fault;
        read = true;
        try
        {
            new FigureReader(this, name => like = find(name)).Read(text);
        }
        catch (FigureFault found)
        {
            fault = found;
            throw;
        }
        Rest = [.. Bones.SelectMany(bone => bone.Rest)];
        FigurePose rest = new(this);
        rest.Solve();
        RestPlaces = rest.Places;
        for (int i = 0; i < Bones.Count; i++)
            if (Bones[i].Target >= 0)
                Bones[i].Reach = Math.Max(1, Vector2.Distance(rest.Joint(i), rest.Joint(Bones[i].Target)));
        return this;
    }

    /// <summary>Makes every clip, so that a <see cref="FigureFault"/> in any of them shows.</summary>
    public void Check()
    {
        foreach (string name in ClipNames)
            FindClip(name);
    }

    internal static FigureData Read(ReadOnlySpan<byte> bytes) => new(Encoding.UTF8.GetString(bytes));
}

/// <summary>A mistake in a figure's text.</summary>
public sealed class FigureFault(int line, string what) : Exception(what)
{
    /// <summary>Counted from 1; 0 when the fault lies in what the figure is like.</summary>
    public int Line => line;
}

/// <summary>
/// A joint. Its place is seen from its parent. One that reaches for another bone is turned and stretched so that its
/// lower end stays there: so feet stand still while the hips move.
/// </summary>
sealed record BoneData(string Name, int Parent, float[] Rest, string? ReachesFor)
{
    public int Target { get; set; } = -1;

    /// <summary>How far the bone that it reaches for is at rest.</summary>
    public float Reach { get; set; }
}

/// <summary>A place for a picture, on a bone.</summary>
sealed record SlotData(string Name, int Bone, string? Picture);

/// <summary>A picture on a slot, its place seen from the bone, and other pictures that a clip can put there instead.</summary>
sealed class Part(string picture, Matrix3x2 place)
{
    public string Picture { get; } = picture;
    public Matrix3x2 Place { get; } = place;
    public Dictionary<string, Part> Variants { get; } = new(StringComparer.Ordinal);
    public IEnumerable<string> Pictures => Variants.Values.SelectMany(part => part.Pictures).Prepend(Picture).Where(name => name.Length > 0);

    Sprite? sprite;
    bool looked;

    /// <summary>The picture, found at its first use, or none when no open bundle has it.</summary>
    public Sprite? Find(World world)
    {
        if (looked && sprite is not { Atlas.Bundle.IsOpen: false })
            return sprite;
        bool isNew = !looked;
        looked = true;
        sprite = Picture.Length == 0 ? null : world.Assets.Sprite(Picture);
        // One whose bundle was closed may still stand there for a moment.
        if (sprite is null && isNew && Picture.Length > 0)
            world.Log.Error($"No open bundle has the picture {Picture} of a figure");
        return sprite;
    }
}
