namespace Mercavia.Engine;

/// <summary>
/// Keeps what was made for a key while it is in use. Once everything kept costs more than the limit, what was not asked for since
/// the last clearing is dropped.
/// </summary>
sealed class Recent<TKey, TValue>(long limit, Func<TValue, long> cost, Action<TValue>? drop = null)
    where TKey : notnull
{
    Dictionary<TKey, TValue> _new = new(),
        _old = new();
    long _cost;

    public TValue Get<TState>(TKey key, TState state, Func<TKey, TState, TValue> make)
    {
        if (_new.TryGetValue(key, out var value))
            return value;
        if (!_old.Remove(key, out value))
            value = make(key, state);
        long more = cost(value);
        // Each half may fill half of the room, so the whole never exceeds it by more than one value.
        if (_cost + more > limit / 2 && _new.Count > 0)
        {
            Drop(_old);
            (_new, _old) = (_old, _new);
            _cost = 0;
        }
        _cost += more;
        return _new[key] = value;
    }

    public void Clear()
    {
        Drop(_new);
        Drop(_old);
        _cost = 0;
    }

    void Drop(Dictionary<TKey, TValue> values)
    {
        if (drop != null)
            foreach (var value in values.Values)
                drop(value);
        values.Clear();
    }
}
