using Mercavia.Engine;

namespace Mercavia;

/// <summary>All that can be set of one kind of cells, 512 wide. What the maker moves is written at once, and nothing else.</summary>
public abstract class BaseEditCellData : Component
{
    public const float Width = 512,
        Height = 756;

    /// <summary>Tells whether the cell looks different.</summary>
    public event Action<bool>? Changed;

    /// <summary>Which of a cell's sums are shown, where there are several: first prices, then rents.</summary>
    public Tabs? Sums { get; protected set; }

    protected int ShownSum => Sums!.Selected;

    protected CellData Cell { get; private set; } = null!;

    protected UserMapData Map { get; private set; } = null!;

    public void SetCellData(CellData cell, UserMapData map)
    {
        (Cell, Map) = (cell, map);
        Load();
    }

    protected abstract void Load();

    protected void Write(Action change, bool changesLook = false)
    {
        change();
        Changed.Raise(World, changesLook);
    }

    /// <summary>Builds it into its place. Called once.</summary>
    public abstract void Build();
}
