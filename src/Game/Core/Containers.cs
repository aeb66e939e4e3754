using System.Collections;

namespace Utils;

/// <summary>Two things that belong together.</summary>
public sealed class Pair<T1, T2>(T1 t1, T2 t2)
{
    public T1 Key { get; set; } = t1;
    public T2 Value { get; set; } = t2;
}

/// <summary>A stack that forgets its oldest entry when it is full. The list's end is the top.</summary>
public sealed class LimitStack<T>(int maxSize) : List<T>
{
    public void Push(T item)
    {
        if (Count >= maxSize)
            RemoveAt(0);
        Add(item);
    }

    /// <summary>The top, which is taken off; nothing when the stack is empty.</summary>
    public T? Pop()
    {
        T? top = Peek();
        if (Count > 0)
            RemoveAt(Count - 1);
        return top;
    }

    public T? Peek()
    {
        if (Count > 0)
            return this[^1];
        TQLogManager.LogWarning("LimitStack is empty");
        return default;
    }

    /// <summary>Takes an entry out, counted from the oldest; nothing when there is none.</summary>
    public T? RemoveItem(int index)
    {
        if (index < 0 || index >= Count)
        {
            TQLogManager.LogWarning($"LimitStack - CurrentSize : {Count}, index : {index}");
            return default;
        }
        T item = this[index];
        RemoveAt(index);
        return item;
    }

    public void ClearStack() => Clear();
}

public static class ListExtensions
{
    /// <summary>Keeps the order of equals, and bears a comparer that contradicts itself, as those of battles may.</summary>
    public static void StableSort<T>(this List<T> list, IComparer<T> comparer)
    {
        T[] from = [.. list], to = new T[from.Length];
        for (int width = 1; width < from.Length; width *= 2)
        {
            for (int start = 0; start < from.Length; start += 2 * width)
            {
                int middle = Math.Min(start + width, from.Length), end = Math.Min(start + 2 * width, from.Length);
                for (int left = start, right = middle, i = start; i < end; i++)
                    to[i] = left < middle && (right >= end || comparer.Compare(from[left], from[right]) <= 0) ? from[left++] : from[right++];
            }
            (from, to) = (to, from);
        }
        for (int i = 0; i < from.Length; i++)
            list[i] = from[i];
    }
}

/// <summary>Several values for each key, each of them once.</summary>
public sealed class MultiDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, List<TValue>>> where TKey : notnull
{
    readonly Dictionary<TKey, List<TValue>> m_Dic = [];

    public void Add(TKey key, TValue val)
    {
        if (!m_Dic.TryGetValue(key, out List<TValue>? values))
            m_Dic.Add(key, values = []);
        if (values.Contains(val))
            TQLogManager.LogWarning($"{val} - already exsist");
        else
            values.Add(val);
    }

    /// <summary>False when the key did not have the value. A key that has lost its last one stays.</summary>
    public bool Remove(TKey key, TValue val) => GetValueList(key)?.Remove(val) == true;

    /// <summary>The list itself, or none for a key that never had a value.</summary>
    public List<TValue>? GetValueList(TKey key) => m_Dic.GetValueOrDefault(key);

    public IEnumerator<KeyValuePair<TKey, List<TValue>>> GetEnumerator() => m_Dic.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Values that are found by two keys together.</summary>
public sealed class Dictionary<TKey1, TKey2, TValue> : Dictionary<(TKey1, TKey2), TValue>
{
    public TValue this[TKey1 key1, TKey2 key2]
    {
        get => this[(key1, key2)];
        set => this[(key1, key2)] = value;
    }

    public void Add(TKey1 key1, TKey2 key2, TValue value) => Add((key1, key2), value);

    public bool ContainsKey(TKey1 key1, TKey2 key2) => ContainsKey((key1, key2));
}
