using System.Collections;

namespace Cairnwake.Game;

/// <summary>
/// What a skill has brought onto the map, as long as it is there. Pools hand things out again: one that has been broken may be
/// another thing by now, and is none of these any more.
/// </summary>
public sealed class Belongings<T> : IEnumerable<T> where T : BattleObject
{
    readonly List<(T Thing, int Life)> all = [];

    public int Count => this.Count();

    public void Add(T? thing)
    {
        if (thing != null)
            all.Add((thing, thing.ObjectCreateNum));
    }

    public void Clear() => all.Clear();

    public IEnumerator<T> GetEnumerator()
    {
        all.RemoveAll(one => one.Thing == null || !one.Thing.IsAlive() || one.Thing.ObjectCreateNum != one.Life);
        return all.ConvertAll(one => one.Thing).GetEnumerator();
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
