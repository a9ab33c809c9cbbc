namespace Mercavia.Engine;

/// <summary>Puts everything below its object into the drawing order as one thing; only among themselves do they mind their own orders.</summary>
public sealed class SortingGroup : Component
{
    string _layer = Drawing.DefaultLayer;
    int _order;

    public string Layer
    {
        get => _layer;
        set
        {
            if (_layer == value)
                return;
            _layer = value;
            World.Drawing.OrderChanged();
        }
    }

    public int Order
    {
        get => _order;
        set
        {
            if (_order == value)
                return;
            _order = value;
            World.Drawing.OrderChanged();
        }
    }

    protected override void OnEnable() => World.Drawing.OrderChanged();

    protected override void OnDisable() => World.Drawing.OrderChanged();
}
