namespace Cairnwake.ContentBuilder;

/// <summary>
/// A sound as a sum of layers. In the file its name stands at the beginning of a line and the layers are set in below:
/// <code>
/// drop                                  a name for other recipes to use
///     sine 500>1400 fall .08            a wave with its frequency, here rising
///     noise high 4000 fall .02 loud .2  a fifth as loud
/// se_select_tile = drop +3              another recipe, three half tones higher
/// se_item_buy = drop times 3 every .07 step 4
///     chime c6 at .2 fall .6
///     all room .2 1                     the sum of the layers
/// </code>
/// An <c>all</c> that is not set in is for the rest of its file, for sounds that are heard in one place.
/// Every layer is first brought to the same loudness, as the ear measures it, and so is the whole: <c>loud</c> is true
/// whatever filters do, and sounds of a kind match without being tuned. <c>level</c> moves one away from that, in decibels.
/// </summary>
sealed class Recipe(string name, Words words)
{
    public string Name => name;

    /// <summary>The line of its name, for what is wrong with the whole.</summary>
    public Words Words => words;

    public List<Layer> Layers { get; } = [];

    /// <summary>What is done to the sum of the layers.</summary>
    public Layer? All { get; set; }

    /// <summary>Decibels above or below the common loudness; a derived recipe starts with its base's.</summary>
    public float? Level { get; set; }
}

/// <summary>One line of a recipe: a wave or another recipe, and what is done to it, in the order of these fields.</summary>
sealed class Layer
{
    public Wave? Wave;
    public string Base = "";
    public Recipe? Recipe;
    public Words Words = null!;

    /// <summary>A wave's frequency; an instrument plays it higher or lower.</summary>
    public Slide Pitch = new(440);

    /// <summary>Half tones by which another recipe is moved, with its filters.</summary>
    public float Shift;

    /// <summary>Stretches all times of another recipe.</summary>
    public float Slow = 1;

    /// <summary>Vibrato: times a second, and half tones up and down.</summary>
    public (float Rate, float Depth) Wobble;

    /// <summary>The same for the loudness, from 0 to 1.</summary>
    public (float Rate, float Depth) Flutter;

    public float Drive;
    public Slide? Low, High, Band;
    public float Sharp = 0.7f;

    /// <summary>
    /// Seconds in which it swells, stays and fades; another recipe has its own end unless a fall is given. An instrument
    /// stays as long as its note is <see cref="Held"/>.
    /// </summary>
    public float Rise = 0.002f, Hold, Fall;
    public bool Held, Shaped, Backwards;

    /// <summary>Seconds between repetitions and how loud each is after the one before.</summary>
    public (float Gap, float Loud) Echo;

    /// <summary>The share of the room that it sounds in, and the seconds in which that fades.</summary>
    public (float Share, float Seconds) Room;

    public float Loud = 1, Start;

    /// <summary>Played several times, each one so many half tones higher and so much softer, not quite evenly.</summary>
    public int Times = 1;
    public float Every = 0.1f, Step, Fade = 1, Loose;

    /// <summary>Another number gives other noise and other unevenness.</summary>
    public int Seed;
}
