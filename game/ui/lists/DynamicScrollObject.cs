namespace Mercavia;

/// <summary>
/// A row of a <see cref="DynamicScroll{T,TRow}"/>. It shows one item after another as the list moves, so everything about it that
/// depends on the item is set anew in <see cref="UpdateScrollObject"/>. All rows of a list have the size of their template.
/// </summary>
public abstract class DynamicScrollObject<T> : PoolingObject
{
    /// <summary>Which item it shows; below 0 while it waits for one.</summary>
    public int CurrentIndex { get; internal set; } = -1;

    /// <summary>It is the one nearest to the middle of the list.</summary>
    public bool IsCentralized
    {
        get;
        internal set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                OnObjectIsCentralized();
            else
                OnObjectIsNotCentralized();
        }
    }

    public abstract void UpdateScrollObject(T item, int index);

    protected virtual void OnObjectIsCentralized() { }

    protected virtual void OnObjectIsNotCentralized() { }
}
