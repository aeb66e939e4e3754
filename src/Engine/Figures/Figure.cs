using System.Numerics;

namespace Cairnwake.Engine;

/// <summary>
/// A drawn body that moves by clips. Clips run on tracks, one after the other; where two tracks move the same bone, the
/// higher one counts. Cues and ends come from the world's clock alone, whether or not anyone looks: the posture itself is
/// worked out only when it is drawn or asked for.
/// </summary>
public sealed class Figure : Placed
{
    public const string DefaultSkin = "default";

    readonly List<Playback?> tracks = [];
    FigurePose? pose;
    Part?[] dress = [];
    float[] before = [];
    float blendTime, blendLeft;
    bool stale, hasMoved;

    /// <summary>A clip came to its end; a loop says so each time, and one without length too.</summary>
    public event Action<Playback>? Completed;

    /// <summary>A clip gave one of its cues.</summary>
    public event Action<Playback, Cue>? Cued;

    public FigureData? Data => pose?.Data;
    public string Skin { get; private set; } = DefaultSkin;

    /// <summary>How fast the clips run: 1 is normal, 0 stands still.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>For what is shown to the player while the game goes slower, or stands still.</summary>
    public bool OnRealTime { get; set; }

    /// <summary>False hides the picture while the clips go on.</summary>
    public bool Visible { get; set; } = true;

    /// <summary>How much of it is seen, whatever tint it has.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Whether hiding the object ends all clips and brings the figure to its rest.</summary>
    public bool ClearsWhenHidden { get; set; }

    /// <summary>Shows another figure, at rest, in its default skin, without clips and without any listener; or none.</summary>
    public void Show(FigureData? data)
    {
        tracks.Clear();
        DropListeners();
        pose = null;
        hasMoved = false;
        blendLeft = 0;
        stale = true;
        Alpha = 1;
        if (data is null)
            return;
        try
        {
            pose = new FigurePose(data.Ready());
            Wear(DefaultSkin);
        }
        catch (FigureFault e)
        {
            World.Log.Error($"The figure {data.Name} cannot be shown: line {e.Line}: {e.Message}");
        }
    }

    public void DropListeners()
    {
        Completed = null;
        Cued = null;
    }

    /// <summary>Changes into another skin; one that the figure lacks changes nothing and gives false.</summary>
    public bool Wear(string skin)
    {
        if (pose is null || !pose.Data.Skins.TryGetValue(skin, out Part?[]? over))
            return false;
        Skin = skin;
        Part?[] usual = pose.Data.Skins[DefaultSkin];
        dress = new Part?[pose.Data.Slots.Count];
        usual.CopyTo(dress, 0);
        for (int i = 0; i < over.Length; i++)
            dress[i] = over[i] ?? dress[i];
        return true;
    }

    /// <summary>The pictures that it can show in its skin.</summary>
    public IEnumerable<string> PictureNames => dress.SelectMany(part => part?.Pictures ?? []);

    public bool HasClip(string name) => pose is not null && pose.Data.HasClip(name);

    /// <summary>Plays a clip now and forgets what waits on its track. One that the figure lacks changes nothing and gives false.</summary>
    public bool Play(string name, bool loops = false, int track = 0)
    {
        if (Find(name) is not { } clip)
            return false;
        while (tracks.Count <= track)
            tracks.Add(null);
        SlideInto(clip);
        tracks[track] = new Playback(this, clip, loops);
        return true;
    }

    /// <summary>
    /// Plays a clip after the last one of the track: at once when that has ended or there is none, at the end of the
    /// round for a loop.
    /// </summary>
    public bool PlayNext(string name, bool loops = false, int track = 0)
    {
        if (Current(track) is not { } last)
            return Play(name, loops, track);
        if (Find(name) is not { } clip)
            return false;
        while (last.Next is not null)
            last = last.Next;
        last.Next = new Playback(this, clip, loops);
        return true;
    }

    /// <summary>What plays on a track, or stands there since its end.</summary>
    public Playback? Current(int track = 0) => track >= 0 && track < tracks.Count ? tracks[track] : null;

    /// <summary>Ends all clips; the figure stays as it stands.</summary>
    public void Clear()
    {
        Resolve();
        tracks.Clear();
    }

