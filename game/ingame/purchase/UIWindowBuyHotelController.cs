/*
 * Opens the hotel card for the cell of the turn, lights that cell on the board and fills the card
 * with name, plot, price and rent. The buy button does no more than close the window with Yes.
 */
namespace Mercavia;

/// <summary>Lets a player raise a city of his to its hotel. Closed with Yes it is bought.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndBuyHotel)]
public sealed class UIWindowBuyHotelController(IContext context, GameView match, IGameViewConfig looks)
    : TurnWindow<BuyHotelTurnConfig>(context)
{
    protected override void Open(IUIBinder binder, object?[] more)
    {
        var (cell, player, building) = (Turn.Cell, Turn.Player, Turn.Cell.Building!);
        string template = CellViewProvider.GetWindowViewsConfig(cell.CellData.CellSkin)!.WindowBuyHotelWindowData.PrefabName;
        var view = CreateView<UIWindowBuyHotel>(binder, template, GUILayer.TopWindows, WindowId);
        BoardLight.Add(view.Object, match, [cell.Id]);
        // Without an owner the level is null, so PlotOf draws no building and the player's colour
        // is used. Otherwise the last building is shown in the owner's colour.
        var owner = cell.GetOwner();
        view.SetCity(
            cell.NameLocalizationKey,
            player.Color.Glaze(),
            looks.PlotOf(cell, player, owner == null ? null : building.MaxLevel, owner?.Color ?? player.Color)
        );
        // Name, price and rent are all taken at MaxLevel, so that they speak of the same building.
        view.SetOffer(
            CellNameUtil.GetLevelNameKey(cell.CellData, building.MaxLevel),
            building.GetPriceToUpgrade(building.MaxLevel),
            match.Board.Map.GetRentAt(cell, building.MaxLevel, player)
        );
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndBuyHotelBuyBtn, () => Close(WindowResult.Yes));
    }
}
