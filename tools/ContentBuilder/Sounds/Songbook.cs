/*
 * Turns tune files into tunes whose parts hold timed notes, which Band then plays. Songbook.Read
 * gives the lines set in below a name to a Score, one for each tune. The Score keeps a part's rows
 * as places in a draft, and FinishPart makes sounds of them when the next part or the order
 * begins, for only then are all its chords there. So voices have to stand before the rows that use
 * them, parts before the order, and beats before the end of the first part, since Add multiplies
 * by them.
 */
namespace Cairnwake.ContentBuilder;

/// <summary>Reads tunes. Their voices use the recipes of a cookbook.</summary>
sealed class Songbook(Cookbook recipes)
{
    /// <summary>
    /// Half tones above the root, lowest first; a voice's strum plays them in this order, and the
    /// numbers in a row count through them.
    /// </summary>
    static readonly Dictionary<string, int[]> Chords = new(StringComparer.Ordinal)
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["5"] = [0, 7], ["dim"] = [0, 3, 6], ["add9"] = [0, 4, 7, 14], ["madd9"] = [0, 3, 7, 14],
    };

    /// <summary>
    /// Kept from one file to the next, so a tune can be named by files read after its own.
    /// </summary>
    readonly Dictionary<string, Tune> tunes = new(StringComparer.Ordinal);

    /// <summary>The tunes of a file with the names it gives them: <c>bgm_boss = storm</c> is a tune that stands elsewhere.</summary>
    public List<(string Name, Tune Tune)> Read(string file)
    {
        List<(string, Tune)> read = [];
        List<(Words Words, bool SetIn)> lines = [.. Words.Of(file)];
        for (int i = 0; i < lines.Count; i++)
        {
            Words words = lines[i].Words;
            if (lines[i].SetIn)
                throw words.Wrong("a line without a tune above it");
            string name = words.Word("a name");
            if (words.Skip("="))
            {
                string other = words.Word("a tune");
                // Both names give one Tune object. The new name isn't entered in the table, so a
                // later line can't refer to it.
                read.Add((name, tunes.GetValueOrDefault(other) ?? throw words.Wrong($"there is no tune {other}")));
                continue;
            }
            Tune tune = new(name);
            if (!tunes.TryAdd(name, tune))
                throw words.Wrong($"there is a second {name}");
            Score score = new(tune, recipes);
            while (i + 1 < lines.Count && lines[i + 1].SetIn)
                score.Read(lines[++i].Words);
            if (tune.Order.Count == 0)
                throw words.Wrong($"{name} has no order in which its parts are played");
            read.Add((name, tune));
        }
        return read;
    }

    /// <summary>The reading of one tune.</summary>
    sealed class Score(Tune tune, Cookbook recipes)
    {
        /// <summary>What stands somewhere in a line: where it begins, in bars, and how much of a bar it has.</summary>
        readonly record struct Place(float Bar, float Share, string Text, Words Words);

        sealed class Line
        {
            public readonly List<Place> Places = [];
            public int Bars;
        }

        /// <summary>The rows of a part as they stand; its notes are known when its chords are.</summary>
        sealed record Draft(string Name, Dictionary<string, Line> Lines);

        /// <summary>
        /// Drafts stay after their part is finished, because a later part may take over their rows.
        /// </summary>
        readonly Dictionary<string, Draft> drafts = [];
        /// <summary>
        /// Names the rows that the open part has begun itself, to tell them from those taken over.
        /// </summary>
        readonly HashSet<string> own = [];
        Draft? part;

        public void Read(Words words)
        {
            string first = words.Word("");
            switch (first)
            {
                case "tempo": tune.Tempo = words.Number(first, 20, 300); break;
                case "beats": tune.Beats = (int)words.Number(first, 1, 12); break;
                case "room": tune.Room = (words.Number(first, 0, 1), words.Number(first, 0.1f, 8)); break;
                case "level": tune.Level = words.Number(first, -30, 12); break;
                case "once": tune.Once = true; break;
                case "voice": ReadVoice(words); break;
                case "part": ReadPart(words); break;
                case "order":
                    // No part follows the last one, so the order has to finish it before it looks
                    // for names.
                    FinishPart(words);
                    while (!words.AreOver)
                        tune.Order.Add(tune.Parts.GetValueOrDefault(words.Word("")) ?? throw words.Wrong("it names a part that is not there"));
                    break;
                default: ReadLine(first, words); break;
            }
            if (!words.AreOver)
                throw words.Wrong($"{words.Peek} means nothing here");
        }

        void ReadVoice(Words words)
        {
            string name = words.Word("a name");
            if (!words.Skip("="))
                throw words.Wrong("a voice is written as name = recipe");
            string recipe = words.Word("a recipe");
            // Without further words a voice plays in octave 4, at loudness 1, in the middle and
            // without strum.
            Tune.Voice voice = new(recipes.Find(recipe) ?? throw words.Wrong($"there is no recipe {recipe}"), 4, 1, 0, 0);
            while (!words.AreOver)
                voice = words.Word("") switch
                {
                    "octave" => voice with { Octave = (int)words.Number("octave", 0, 8) },
                    "loud" => voice with { Loud = words.Number("loud", 0, 4) },
                    "side" => voice with { Side = words.Number("side", -1, 1) },
                    "strum" => voice with { Strum = words.Number("strum", 0, 0.2f) },
                    string other => throw words.Wrong($"{other} means nothing for a voice"),
                };
            tune.Voices[name] = voice;
        }

        /// <summary>A part may take over the rows of another; those that it has itself replace them.</summary>
        void ReadPart(Words words)
        {
            FinishPart(words);
            string name = words.Word("the part's name");
            part = drafts[name] = new Draft(name, []);
            own.Clear();
            if (!words.Skip("="))
                return;
            // The lines are shared with the other part, not copied; ReadLine puts a new one in
            // place before it writes.
            foreach ((string voice, Line line) in (drafts.GetValueOrDefault(words.Word("a part")) ?? throw words.Wrong("there is no such part")).Lines)
                part.Lines[voice] = line;
        }

        void ReadLine(string name, Words words)
        {
            if (part is null)
                throw words.Wrong($"{name} means nothing outside of a part");
            if (name != "chords" && !tune.Voices.ContainsKey(name))
                throw words.Wrong($"there is no voice {name}");
            // The first row of a name in this part starts a new line, and later ones go on with
            // it. Without that, bars would be added to the part the line was taken from.
            if (own.Add(name))
                part.Lines[name] = new Line();
            ReadBars(part.Lines[name], words);
        }

        /// <summary>Adds the bars of a row; further rows of a voice go on where the last ended.</summary>
        static void ReadBars(Line line, Words words)
        {
            if (!words.Skip("|"))
                throw words.Wrong("bars begin and end with |");
            do
            {
                List<string> bar = [];
                while (!words.Skip("|"))
                    bar.Add(words.Word("the | at the end"));
                // Refusing these gives a line at least one place and one bar; FinishPart relies on
                // both when it looks at the first chord and steps through rounds of line.Bars.
                if (bar.Count == 0 || bar.Any(text => text.Split(',').Contains("")))
                    throw words.Wrong("there is an empty place");
                for (int i = 0; i < bar.Count; i++)
                {
                    string[] texts = bar[i].Split(',');
                    // In | 1 2,3 | the 1 has the first half of the bar, 2 a quarter from 0.5 and 3
                    // a quarter from 0.75.
                    float share = 1f / bar.Count / texts.Length;
                    for (int j = 0; j < texts.Length; j++)
                        line.Places.Add(new Place(line.Bars + (float)i / bar.Count + j * share, share, texts[j], words));
                }
                line.Bars++;
            }
            while (!words.AreOver);
        }

        void FinishPart(Words words)
        {
            if (part is null)
                return;
            // A chord at the very start means that Add finds one for any place of the part.
            if (!part.Lines.TryGetValue("chords", out Line? chords) || chords.Places[0].Text == "-")
                throw words.Wrong($"the part {part.Name} above does not begin with a chord");
            Tune.Part made = tune.Parts[part.Name] = new Tune.Part { Bars = chords.Bars };
            List<(float Bar, int Root, int[] Steps)> harmony = [.. chords.Places.Where(place => place.Text != "-").Select(Chord)];
            foreach ((string name, Line line) in part.Lines.Where(row => row.Key != "chords"))
            {
                // With 4 bars in the part and 3 in the line, the second round starts at bar 3 and
                // only its first bar is used.
                List<Tune.Sound> sounds = made.Lines[tune.Voices[name]] = [];
                // A voice that has fewer bars than its part starts over.
                for (int round = 0; round < made.Bars; round += line.Bars)
                    foreach (Place place in line.Places)
                        if (place.Bar + round < made.Bars)
                            Add(sounds, tune.Voices[name], place with { Bar = place.Bar + round }, harmony);
            }
            // Rows that come now are refused until another part begins, and a second call does
            // nothing.
            part = null;
        }

        static (float Bar, int Root, int[] Steps) Chord(Place place)
        {
            // Bbm7 splits into Bb and m7. The remainder further down drops the octave, which the
            // voice brings itself.
            int letter = place.Text.Length > 1 && place.Text[1] is '#' or 'b' ? 2 : 1;
            if (Words.Note(place.Text[..letter].ToLowerInvariant() + "0") is { } root && Chords.TryGetValue(place.Text[letter..], out int[]? steps))
                return (place.Bar, root % 12, steps);
            throw place.Words.Wrong($"{place.Text} is no chord");
        }

        void Add(List<Tune.Sound> sounds, Tune.Voice voice, Place place, List<(float Bar, int Root, int[] Steps)> harmony)
        {
            float beat = place.Bar * tune.Beats, length = place.Share * tune.Beats;
            if (place.Text == ".")
                return;
            if (place.Text == "-")
            {
                // It lengthens the sound before only where that one ends here: in | 1 - . - | the
                // 1 lasts two of four beats, and the last - follows a rest and does nothing.
                if (sounds.Count > 0 && Math.Abs(sounds[^1].Beat + sounds[^1].Length - beat) < 0.01f)
                    sounds[^1] = sounds[^1] with { Length = sounds[^1].Length + length };
                return;
            }
            (_, int root, int[] steps) = harmony.Last(chord => chord.Bar <= place.Bar + 0.001f);
            // With root 0, steps 0, 4, 7 and octave 4, the number 1 gives 60 and 3 gives 67; 4 has
            // run out of steps and gives 72, an octave above the root. With a fourth step of 10 it
            // gives 70 instead. Names of notes ignore chord and octave.
            int[] notes;
            if (place.Text is "x" or "X")
                notes = [69];
            else if (place.Text == "*")
                notes = [.. steps.Select(step => 12 * (voice.Octave + 1) + root + step)];
            else if (int.TryParse(place.Text, out int number) && number is > 0 and < 16)
                notes = [12 * (voice.Octave + 1 + (number - 1) / steps.Length) + root + steps[(number - 1) % steps.Length]];
            else
                notes = [Words.Note(place.Text) ?? throw place.Words.Wrong($"{place.Text} is no note")];
            sounds.Add(new Tune.Sound(beat, length, notes, place.Text == "X"));
        }
    }
}