    public void Clear(int track)
    {
        if (Current(track) is null)
            return;
        Resolve();
        tracks[track] = null;
    }

    /// <summary>Brings all bones and slots to their rest at once; a clip that plays goes on from there without sliding into it.</summary>
    public void TakeRest()
    {
        pose?.Reset();
        blendLeft = 0;
        hasMoved = false;
        stale = true;
    }

    public Bone? FindBone(string name) => pose?.Data.FindBone(name) is >= 0 and int index ? new Bone(this, index) : null;

    /// <summary>What the shown pictures cover, in the object's own space.</summary>
    public Area Bounds
    {
        get
        {
            if (pose is null)
                return default;
            Resolve();
            Vector2 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (int slot in pose.Order)
            {
                if (Shown(slot, out Matrix3x2 place) is not { } sprite)
                    continue;
                Area area = Around(sprite);
                for (int corner = 0; corner < 4; corner++)
                {
                    Vector2 at = Vector2.Transform(new Vector2(corner < 2 ? area.X : area.Right, corner % 2 == 0 ? area.Y : area.Top), place) * Size;
                    low = Vector2.Min(low, at);
                    high = Vector2.Max(high, at);
                }
            }
            return low.X > high.X ? default : new Area(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        }
    }

    /// <summary>Over which of up to 64 places of the world it is drawn, a bit for each.</summary>
    public ulong Covered(ReadOnlySpan<Vector2> places)
    {
        if (pose is null || !IsVisible)
            return 0;
        Resolve();
        ref readonly Matrix4x4 world = ref Pose.ToWorld;
        Matrix3x2 toWorld = Matrix3x2.CreateScale(Size) * new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        ulong covered = 0;
        foreach (int slot in pose.Order)
            if (Shown(slot, out Matrix3x2 lies) is { } sprite && pose.Tints[pose.Data.Slots[slot].Bone].A > 0.5f && Matrix3x2.Invert(lies * toWorld, out Matrix3x2 back))
                for (int i = 0; i < places.Length; i++)
                    if (sprite.Covers(Vector2.Transform(places[i], back)))
                        covered |= 1ul << i;
        return covered;
    }

    protected override bool IsVisible => Visible && pose is not null && base.IsVisible;

    protected override void EachFrame()
    {
        float delta = OnRealTime ? World.Clock.RealDelta : World.Clock.Delta;
        if (blendLeft > 0)
        {
            blendLeft -= delta * Math.Max(1, Speed);
            stale = true;
        }
        if (delta * Speed <= 0)
            return;
        for (int i = 0; i < tracks.Count; i++)
            Advance(i, delta * Speed);
    }

    void Advance(int track, float seconds)
    {
        while (seconds >= 0 && Current(track) is { } now)
        {
            stale |= !now.StandsStill;
            seconds = now.Advance(seconds);
            if (seconds < 0)
                return;
            SlideInto(now.Next!.Clip);
            tracks[track] = now.Next;
        }
    }

    protected override void Disabled()
    {
        if (!ClearsWhenHidden)
            return;
        tracks.Clear();
        TakeRest();
    }

    /// <summary>False once a listener has started something else, hidden the figure or taken it away.</summary>
    internal bool Plays(Playback playback) => IsShown && tracks.Contains(playback);

    internal void Jumped()
    {
        blendLeft = 0;
        stale = true;
    }

    internal void Ended(Playback playback)
    {
        try
        {
            Completed?.Invoke(playback);
        }
        catch (Exception e)
        {
            World.Log.Error($"After the clip {playback.Name} of {Object}: {e}");
        }
    }

    internal void Given(Playback playback, Cue cue)
    {
        try
        {
            Cued?.Invoke(playback, cue);
        }
        catch (Exception e)
        {
            World.Log.Error($"At the cue {cue.Name} of {Object}: {e}");
        }
    }

    internal string BoneName(int index) => pose!.Data.Bones[index].Name;

    /// <summary>A bone's place in the object's own space.</summary>
    internal Matrix3x2 BonePlace(int index)
    {
        if (stale && RestsNow(index))
            return pose!.Data.RestPlaces[index] * Matrix3x2.CreateScale(Size);
        Resolve();
        return index < pose!.Places.Length ? pose.Places[index] * Matrix3x2.CreateScale(Size) : Matrix3x2.Identity;
    }

    /// <summary>
    /// Whether no clip moves the bone or what it hangs on. Bars above heads ask for one in every frame, and the whole
    /// posture need not be worked out for that.
    /// </summary>
    bool RestsNow(int index)
    {
        // Without a clip the figure stays as the last one left it.
        if (pose is null || index >= pose.Data.Bones.Count || pose.Data.Bones[index].Target >= 0 || tracks.TrueForAll(playback => playback is null))
            return false;
        for (int bone = index; bone >= 0; bone = pose.Data.Bones[bone].Parent)
        {
            foreach (Playback? playback in tracks)
                if (playback is not null && playback.Clip.Moves(bone))
                    return false;
            int at = bone * FigurePose.Channels;
            if (blendLeft > 0 && !before.AsSpan(at, FigurePose.Channels).SequenceEqual(pose.Data.Rest.AsSpan(at, FigurePose.Channels)))
                return false;
        }
        return true;
    }

    /// <summary>From the art's units to the object's, mirrored for those that face left.</summary>
    Vector2 Size => new(pose!.Data.FacesLeft ? -pose.Data.Scale : pose.Data.Scale, pose.Data.Scale);

    Clip? Find(string name)
    {
        try
        {
            return pose?.Data.FindClip(name);
        }
        catch (FigureFault e)
        {
            World.Log.Error($"The figure {pose?.Data.Name} cannot play {name}: {e.Message}");
            return null;
        }
    }

    /// <summary>Remembers the posture, so that the next clip begins from it and not with a jerk.</summary>
    void SlideInto(Clip next)
    {
        if (hasMoved && next.Blend > 0)
        {
            Resolve();
            if (before.Length != pose!.Values.Length)
                before = new float[pose.Values.Length];
            pose.Values.CopyTo(before, 0);
            blendTime = blendLeft = next.Blend;
        }
        else
            blendLeft = 0;
        hasMoved = true;
        stale = true;
    }

    void Resolve()
    {
        if (!stale || pose is null)
            return;
        stale = false;
        bool moves = false;
        foreach (Playback? playback in tracks)
        {
            if (playback is null)
                continue;
            if (!moves)
                pose.Reset();
            moves = true;
            playback.Clip.Pose(pose, playback.Place);
        }
        if (moves && blendLeft > 0)
        {
            float part = 1 - blendLeft / blendTime;
            pose.BlendFrom(before, part * part * (3 - 2 * part));
        }
        pose.Solve();
    }

    /// <summary>The picture that a slot shows now, and where, in the art's units.</summary>
    Sprite? Shown(int slot, out Matrix3x2 place)
    {
        place = default;
        Part? part = dress[slot];
        if (part is null)
            return null;
        if (pose!.Variants[slot] is { } variant)
        {
            if (variant == "none")
                return null;
            part = part.Variants.GetValueOrDefault(variant, part);
        }
        place = part.Place * pose.Places[pose.Data.Slots[slot].Bone];
        return part.Find(World);
    }

    static Area Around(Sprite sprite) => new(-sprite.Origin.X, sprite.Origin.Y - sprite.Height, sprite.Width, sprite.Height);

    protected override void Paint(Painter painter)
    {
        Resolve();
        float cover = 0;
        foreach (int slot in pose!.Order)
            if (dress[slot] is not null)
                cover = Math.Max(cover, pose.Tints[pose.Data.Slots[slot].Bone].A);
        float seen = cover * Tint.A * Alpha;
        if (seen <= 0)
            return;
        // A figure that fades is one picture: what lies behind a part does not shine through it.
        bool fades = seen < 0.999f;
        if (fades)
            painter.BeginFade();
        Matrix4x4 toWorld = Matrix4x4.CreateScale(Size.X, Size.Y, 1) * Pose.ToWorld;
        foreach (int slot in pose.Order)
        {
            if (Shown(slot, out Matrix3x2 place) is not { } sprite)
                continue;
            Colour tint = pose.Tints[pose.Data.Slots[slot].Bone] * Tint;
            painter.Sprite(sprite, new Matrix4x4(place) * toWorld, Around(sprite), tint with { A = tint.A / (cover * Tint.A) }, Look);
        }
        if (fades)
            painter.EndFade(seen);
    }
}
