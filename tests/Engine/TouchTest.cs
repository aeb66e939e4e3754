using System.Globalization;

namespace Cairnwake.Tests;

/// <summary>A stage with a camera that takes touches, and a finger that does what a line of words says.</summary>
public abstract class TouchTest : WorldTest
{
    protected TouchTest() => Stage = new Layout("<Camera is='TouchCamera Panel' name='stage'/>").Make();

    protected SceneObject Stage { get; }

    Vector2 at;

    /// <summary>
    /// Steps with a frame after each: "down x,y", "move x,y", "up" and "cancel" with "+" before one that comes in the same
    /// frame as the next; "wait frames". Places are in units of the layout.
    /// </summary>
    protected void Finger(string steps, int id = 0)
    {
        foreach (string step in steps.Split(';', StringSplitOptions.TrimEntries))
        {
            string[] words = step.TrimStart('+').Split(' ');
            if (words[0] == "wait")
            {
                Frames(int.Parse(words[1]));
                continue;
            }
            if (words.Length > 1)
            {
                float[] place = [.. words[1].Split(',').Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
                at = new Vector2(place[0] + 640, place[1] + 360);
            }
            World.Touches.Feed(id, words[0] switch { "down" => TouchPhase.Began, "move" => TouchPhase.Moved, "up" => TouchPhase.Ended, _ => TouchPhase.Cancelled }, at);
            if (!step.StartsWith('+'))
                Frames();
        }
    }
}
