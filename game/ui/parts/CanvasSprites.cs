using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Lets sprites and particles stand on a canvas, in the place among its neighbours that the tree gives their common parent. Among
/// themselves they mind their orders.
/// </summary>
public sealed class CanvasSprites : Component
{
    SortingGroup _group = null!;

    protected override void OnCreate()
    {
        _group = Object.Add<SortingGroup>();
        _group.Layer = DrawingLayers.UI;
    }

    protected override void OnEnable() => Order();

    // Windows change places while they are open.
    protected override void OnLateUpdate() => Order();

    void Order() => _group.Order = Object.GetInParents<Canvas>()?.Order ?? 0;
}
