using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A tile that stands for one kind of prize, and hides where there is none of it.</summary>
public abstract class ChestContentIndicatorBase : Component
{
    protected Item Tile => Get<Item>()!;

    /// <summary>Whether it stands for that item.</summary>
    protected abstract bool IsCorrectKey(string key);

    /// <summary>A single one isn't counted.</summary>
    public void Init(ulong count)
    {
        if (count == 0)
        {
            Deinit();
            return;
        }
        Object.Active = true;
        Tile.Count = count > 1 ? count.ToString(CultureInfo.InvariantCulture) : "";
    }

    /// <summary>Hidden ones gather at the end.</summary>
    public void Deinit()
    {
        Object.Active = false;
        Object.SiblingIndex = int.MaxValue;
    }

    /// <summary>False for another item.</summary>
    public bool TryShow(string key, ulong value)
    {
        if (!IsCorrectKey(key))
            return false;
        Init(value);
        return true;
    }
}
