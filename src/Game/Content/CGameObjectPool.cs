namespace Cairnwake.Game;

/// <summary>
/// Objects that are used again: handed out last in, first out, and made when there is none left. One that was destroyed
/// meanwhile, with its parent for instance, drops out by itself.
/// </summary>
public sealed class CGameObjectPool<T> where T : Component
{
    public delegate T? Func();

    public delegate bool ObjectFunc(T obj);

    readonly Func create_fn;
    readonly ObjectFunc? push_fn, pop_fn;
    readonly Stack<T> objects;
    readonly List<T> tempObjects = [];

    public CGameObjectPool(int count, Func create, ObjectFunc? push = null, ObjectFunc? pop = null)
    {
        create_fn = create;
        push_fn = push;
        pop_fn = pop;
        objects = new Stack<T>(count);
        Allocate(count);
    }

    /// <summary>Idle and handed out together.</summary>
    public int Count => objects.Count + tempObjects.Count;

    public IReadOnlyList<T> RestoreList => tempObjects;

    public void Allocate(int count)
    {
        for (int i = 0; i < count; i++)
            push(create_fn());
    }

    /// <summary>Takes an object back; one that is idle already stays where it is.</summary>
    public void push(T? obj)
    {
        if (obj == null || objects.Contains(obj))
            return;
        push_fn?.Invoke(obj);
        objects.Push(obj);
        tempObjects.Remove(obj);
    }

    public T? pop()
    {
        T? obj;
        do
        {
            if (objects.Count == 0)
                Allocate(1);
            if (!objects.TryPop(out obj))
                return null;
        }
        while (obj == null);
        tempObjects.Add(obj);
        pop_fn?.Invoke(obj);
        return obj;
    }

    /// <summary>Takes everything back, the object handed out last first.</summary>
    public bool RestorePool()
    {
        tempObjects.RemoveAll(static obj => obj == null);
        if (tempObjects.Count == 0)
            return false;
        for (int i = tempObjects.Count; i-- > 0;)
            push(tempObjects[i]);
        return true;
    }

    public void Deallocate()
    {
        RestorePool();
        foreach (T obj in objects)
            if (obj != null)
                obj.Object.Destroy();
        objects.Clear();
        tempObjects.Clear();
    }

    public void Clear() => Deallocate();
}
