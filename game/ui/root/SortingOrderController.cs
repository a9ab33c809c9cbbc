using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lifts a thing with all its parts over others, and puts it back.</summary>
public interface ISortingOrderController
{
    /// <summary>Adds to the order of every part, counted from where it stood at first.</summary>
    void AdjustSortingOrder(int sortingOrder);

    void RestoreSortingOrder();
}

/// <inheritdoc cref="ISortingOrderController"/>
public sealed class SortingOrderController : Component, ISortingOrderController
{
    readonly Dictionary<Renderer, int> _initialOrders = new();

    public List<Renderer> Renderers { get; } = [];

    public void AdjustSortingOrder(int sortingOrder)
    {
        foreach (var renderer in Renderers.Where(renderer => renderer.Alive()))
        {
            _initialOrders.TryAdd(renderer, renderer.Order);
            renderer.Order = _initialOrders[renderer] + sortingOrder;
        }
    }

    public void RestoreSortingOrder() => AdjustSortingOrder(0);
}
