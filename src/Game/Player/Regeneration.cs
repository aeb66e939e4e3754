namespace Cairnwake.Game;

/// <summary>Goods that come back one by one with time, until there are enough: stamina and keys.</summary>
public static class Regeneration
{
    /// <summary>How many there are by now, and since when the next one is on its way. The last one leaves that as it is, for no other follows.</summary>
    public static (int Count, DateTime Since) After(int count, int max, DateTime since, int minutes, DateTime now)
    {
        if (count >= max)
            return (count, since);
        if (now < since)
            return (count, now); // a clock was wrong, and nobody shall wait for its time
        int due = (int)Math.Min(max - count, (now - since).Ticks / TimeSpan.FromMinutes(minutes).Ticks);
        return (count + due, since.AddMinutes((double)minutes * (count + due < max ? due : due - 1)));
    }
}
