using System.Collections;
using System.Reflection;

namespace Cairnwake.LocalServices;

/// <summary>
/// The server goes by the clock of the player's machine, which may be wrong for a while. A clock that is set back brings
/// no day a second time; one that was far ahead leaves nothing behind that would have to be waited for.
/// </summary>
public sealed partial class Player
{
    static readonly TimeSpan FarAhead = TimeSpan.FromDays(7);

    /// <summary>The latest time at which the player was here.</summary>
    [Unsent]
    public DateTime latest;

    /// <summary>The days that have begun for the player, as far back as the clock may be set without starting over.</summary>
    [Unsent]
    public List<DateTime> days = [];

    internal void Follow(DateTime now)
    {
        TimeSpan ahead = latest - now;
        if (ahead > FarAhead)
        {
            MoveDates(this, ahead);
            days = [now.Date];
        }
        latest = now > latest ? now : latest;
        days.RemoveAll(day => day < latest.Date - FarAhead);
        WaitNoLongerThanToday(now);
    }

    /// <summary>Whether this day is still to begin, in whatever order they come. What lies before all others is over.</summary>
    internal bool IsNew(DateTime day) => !days.Contains(day) && (days.Count == 0 || day > days.Min());

    internal DateTime LastDay => days.DefaultIfEmpty().Max();

    /// <summary>In the record and all that are part of it.</summary>
    static void MoveDates(object record, TimeSpan by)
    {
        foreach (FieldInfo field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            switch (field.GetValue(record))
            {
                case DateTime date when date.Ticks > by.Ticks: field.SetValue(record, date - by); break;
                case IDictionary parts: MoveAll(parts.Values); break;
                case IList parts: MoveAll(parts); break;
                case { } part when IsRecord(part): MoveDates(part, by); break;
            }

        void MoveAll(IEnumerable parts)
        {
            foreach (object part in parts)
                if (IsRecord(part))
                    MoveDates(part, by);
        }

        static bool IsRecord(object part) => part.GetType().Assembly == typeof(Player).Assembly;
    }
}
