namespace Cairnwake.Game;

/// <summary>The two pieces of the way to where the player goes next: they come and go, as if somebody walked there.</summary>
static class WayOn
{
    public static Steps Walk(Picture first, Picture second)
    {
        const float Fading = 0.6f;
        Tween? one = null, two = null;
        first.Alpha = second.Alpha = 0;
        try
        {
            while (true)
            {
                one = first.FadeTo(1, Fading);
                yield return Wait.Game(0.3f);
                two = second.FadeTo(1, Fading);
                yield return Wait.Game(0.5f);
                one = first.FadeTo(0, Fading);
                yield return Wait.Game(0.3f);
                two = second.FadeTo(0, Fading);
                yield return Wait.Game(0.6f);
            }
        }
        finally
        {
            one?.Stop(); // or the pieces would go on fading when another way is shown on them
            two?.Stop();
        }
    }
}
