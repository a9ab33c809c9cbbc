using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Everything that a template was made into below one parent, whether it is in use or waits.</summary>
public sealed class Pooling<T>(Template referenceObject, SceneObject parent) : IReadOnlyList<T>
    where T : PoolingObject
{
    readonly List<T> _all = new();

    /// <summary>Another one had to be made.</summary>
    public event Action<T>? OnObjectCreationCallBack;

    public int Count => _all.Count;

    public T this[int index] => _all[index];

    public T CreateObject()
    {
        var made = referenceObject.Instantiate<T>(parent);
        made.OnRelease();
        _all.Add(made);
        OnObjectCreationCallBack.Raise(parent.World, made);
        return made;
    }

    public IReadOnlyList<T> GetAllWithState(bool inUse) => _all.FindAll(one => one.IsUsing == inUse);

    internal void Sort(Comparison<T> comparison) => _all.Sort(comparison);

    public IEnumerator<T> GetEnumerator() => _all.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
