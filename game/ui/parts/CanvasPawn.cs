using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a player's pawn stand on a canvas, in the place among its neighbours that the tree gives it.</summary>
public sealed class CanvasPawn : Component
{
    public ICharacterView Pawn { get; private set; } = null!;

    /// <summary>Takes in a pawn that was made for a window.</summary>
    /// <param name="size">At 1 the figure is 58 high.</param>
    public static CanvasPawn Add(SceneObject parent, ICharacterView pawn, float size)
    {
        var place = parent.AddRect("Pawn").Add<CanvasPawn>();
        place.Transform.LocalScale = new Vector3(size, size, 1);
        place.Pawn = pawn;
        pawn.SetParent(place.Object);
        place.Order();
        return place;
    }

    protected override void OnEnable() => Order();

    // Windows change places while they are open.
    protected override void OnLateUpdate() => Order();

    void Order()
    {
        int order = Object.GetInParents<Canvas>()?.Order ?? 0;
        if (Pawn != null && Pawn.SortingOrder != order)
            Pawn.SortingOrder = order;
    }

    protected override void OnDestroy() => Pawn?.Release();
}
