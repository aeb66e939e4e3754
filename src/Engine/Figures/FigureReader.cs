/*
 * Turns the text of a figure into the bones, slots, skins, poses and clip texts of the FigureData
 * it is given. Read takes the text line by line: Split cuts a line into words, Statement handles
 * one that begins at the left, and KeyLine or Settings handle an indented one for the clip or pose
 * opened last. The parsing methods eat the shared words through Next and Number, so the order of
 * their calls is the grammar. Skin, clip and pose carry over from line to line, which makes the
 * order of lines matter. Link runs last, when the bones are complete.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Cairnwake.Engine;

/// <summary>
/// Reads the text of a figure. A line that begins at the left says what it is about; indented lines belong to it.
/// <c>content/figures/README.md</c> tells all words.
/// </summary>
sealed class FigureReader(FigureData data, Func<string, FigureData?> find)
{
    /// <summary>
    /// Settings looks here before it takes a word for a name, so a bone called soft could not be
    /// named by that word alone. Flow has no word: it is what a line starts with.
    /// </summary>
    static readonly Dictionary<string, KeyEase> Eases =
        new(StringComparer.Ordinal) { ["soft"] = KeyEase.Soft, ["even"] = KeyEase.Even, ["in"] = KeyEase.In, ["out"] = KeyEase.Out, ["over"] = KeyEase.Over, ["hold"] = KeyEase.Hold };

    /// <summary>
    /// What may stand right behind a name without a blank. Digits are not among them, so arm30 is
    /// one name, while arm=30 is split.
    /// </summary>
    static readonly char[] Signs = ['@', '*', '/', '#', '%', ':', '^', '='];

    readonly List<string> words = [];
    /// <summary>
    /// Counted from 1, since Read raises it before it looks at the line; blank lines count too.
    /// </summary>
    int number;
    int place;
    /// <summary>
    /// The skin that Put writes to, until a skin line names another.
    /// </summary>
    string skin = Figure.DefaultSkin;
    string? prefix;
    /// <summary>
    /// Never open together with a pose: Statement closes both before it opens either.
    /// </summary>
    ClipText? clip;
    List<Setting>? pose;
    string poseName = "";

    bool HasNext => place < words.Count;

    public void Read(string text)
    {
        // The default skin must exist before any line, because Put looks it up by name and
        // Figure.Wear lays other skins over it.
        data.Skins[skin] = [];
        foreach (string line in text.Split('\n'))
        {
            number++;
            Split(line);
            if (words.Count == 0)
                continue;
            try
            {
                if (!char.IsWhiteSpace(line[0]))
                    Statement(Next());
                else if (clip is not null)
                    KeyLine(clip);
                else if (pose is not null)
                    Settings(pose, null);
                else
                    throw new InvalidDataException("an indented line belongs to nothing");
            }
            catch (InvalidDataException e)
            {
                // The line number is added here, so the parsing methods throw without it. The
                // first mistake ends the reading and leaves data half filled.
                throw new FigureFault(number, e.Message);
            }
        }
        // A pose is otherwise closed by the next statement, and the last one in the text has none
        // after it.
        EndPose();
        Link();
    }

    /// <summary>
    /// Closes what the line before had open, so an indented line after a bone or slot belongs to
    /// nothing and is refused. The cases take only the words they know; whatever is left over is a
    /// mistake, as the 3 in "scale 2 3".
    /// </summary>
    void Statement(string about)
    {
        EndPose();
        clip = null;
        switch (about)
        {
            case "like": Like(Next()); break;
            case "scale": data.Scale = Number(); break;
            case "faces": data.FacesLeft = Next() == "left"; break;
            case "bone": Bone(); break;
            case "swing": ReadSwing(); break;
            case "slot": Slot(); break;
            // Dresses only the slots known so far, so the slot lines must come first; a part line
            // after it can replace single pictures.
            case "pictures": prefix = Next(); Dress(); break;
            case "part": ReadPart(); break;
            // TryAdd keeps the parts of a skin that is already there, so a figure can add to one
            // it took over.
            case "skin": skin = Next(); data.Skins.TryAdd(skin, []); break;
            case "pose":
                poseName = Next();
                pose = [];
                Settings(pose, null);
                break;
            case "from": data.Stance = Next(); break;
            case "clip": ReadClip(); break;
            default: throw new InvalidDataException($"nothing is called {about}");
        }
        if (HasNext)
            throw new InvalidDataException($"{Next()} is not understood here");
    }

    void EndPose()
    {
        if (pose is null)
            return;
        data.Poses[poseName] = [.. pose];
        // Tells FindClip to make the clips from this figure's own data instead of taking those of
        // the figure it is like.
        data.MovesItsOwnWay = true;
        pose = null;
    }

    void Like(string name)
    {
        // Parents, slots and swings point at bones by index. Two bones already in the list would
        // move every copied bone up by two and leave those indexes wrong.
        if (data.Bones.Count > 0)
            throw new InvalidDataException("what a figure is like comes first");
        // Ready reads the other figure first, so its lists are full before they are copied.
        FigureData other = find(name)?.Ready() ?? throw new InvalidDataException($"the bundle has no figure {name}");
        data.Scale = other.Scale;
        data.FacesLeft = other.FacesLeft;
        data.Stance = other.Stance;
        data.Bones.AddRange(other.Bones);
        data.Slots.AddRange(other.Slots);
        data.Order.AddRange(other.Order);
        data.Swings.AddRange(other.Swings);
        foreach ((string key, Setting[] value) in other.Poses)
            data.Poses[key] = value;
        foreach ((string key, ClipText value) in other.ClipTexts)
            data.ClipTexts[key] = value;
        // The array is copied because Put writes into it; a shared one would change the other
        // figure's skin as well.
        foreach ((string key, Part?[] value) in other.Skins)
            data.Skins[key] = [.. value];
    }

    /// <summary>
    /// The parent must be known already, or be "-" for none. A name that exists is replaced at its
    /// old index, so the bones, slots and swings that point there stay right.
    /// </summary>
    void Bone()
    {
        string name = Next();
        string parent = Next();
        int above = parent == "-" ? -1 : BoneIndex(parent);
        float[] rest = new float[FigurePose.Channels];
        rest[(int)BoneChannel.X] = Number();
        rest[(int)BoneChannel.Y] = Number();
        // Turn is passed over and stays 0; scales, colours and alpha rest at 1, and only the lean
        // at 0.
        for (BoneChannel channel = BoneChannel.ScaleX; channel < (BoneChannel)FigurePose.Channels; channel++)
            rest[(int)channel] = channel == BoneChannel.Lean ? 0 : 1;
        string? reaches = null;
        while (HasNext)
            switch (Next())
            {
                case "turn": rest[(int)BoneChannel.Turn] = Number(); break;
                case "reaches": reaches = Next(); break;
                case string other: throw new InvalidDataException($"a bone has no {other}");
            }
        BoneData bone = new(name, above, rest, reaches);
        int there = data.FindBone(name);
        if (there < 0)
            data.Bones.Add(bone);
        else
            data.Bones[there] = bone;
        // Only a replaced bone can close a ring: with chest on hips, "bone hips chest" climbs from
        // chest to hips and is refused. A ring would let Depth in Link call itself without end.
        for (int i = above; i >= 0; i = data.Bones[i].Parent)
            if (i == there)
                throw new InvalidDataException($"{parent} stands on {name}");
        data.MovesItsOwnWay = true;
    }

    void ReadSwing()
    {
        int bone = BoneIndex(Next());
        Swing swing = new(bone, Number());
        while (HasNext)
            switch (Next())
            {
                case "speed": swing = swing with { Speed = Number() }; break;
                case "damp": swing = swing with { Damp = Number() }; break;
                case "hang": swing = swing with { Hang = Number() }; break;
                case "lean": swing = swing with { Leans = true }; break;
                case "up": swing = swing with { Stands = true }; break;
                case string other: throw new InvalidDataException($"a swing has no {other}");
            }
        // A bone has one swing at most. The new one replaces the old whole and takes over none of
        // its numbers.
        data.Swings.RemoveAll(other => other.Bone == bone);
        data.Swings.Add(swing);
        data.MovesItsOwnWay = true;
    }

    void Slot()
    {
        string name = Next();
        int bone = BoneIndex(Next());
        // The picture may be left out, so "over" and "under" are read as the order and cannot be
        // picture names.
        string? picture = HasNext && words[place] is not ("over" or "under") ? Next() : null;
        int there = data.FindSlot(name);
        SlotData slot = new(name, bone, picture);
        if (there < 0)
        {
            there = data.Slots.Count;
            data.Slots.Add(slot);
            data.Order.Add(there);
            data.MovesItsOwnWay = true;
        }
        else
            data.Slots[there] = slot;
        if (!HasNext)
            return;
        bool over = Next() == "over";
        int other = SlotIndex(Next());
        data.Order.Remove(there);
        // The place is looked up after the slot is taken out, when the others have moved up. With
        // the order 0, 1, 2, putting 2 over 0 gives 0, 2, 1, and under 0 gives 2, 0, 1.
        data.Order.Insert(data.Order.IndexOf(other) + (over ? 1 : 0), there);
        data.MovesItsOwnWay = true;
    }

    /// <summary>
    /// With the prefix guard, a slot whose picture is head gets guard-head. Slots without a picture
    /// keep what they have in this skin.
    /// </summary>
    void Dress()
    {
        for (int i = 0; i < data.Slots.Count; i++)
            if (data.Slots[i].Picture is { } picture)
                Put(i, new Part($"{prefix}-{picture}", Matrix3x2.Identity));
    }

    void ReadPart()
    {
        int slot = SlotIndex(Next());
        string picture = Next();
        float x = 0, y = 0, turn = 0, scale = 1;
        List<(string Name, string Picture)> variants = [];
        while (HasNext)
            switch (Next())
            {
                case "at": x = Number(); y = Number(); break;
                case "turn": turn = Number(); break;
                case "scale": scale = Number(); break;
                // "angry=face2" becomes the variant angry with the picture face2; a word that
                // begins with = has no name and falls through to the error.
                case string other when other.IndexOf('=') is > 0 and int equals: variants.Add((other[..equals], other[(equals + 1)..])); break;
                case string other: throw new InvalidDataException($"a part has no {other}");
            }
        // Scale comes first, then turn, then shift, so the shift is not scaled. With scale 2, turn
        // 90 and at 5 0, the point (1, 0) goes to (2, 0), (0, 2) and then (5, 2).
        Matrix3x2 where = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(turn * MathF.PI / 180) * Matrix3x2.CreateTranslation(x, y);
        // An empty picture draws nothing by itself, yet the part still holds variants that a clip
        // can show.
        Part part = new(picture == "none" ? "" : picture, where);
        foreach ((string name, string other) in variants)
            part.Variants[name] = new Part(other, where);
        Put(slot, part);
    }

    void Put(int slot, Part part)
    {
        Part?[] parts = data.Skins[skin];
        // Slots can be added after a skin was begun, so its array may be too short. Resize makes a
        // new array, which is why it is stored again below.
        if (slot >= parts.Length)
            Array.Resize(ref parts, data.Slots.Count);
        parts[slot] = part;
        data.Skins[skin] = parts;
    }

    void ReadClip()
    {
        // Takes the stance as it is on this line; a "from" statement further down does not reach
        // back to this clip.
        clip = new ClipText(Next(), data, number) { From = data.Stance };
        float? length = HasNext && !char.IsLetter(words[place][0]) ? Number() : null;
        while (HasNext)
            switch (Next())
            {
                case "loop": clip.Loops = true; break;
                case "once": clip.Loops = false; break;
                case "from": clip.From = Next(); break;
                case "blend": clip.Blend = Number(); break;
                case "like":
                    string other = Next();
                    // The clip itself is stored only at the end, so "clip walk like walk" finds
                    // the earlier walk and builds on it.
                    clip.TakeFrom(data.ClipTexts.GetValueOrDefault(other) ?? throw new InvalidDataException($"there is no clip {other} before this one"), length);
                    break;
                case string word: throw new InvalidDataException($"a clip has no {word}");
            }
        clip.Length = length ?? clip.Length;
        data.ClipTexts[clip.Name] = clip;
        data.MovesItsOwnWay = true;
    }

    void KeyLine(ClipText clip)
    {
        string first = words[place];
        if (!char.IsLetter(first[0]))
        {
            bool after = first[0] == '+';
            // After a key at 0.5, "+0.2" means 0.7 and "0.2" means 0.2. A line that begins with a
            // name keeps the time of the line before.
            clip.Now = (after ? clip.Now : 0) + Number();
            // A key beyond the stated length makes the clip longer: length 1 with a key at 1.2
            // gives 1.2.
            clip.Length = Math.Max(clip.Length, clip.Now);
        }
        Settings(clip.Keys, clip);
    }

    /// <summary>What bones and slots do, up to the end of the line; a pose has no times, cues and ways to go.</summary>
    void Settings(List<Setting> into, ClipText? clip)
    {
        float time = clip?.Now ?? 0;
        KeyEase ease = KeyEase.Flow;
        string name = "";
        while (HasNext)
        {
            string word = Next();
            if (char.IsLetter(word[0]))
            {
                if (Eases.TryGetValue(word, out KeyEase way))
                {
                    // Holds for the settings that follow on this line, and leaves the name as it
                    // was.
                    ease = way;
                    continue;
                }
                // What it does may stand right behind its name.
                if (word.IndexOfAny(Signs) is > 0 and int sign)
                {
                    words.Insert(place, word[sign..]);
                    word = word[..sign];
                }
                name = word;
                // A name with no setting behind it stands for a whole pose. In "crouch arm 30"
                // crouch is a pose and arm a bone. An ease right behind a name has the same
                // effect, so it belongs before the name.
                if (!HasNext || char.IsLetter(words[place][0]) || words[place][0] == '!')
                    into.Add(new Setting(time, name, BoneChannel.Pose, 0, false, ease));
                continue;
            }
            if (word[0] == '!')
            {
                if (clip is null)
                    throw new InvalidDataException("a pose gives no signs");
                clip.Cues.Add(ReadCue(time, word));
                continue;
            }
            if (name.Length == 0)
                throw new InvalidDataException($"nobody is named for {word}");
            bool exact = word[0] == '=';
            string rest = word[(exact ? 1 : 0)..];
            void Add(BoneChannel channel, float value) => into.Add(new Setting(time, name, channel, value, exact, ease));
            switch (rest[0])
            {
                case '@': Pair(rest, BoneChannel.X, BoneChannel.Y, Add); break;
                // One number scales both ways; with a comma the next case takes it.
                case '*' when !rest.Contains(','): Add(BoneChannel.ScaleX, Number(rest[1..])); Add(BoneChannel.ScaleY, Number(rest[1..])); break;
                case '*': Pair(rest, BoneChannel.ScaleX, BoneChannel.ScaleY, Add); break;
                case '/': Add(BoneChannel.Lean, Number(rest[1..])); break;
                case '%': Add(BoneChannel.Alpha, Number(rest[1..])); break;
                case '#':
                    if (!Colour.TryHex(rest.AsSpan(1), out Colour colour))
                        throw new InvalidDataException($"{rest} is no colour");
                    Add(BoneChannel.Red, colour.R);
                    Add(BoneChannel.Green, colour.G);
                    Add(BoneChannel.Blue, colour.B);
                    break;
                case ':': into.Add(new Setting(time, name, BoneChannel.Part, 0, false, ease, rest[1..])); break;
                case '^': into.Add(new Setting(time, name, BoneChannel.Order, 0, false, ease, rest[1..])); break;
                // What has no sign of its own must be a number and is a turn, as in "arm -15".
                default: Add(BoneChannel.Turn, Number(rest)); break;
            }
        }
    }

    /// <summary>Two numbers after a sign; one that is left out is not touched.</summary>
    static void Pair(string word, BoneChannel first, BoneChannel second, Action<BoneChannel, float> add)
    {
        string[] two = word[1..].Split(',');
        if (two.Length != 2)
            throw new InvalidDataException($"{word} needs two numbers");
        if (two[0].Length > 0)
            add(first, Number(two[0]));
        if (two[1].Length > 0)
            add(second, Number(two[1]));
    }

    /// <summary>!name, !name(text) or !name(text, number).</summary>
    static Cue ReadCue(float time, string word)
    {
        int open = word.IndexOf('(');
        if (open < 0)
            return new Cue(time, word[1..], "", 0);
        string inside = word[(open + 1)..].TrimEnd(')');
        int comma = inside.LastIndexOf(',');
        float number = 0;
        // The last comma counts only when a number follows. "!say(Well, go, 2)" gives the text
        // "Well, go" and 2; "!say(Well, go)" keeps its comma and gives 0.
        if (comma >= 0 && float.TryParse(inside.AsSpan(comma + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out number))
            inside = inside[..comma];
        return new Cue(time, word[1..open], inside.Trim(), number);
    }

    /// <summary>Finds the bones that others reach for, once all are there.</summary>
    void Link()
    {
        for (int i = 0; i < data.Bones.Count; i++)
            if (data.Bones[i].ReachesFor is { } target)
                data.Bones[i] = data.Bones[i] with { Target = BoneIndex(target), Reach = 0 };
        int Depth(int bone) => bone < 0 ? 0 : Depth(data.Bones[bone].Parent) + 1;
        // A replaced bone can hang on one with a higher index, so the list order will not do. If 1
        // hangs on 2 and 2 on 0, the depths 1, 3, 2 give the sequence 0, 2, 1.
        data.Sequence = [.. Enumerable.Range(0, data.Bones.Count).OrderBy(Depth)];
    }

    int BoneIndex(string name) => data.FindBone(name) is >= 0 and int found ? found : throw new InvalidDataException($"there is no bone {name}");
    int SlotIndex(string name) => data.FindSlot(name) is >= 0 and int found ? found : throw new InvalidDataException($"there is no slot {name}");

    string Next() => HasNext ? words[place++] : throw new InvalidDataException("the line ends too early");
    float Number() => Number(Next());

    /// <summary>
    /// Reads a point as the decimal sign whatever the system's language, and refuses NaN and
    /// infinity, which would spread through the places of the bones.
    /// </summary>
    static float Number(string word) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
        ? number
        : throw new InvalidDataException($"{word} is no number");

    /// <summary>Words between blanks; brackets hold together what is in them, and a lone # ends the line.</summary>
    void Split(string line)
    {
        words.Clear();
        place = 0;
        StringBuilder word = new();
        int depth = 0;
        // Goes one step past the end, where a line break stands in as the blank that closes the
        // last word.
        for (int i = 0; i <= line.Length; i++)
        {
            char sign = i < line.Length ? line[i] : '\n';
            if (depth == 0 && char.IsWhiteSpace(sign))
            {
                // Only a # with a blank or the line's end behind it starts a remark; "#ff0000"
                // goes on as a colour.
                if (word.Length == 1 && word[0] == '#')
                    return;
                if (word.Length > 0)
                    words.Add(word.ToString());
                word.Clear();
                continue;
            }
            // Within brackets blanks do not part words, so "!say(Good day, 2)" reaches ReadCue
            // whole.
            depth += sign == '(' ? 1 : sign == ')' ? -1 : 0;
            word.Append(sign);
        }
    }
}
