/*
 * Loads the recent changes when the window opens and hands them to the view. Initialize creates
 * the view and starts Request, which shows the loading state and then either fills the view from
 * BalanceHistoryProvider or shows a failure whose retry runs Request again. Both callbacks go
 * through WhileOpen, since the answer may come after the window has closed.
 */
namespace Mercavia;

/// <summary>Shows how the player's chips, gold and items moved of late.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndBalanceHistory)]
public sealed class UIBalanceHistoryController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIBalanceHistoryView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIBalanceHistoryView>(binder, WindowNames.UIBalanceHistoryView, GUILayer.ModalDialog, WindowId);
        Request();
    }

    void Request()
    {
        _view.ShowLoading();
        // The provider's lists are read inside the callback, not when the request is made, because
        // they are filled only by then.
        BalanceHistoryProvider.RequestData(
            WhileOpen(() =>
                _view.Show(
                    BalanceHistoryProvider.ChipsHistory,
                    BalanceHistoryProvider.GoldHistory,
                    [.. BalanceHistoryProvider.ItemsHistory.Select(entry => (entry.Change, SkinIndicatorFactory.Describe(entry.Item)))]
                )
            ),
            WhileOpen(() => _view.ShowFailure(Request))
        );
    }
}
