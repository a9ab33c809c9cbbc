/*
 * Fills the windows for cells that can be bought and keeps them current while the match goes on. A
 * derived controller's Open picks a template from the cell's skin and calls Show, which creates
 * the view, lights the cell on the board and fills the view through the virtual Tell. Show also
 * listens for changes of rent and owner in the cell's group, and these run Tell again. The
 * overrides of Tell call the base first, then add the table through TellLevels, with a description
 * where one applies.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Base of the windows that tell what a cell for sale is worth.</summary>
public abstract class UIPurchaseableCellInfoController(IContext context, GameView match, IGameViewConfig looks)
    : RequestWindow<LogicAtomWindowGameplay, CellInfo>(context)
{
    protected GameView Match => match;

    /// <summary>
    /// The cell must have a building. Without an owner the default colour goes in.
    /// </summary>
    PlotLook PlotOf(Cell cell) => looks.PlotOf(cell, cell.GetOwner(), cell.Building!.Level, cell.GetOwner()?.Color ?? default);

    /// <summary>Opens the window and keeps it true while others play on.</summary>
    protected void Show(IUIBinder binder, Cell cell, string template, GUILayer layer)
    {
        var view = CreateView<UICellInfoView>(binder, template, layer, WindowId);
        BoardLight.Add(view.Object, match, [cell.Id]);
        Tell(view, cell);
        bool isStale = false;
        var tell = WhileOpen(() =>
        {
            // Cleared before the telling, so a change that comes from here on asks for another.
            isStale = false;
            Tell(view, cell);
        });
        void Renew()
        {
            // One move changes much at once, and shows later than it is made.
            if (!isStale)
                match.WhenShown(tell);
            isStale = true;
        }
        // Local functions with a name, so that the closing code can take off the very handlers
        // that are added below.
        void RenewRent(string _) => Renew();
        void RenewOwner(Cell _, Player? owner, Player? before) => Renew();
        // The whole group is watched, not just this cell, since the view also shows the plots of
        // the others, and these depend on owner and level.
        foreach (var other in GetGroup(cell))
        {
            other.CurrentRentChanged += RenewRent;
            other.OwnerChanged += RenewOwner;
            // Each turn of the loop has its own variable, so closing frees every cell of the group
            // and none keeps hold of this window.
            AtClose(() =>
            {
                other.CurrentRentChanged -= RenewRent;
                other.OwnerChanged -= RenewOwner;
            });
        }
    }

    /// <summary>All cells of its kind, itself among them.</summary>
    IEnumerable<Cell> GetGroup(Cell cell) =>
        match
            .Board.Map.GetAllCells()
            .Where(other =>
                cell.CellData.CellType == CellType.City
                    ? other.CellData.SuitId == cell.CellData.SuitId
                    : other.CellData.CellType == cell.CellData.CellType
            );

    /// <summary>Tells what all such cells have. The levels are the window's own.</summary>
    protected virtual void Tell(UICellInfoView view, Cell cell)
    {
        var owner = cell.GetOwner();
        var color = owner?.Color ?? PlayerColor.Undefined;
        view.SetCell(cell.NameLocalizationKey, SuitLook.Of(cell.CellData.SuitId).Band, PlotOf(cell));
        view.SetOwner(color.Glaze(), owner == null ? null : this.GetFace(owner), match.NameOf(owner) ?? "");
        view.SetRent(cell.GetCurrentRent());
        view.SetGroup([.. GetGroup(cell).Select(other => ((Phrase)other.NameLocalizationKey, PlotOf(other)))]);
        // The level is tested first, so below 0 no price is asked for. Unless repurchase is
        // available, the view gets null in place of a price.
        view.SetBuyout(
            cell.Building!.Level >= 0 && cell.TryGetPriceToRepurchase(out int price) == RepurchaseOptions.Available ? price : null
        );
    }

    /// <param name="priceName">Over the column of prices.</param>
    protected void TellLevels(UICellInfoView view, Cell cell, Func<int, Phrase> name, Phrase priceName, Func<int, string> price)
    {
        // Rents are worked out for the present owner, or for null if there is none. Levels count
        // from 0, so a MaxLevel of 3 gives four rows, 0 to 3.
        var owner = cell.GetOwner();
        view.SetLevels(
            [
                .. Enumerable
                    .Range(0, cell.Building!.MaxLevel + 1)
                    .Select(level => (name(level), price(level), Formatter.FormatDouble(match.Board.Map.GetRentAt(cell, level, owner)))),
            ],
            cell.Building.Level,
            (owner?.Color ?? default).Glaze(),
            priceName,
            TextOverrider.Of("city_txt_info_toll")
        );
    }
}

/// <summary>Tells what each level of a city costs and brings.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndInfoCity)]
[MatchWindow(LogicAtomWindowGameplay.WndInfoAliceRoom)]
public sealed class UIInfoCityController(IContext context, GameView match, IGameViewConfig looks)
    : UIPurchaseableCellInfoController(context, match, looks)
{
    /// <summary>
    /// Taken from the request in Open. While it is true, Escape and a click beside the window do
    /// nothing.
    /// </summary>
    bool _isTutorial;

    protected override void Open(IUIBinder binder, CellInfo request)
    {
        var cell = request.Cell;
        _isTutorial = request.IsLesson;
        var names = CellViewProvider.GetWindowViewsConfig(cell.CellData.CellSkin)!;
        var window = cell.CellData.CellType == CellType.AliceRoom ? names.WindowInfoAliceRoomWindowData : names.WindowInfoCityWindowData;
        Show(binder, cell, window.PrefabName, GUILayer.TopWindows);
    }

    protected override void Tell(UICellInfoView view, Cell cell)
    {
        base.Tell(view, cell);
        // Cards call them so.
        if (cell.CellData.CellType == CellType.AliceRoom)
            view.SetDescription((LocaleKey)"editor_cell_name_wonderland_resort_default");
        // Each price is the whole sum from level -1 up, not the step from the level before: the
        // row of level 2 shows GetPriceToUpgrade(-1, 2).
        TellLevels(
            view,
            cell,
            level => CellNameUtil.GetLevelNameKey(cell.CellData, level),
            // From bare ground on.
            (LocaleKey)"editor_city_cell_total_cost",
            level => Formatter.FormatInt(cell.Building!.GetPriceToUpgrade(-1, level))
        );
    }

    public override void Escape()
    {
        if (!_isTutorial)
            base.Escape();
    }

    protected override void OnMissClicked()
    {
        if (!_isTutorial)
            base.OnMissClicked();
    }
}

/// <summary>Tells what resorts or obelisks bring, one, two, three and more of them.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndInfoResort)]
public sealed class UIInfoResortController(IContext context, GameView match, IGameViewConfig looks)
    : UIPurchaseableCellInfoController(context, match, looks)
{
    /// <summary>
    /// When this is null, or has no entry for the cell, the description falls back to the one for
    /// resorts.
    /// </summary>
    readonly ObelisksConfig? _obelisks = context.World.Assets.Load<ObelisksConfig>("ObelisksConfig");

    protected override void Open(IUIBinder binder, CellInfo request)
    {
        var cell = request.Cell;
        var template = CellViewProvider.GetWindowViewsConfig(cell.CellData.CellSkin)!.WindowInfoResortWindowData.PrefabName;
        Show(binder, cell, template, GUILayer.TopWindows);
    }

    protected override void Tell(UICellInfoView view, Cell cell)
    {
        base.Tell(view, cell);
        var data = cell.CellData;
        view.SetDescription(
            _obelisks?.Find(data) is { } obelisk ? obelisk.DescriptionLocaleKey : SpecialCells.DescribeResorts(Match.Board.RulesConfig)
        );
        var count = Match.GetText(data.CellType == CellType.Obelisk ? LocalesTypes.Obelisk_count : LocalesTypes.Resort_count);
        string price = Formatter.FormatInt(cell.Building!.GetPriceToUpgrade(-1, 0));
        // Rows count cells here, so level 0 reads as 1 and level 2 as 3. The price stands in the
        // first row, and the others get an empty text.
        TellLevels(view, cell, level => count.Format(level + 1), Locales.GameCommon.CityTxtInfoPrice, level => level == 0 ? price : "");
    }
}
