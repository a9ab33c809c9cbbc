/*
 * Keeps a queue of free elements per key and one list of those lent; an element's own Released
 * event brings it back to the queue of its key.
 */
namespace Mercavia;

/// <summary>Lends elements by key, the one that has rested longest first, and makes new ones when all are out.</summary>
public sealed class Pool<TKey, T>(Func<TKey, IPoolElement<T>> create) : IPool<TKey, T>
    where TKey : notnull
{
    readonly Dictionary<TKey, Queue<IPoolElement<T>>> _free = new();
    readonly List<IPoolElement<T>> _lent = new();

    public T Get(TKey key)
    {
        if (!_free.TryGetValue(key, out var free))
            _free[key] = free = new();
        if (!free.TryDequeue(out var element))
        {
            var made = create(key);
            made.Released += () =>
            {
                // A repeated Released finds nothing to remove, so the element isn't queued twice.
                if (_lent.Remove(made))
                    free.Enqueue(made);
            };
            element = made;
        }
        _lent.Add(element);
        return element.Object;
    }

    public void Release()
    {
        // Backwards, since releasing shortens the list.
        for (int i = _lent.Count - 1; i >= 0; i--)
            _lent[i].Release();
        foreach (var element in _free.Values.SelectMany(free => free))
            element.Destroy();
        _free.Clear();
    }
}
