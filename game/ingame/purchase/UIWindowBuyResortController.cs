/*
 * Opens the card for the resort or obelisk of the turn, lights its cell and fills in name, plot,
 * rents and price. An obelisk found in the config brings its own name, picture and description;
 * other cells use what the cell itself says. Yes is merely the result with which the window
 * closes.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a player buy the resort or obelisk on which he stands. Closed with Yes it is bought.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndBuyResort)]
public sealed class UIWindowBuyResortController(IContext context, GameView match, IGameViewConfig looks)
    : TurnWindow<BuyResortTurnConfig>(context)
{
    /// <summary>
    /// May be null; the lookup in Open then finds nothing and the cell is shown as a plain resort.
    /// </summary>
    readonly ObelisksConfig? _obelisks = context.World.Assets.Load<ObelisksConfig>("ObelisksConfig");

    protected override void Open(IUIBinder binder, object?[] more)
    {
        var (cell, data, building) = (Turn.Cell, Turn.Cell.CellData, Turn.Cell.Building!);
        string template = CellViewProvider.GetWindowViewsConfig(data.CellSkin)!.WindowBuyResortWindowData.PrefabName;
        var view = CreateView<UIWindowBuyResort>(binder, template, GUILayer.TopWindows, WindowId);
        BoardLight.Add(view.Object, match, [cell.Id]);
        var own = Turn.Player.Color.Glaze();
        // No level is given, so PlotOf loads no building; the player is passed as builder to get
        // the plot in his colour.
        var plot = looks.PlotOf(cell, Turn.Player, null, Turn.Player.Color, .96f);
        if (_obelisks?.Find(data) is { } obelisk)
        {
            view.SetCity(obelisk.NameLocaleKey, own, plot with { Sight = Picture.Named(obelisk.ObeliskIconPath).Load(World) });
            view.SetDescription(obelisk.DescriptionLocaleKey);
        }
        else
            view.SetCity(cell.NameLocalizationKey, own, plot);
        // Goes by the type of the cell, not by whether the config knew the obelisk.
        var count = data.CellType == CellType.Obelisk ? LocalesTypes.Obelisk_count : LocalesTypes.Resort_count;
        // Levels start at 0 but the captions count from 1: a MaxLevel of 3 gives four chips, named
        // with 1 to 4. Turn.Level marks the one on offer by the same index.
        view.SetLevels(
            [
                .. Enumerable
                    .Range(0, building.MaxLevel + 1)
                    .Select(level => (match.GetText(count).Format(level + 1), match.Board.Map.GetRentAt(cell, level, Turn.Player))),
            ],
            Turn.Level,
            own
        );
        view.SetPrice(building.GetPriceToUpgrade(Turn.Level));
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndBuyResortBuyBtn, () => Close(WindowResult.Yes));
    }
}
