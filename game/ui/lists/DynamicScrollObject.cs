using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A row of a <see cref="DynamicScroll{TItem,TRow}"/>. It shows one item after another as the list moves, so everything about it that
/// depends on the item is set anew in <see cref="UpdateScrollObject"/>. All rows of a list have the size of their template.
/// </summary>
public abstract class DynamicScrollObject<TItem> : Component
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
            OnCentralizedChanged();
        }
    }

    public abstract void UpdateScrollObject(TItem item, int index);

    protected virtual void OnCentralizedChanged() { }
}
