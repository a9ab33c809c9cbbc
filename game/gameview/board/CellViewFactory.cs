using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the views of cells, in the dress of their theme.</summary>
/// <param name="createBuilding">Makes a cell's building, in that drawing order; null where nobody builds.</param>
public sealed class CellViewFactory(World world, CellsCatalog catalog, Func<Cell, int, IBuildingView?>? createBuilding = null)
{
    /// <summary>From the middle of the board to its lowest corner.</summary>
    static readonly Vector3 Offset = new(0, -4.2f, 0);

    /// <summary>The corners of a cell's view, before there is one.</summary>
    public Vector3[] ShapeOf(Cell cell) => world.Assets.Load<CellView>(NameOf(cell.CellData))!.Dimensions;

    public CellView Create(Cell cell, BoardLayout.Place place, SceneObject parent, Timeline timeline)
    {
        var data = cell.CellData;
        var view = world.Assets.Load<Template>(NameOf(data))!.Instantiate<CellView>(parent);
        view.Transform.LocalPosition = place.Position + Offset;
        if (place.IsMirrored)
            view.Scale(new Vector3(-1, 1, 1));
        view.Initialize();
        if (view.NamesAtCorners.TryGetValue(place.Corner, out var name))
            view.Label.Element.SetParent(name, keepWorldPlace: false);
        view.Label.Display(Localization.GetRxLocale(cell.NameLocalizationKey));
        if (data.CellType.IsBuilding())
            view.Label.Color = SuitLook.Of(data.SuitId).Text;
        if (catalog.Of(data.CellSkin)?.GetSkinName(data.CellType, data.SuitId) is { } skin)
            view.SetSkin(skin);
        if (createBuilding != null)
            view.Builder = () => createBuilding(cell, view.Order);
        view.SetupAnimations(cell, timeline);
        return view;
    }

    string NameOf(CellData data) =>
        catalog.Of(data.CellSkin)?.GetCellViewName(data.CellType) ?? throw new InvalidOperationException($"There are no cells for {data.CellSkin}");
}
