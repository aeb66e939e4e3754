namespace Cairnwake.Engine;

/// <summary>What a key line or a pose says about one channel; a pose's name alone stands for all that the pose says.</summary>
sealed record Setting(float Time, string Name, BoneChannel Channel, float Value, bool Exact, KeyEase Ease, string Text = "");

/// <summary>A clip as it was written.</summary>
sealed class ClipText(string name, FigureData writtenFor, int line)
{
    public string Name { get; } = name;

    /// <summary>Its line in that figure's text; 0 for those that inherit it.</summary>
    public int LineIn(FigureData data) => data == writtenFor ? line : 0;

    public float Length { get; set; }
    public float Blend { get; set; } = 0.12f;
    public bool Loops { get; set; }
    public string? From { get; set; }
    public List<Setting> Keys { get; } = [];
    public List<Cue> Cues { get; } = [];

    /// <summary>What another clip says. A bone's channel that this one names too is all its own.</summary>
    public List<Setting> Inherited { get; private set; } = [];
    public List<Cue> InheritedCues { get; private set; } = [];

    /// <summary>The time of the line that is being read.</summary>
    public float Now { get; set; }

    public IEnumerable<Setting> AllKeys =>
        Inherited.Where(old => !Keys.Exists(own => own.Name == old.Name && own.Channel == old.Channel)).Concat(Keys).OrderBy(key => key.Time);

    public IEnumerable<Cue> AllCues => (Cues.Count > 0 ? Cues : InheritedCues).OrderBy(cue => cue.Time);

    public void TakeFrom(ClipText other, float? length)
    {
        float stretch = length is { } own && other.Length > 0 ? own / other.Length : 1;
        Inherited = [.. other.AllKeys.Select(key => key with { Time = key.Time * stretch })];
        InheritedCues = [.. other.AllCues.Select(cue => cue with { Time = cue.Time * stretch })];
        (Length, Blend, Loops, From) = (other.Length * stretch, other.Blend, other.Loops, other.From);
    }
}

/// <summary>Makes clips out of what was written, for the bones and poses of one figure.</summary>
sealed class ClipMaker(FigureData data)
{
    /// <summary>Stands where a pose's name would, and lets everything stay as it is until then.</summary>
    const string Keep = "keep";

    public Clip Make(ClipText text)
    {
        Clip clip = new() { Name = text.Name, Length = text.Length < 0.001f ? 0 : text.Length, Blend = text.Blend, Cues = [.. text.AllCues] };
        try
        {
            Fill(clip, text);
        }
        catch (InvalidDataException e)
        {
            throw new FigureFault(text.LineIn(data), $"in the clip {text.Name} {e.Message}");
        }
        return clip;
    }

    void Fill(Clip clip, ClipText text)
    {
        float[] stance = Stance(text.From);
        SortedDictionary<int, List<CurveKey>> keys = [];
        foreach (Setting setting in text.From is { } start ? Pose(start) : [])
            keys[Target(setting)] = [];
        List<Setting> all = [.. text.AllKeys];
        foreach (Setting setting in all)
            foreach (Setting one in setting.Channel != BoneChannel.Pose ? [setting] : setting.Name == Keep ? [] : Pose(setting.Name))
                if (one.Channel < BoneChannel.Part)
                    keys[Target(one)] = [];
        float[] from = stance;
        float since = 0;
        foreach (Setting setting in all)
        {
            if (setting.Time > since)
                (from, since) = (stance, setting.Time);
            if (setting.Channel == BoneChannel.Pose && setting.Name == Keep)
                foreach ((int target, List<CurveKey> line) in keys)
                    Set(line, new CurveKey(setting.Time, line.Count > 0 ? line[^1].Value : stance[target], setting.Ease));
            else if (setting.Channel == BoneChannel.Pose)
                from = Strike(setting, keys);
            else if (setting.Channel < BoneChannel.Part)
                Set(keys[Target(setting)], new CurveKey(setting.Time, Value(setting, from[Target(setting)]), setting.Ease));
        }

        foreach ((int target, List<CurveKey> line) in keys)
        {
            if (line.Count == 0 || line[0].Time > 0)
                line.Insert(0, new CurveKey(0, stance[target], KeyEase.Flow));
            if (text.Loops && line[^1].Time < text.Length)
                line.Add(new CurveKey(text.Length, line[0].Value, line[0].Ease));
            clip.Curves.Add(new ClipCurve(target, line, text.Loops));
        }
        FillSlots(clip, all);
        Swing.Add(data, clip, text.Loops);
    }

    /// <summary>
    /// Brings every bone that the clip moves to a pose, those that the pose leaves out to their rest. What follows at
    /// the same moment is seen from there.
    /// </summary>
    float[] Strike(Setting setting, SortedDictionary<int, List<CurveKey>> keys)
    {
        float[] stance = Stance(setting.Name);
        foreach ((int target, List<CurveKey> line) in keys)
            Set(line, new CurveKey(setting.Time, stance[target], setting.Ease));
        return stance;
    }

    float[] Stance(string? pose)
    {
        float[] stance = [.. data.Rest];
        foreach (Setting setting in pose is null ? [] : Pose(pose))
            stance[Target(setting)] = Value(setting, data.Rest[Target(setting)]);
        return stance;
    }

    void FillSlots(Clip clip, List<Setting> all)
    {
        List<int> order = [.. data.Order];
        foreach (Setting setting in all)
            if (setting.Channel == BoneChannel.Part)
                clip.Switches.Add((setting.Time, Slot(setting.Name), setting.Text is "" or "-" ? null : setting.Text));
            else if (setting.Channel == BoneChannel.Order)
            {
                int slot = Slot(setting.Name);
                order.Remove(slot);
                order.Insert(order.IndexOf(Slot(setting.Text)) + 1, slot);
                clip.Orders.Add((setting.Time, [.. order]));
            }
    }

    /// <summary>A later word about the same moment counts, so that a line can say a pose and then what differs.</summary>
    static void Set(List<CurveKey> line, CurveKey key)
    {
        if (line.Count > 0 && line[^1].Time >= key.Time)
            line[^1] = key;
        else
            line.Add(key);
    }

    static float Value(Setting setting, float from) => setting.Exact ? setting.Value
        : setting.Channel is >= BoneChannel.ScaleX and not BoneChannel.Lean ? from * setting.Value
        : from + setting.Value;

    Setting[] Pose(string name) => data.Poses.GetValueOrDefault(name) ?? throw new InvalidDataException($"nothing is called {name}");

    int Target(Setting setting) => data.FindBone(setting.Name) is >= 0 and int bone
        ? bone * FigurePose.Channels + (int)setting.Channel
        : throw new InvalidDataException($"there is no bone {setting.Name}");

    int Slot(string name) => data.FindSlot(name) is >= 0 and int slot ? slot : throw new InvalidDataException($"there is no slot {name}");
}
