using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A cell of the match, and where and how its view is to appear.</summary>
public sealed record CellViewCreateData(Cell Cell, CellPreinitData Place, SceneObject Parent, ITimeline Timeline);

/// <summary>Makes the views of cells, in the dress of their board.</summary>
/// <param name="createBuilding">Makes a cell's building, in that drawing order; null where nobody builds.</param>
public sealed class CellViewFactory(IContext context, Func<Cell, int, IBuildingView?>? createBuilding = null)
    : Entity(context),
        IFactory<CellViewCreateData, ICellView>
{
    /// <summary>From the middle of the board to its lowest corner.</summary>
    static readonly Vector3 Offset = new(0, -4.2f, 0);

    readonly ObelisksConfig _obelisks = context.World.Assets.Load<ObelisksConfig>("ObelisksConfig")!;

    /// <summary>The corners of a cell's view, before there is one.</summary>
    public Vector3[] GetDimensions(Cell cell) => ResourceManager.Load<CellView>(NameOf(cell.CellData))!.GetDimensions();

    public ICellView Create(CellViewCreateData args)
    {
        var data = args.Cell.CellData;
        var view = ResourceManager.Load<Template>(NameOf(data))!.Instantiate<CellView>(args.Parent);
        view.Transform.LocalPosition = args.Place.Position + Offset;
        view.Scale(args.Place.Scale);
        view.Initialize();
        view.PlaceLabel(args.Place.Corner);
        if (args.Place.IsInFront)
            view.HangSigns();
        view.SetLabelRxLocale(Localization.GetRxLocale(args.Cell.NameLocalizationKey));
        if (data.CellType.IsBuilding())
            view.SetLabelColor(SuitLook.Of(data.SuitId).Text);
        if (CellViewProvider.GetBasicCellSkinName(data.CellType, _obelisks.SightOf(data), data.CellSkin) is { } skin)
            view.SetSkin(skin);
        if (createBuilding != null)
            view.SetBuilder(() => createBuilding(args.Cell, view.Order));
        view.SetupAnimations(args.Cell, args.Timeline);
        return view;
    }

    string NameOf(CellData data) =>
        CellViewProvider.GetSpecialCellViewName(data.CellType, data.CellSkin)
        ?? throw new InvalidOperationException($"There are no cells for {data.CellSkin}");
}
