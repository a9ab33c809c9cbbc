/*
 * Puts the offer to buy a city before the player whose turn it is, and turns his answer into a
 * window result. Open takes cell and buyer from the turn, picks the window that belongs to the
 * cell's skin and lights up that cell on the board. The buy button closes with Yes; the cancel
 * button and the event that the active player has finished close without it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Lets a player buy the city on which he just paid rent. Closed with Yes it is his, in any other way it stays whose it is.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndBuyout)]
public sealed class UIWindowBuyoutController(IContext context, GameView match, IGameViewConfig looks, BoardManagerEvents events)
    : TurnWindow<RepurchaseTurnConfig>(context)
{
    protected override void Open(IUIBinder binder, object?[] more)
    {
        var (cell, buyer) = (Turn.Cell, Turn.Player);
        var owner = cell.GetOwner();
        cell.Building!.TryGetPriceToRepurchase(out int price);
        string template = CellViewProvider.GetWindowViewsConfig(cell.CellData.CellSkin)!.WindowBuyoutWindowData.PrefabName;
        var view = CreateView<UIWindowBuyout>(binder, template, GUILayer.TopWindows, WindowId);
        BoardLight.Add(view.Object, match, [cell.Id]);
        view.SetCity(
            cell.NameLocalizationKey,
            (owner?.Color ?? default).Glaze(),
            looks.PlotOf(cell, buyer, cell.Building.Level, buyer.Color, .96f)
        );
        view.SetPlayers(FaceOf(owner ?? buyer), FaceOf(buyer));
        // The second figure is what the buyer would have left, and it may be negative: 500 in hand
        // against a price of 620 gives -120.
        view.SetOffer(price, (int)buyer.PlayerInventory.Money - price);
        events.ActivePlayerFinishedAction += OnActionFinished;
        AtClose(() => events.ActivePlayerFinishedAction -= OnActionFinished);
    }

    (Glaze, Sprite?) FaceOf(Player player) => (player.Color.Glaze(), this.GetFace(player));

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndBuyoutCancelBtn, () => Close(), WindowId);
        binder.BindAction(EventSource.WndBuyoutBuyBtn, () => Close(WindowResult.Yes), WindowId);
    }

    void OnActionFinished(Player player) => Close();
}
