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

    /// <summary>The days that have begun for the player, as far back as the clock may be set without starting over. The last one is the day that it is for the player.</summary>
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
        DateTime last = LastDay; // it tells which week and month are over, however long the player was away
        days.RemoveAll(day => day < latest.Date - FarAhead && day != last);
        WaitNoLongerThanToday(now);
    }

    /// <summary>Whether this day is still to begin, in whatever order they come. What lies before all others is over.</summary>
    internal bool IsNew(DateTime day) => !days.Contains(day) && (days.Count == 0 || day > days.Min());

    internal DateTime LastDay => days.DefaultIfEmpty().Max();

    /// <summary>What the player was offered on this day is given until the next one begins, though midnight may have passed.</summary>
    internal DateTime Today => days.LastOrDefault();

    internal void GoTo(DateTime day)
    {
        days.Remove(day);
        days.Add(day);
    }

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

/// <summary>
/// A day begins when the player comes from elsewhere: with the login, and with the scripts that are marked for it. Between
/// them nothing changes under the player's eyes, so what a button promised before midnight is what it gives after it. If a
/// script refuses something and another day can begin, it is asked once more on that day.
/// </summary>
public abstract partial class Scripts
{
    /// <summary>It may be possible on the new day. But nobody is taken out of a battle, whose result counts for the time of its entry.</summary>
    internal bool IsDayOver => player is { battle: null } && player.IsNew(Now.Date);

    /// <summary>Begins the day, if it hasn't yet, and tells the game what is new.</summary>
    internal void BeginDay()
    {
        bool isNew = BeginDay(Now.Date);
        Player.lastLoginDate = Now;
        if (!isNew)
            return;
        TellOfPlayer("todayQuestInfo", Player.todayQuestInfo);
        TellOfPlayer("updateHTInfo", Player.HTInfo);
    }

    /// <summary>What begins anew each day, week and month, if this is the first time that the player is here in it.</summary>
    protected bool BeginDay(DateTime since)
    {
        Player.Follow(Now);
        Player.CatchUp(Now);
        if (!Player.IsNew(Now.Date))
        {
            Player.GoTo(Now.Date);
            return false;
        }
        LeaveBattle(); // one whose end wasn't told before the player came here
        SendWhatWasLeft();
        Player.RenewQuests(Chance);
        Player.RenewAchievements();
        Player.RenewPurchases(Now);
        (Player.hasTurnedWheel, Player.rouletteDate) = (false, default);
        (Player.hasHitScarecrow, Player.scarecrowDate) = (false, default);
        Player.RenewDungeons(Now);
        Player.GoTo(Now.Date);
        SendDailyGoods();
        Player.RenewConnectEvent(since);
        Player.JoinLevelEvents();
        Player.Did(Deed.SignIn);
        Attend();
        return true;
    }
}
