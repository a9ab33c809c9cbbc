namespace Mercavia;

/// <summary>
/// Somebody owes more than he has. He taps what he will part with, leaves the choice to the game, or gives up; however the window closes, he
/// answers.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndSellCell)]
public sealed class UISellCellController(IContext context, GameView match) : TurnWindow<PayTurnConfig, PayTurnDecision>(context)
{
    const string LOCALIZATION_KEY_BUTTON_YES = "gui_btn_yes",
        LOCALIZATION_KEY_BUTTON_NO = "gui_btn_no",
        LOCALIZATION_KEY_BANKRUPT_DESCRIPTION = "bankrupt_txt_description";

    readonly Dictionary<int, UISellCellPricelist> _priceLists = [];
    UISellCellView _view = null!;
    Notifier<IReadOnlyList<int>> _taps = null!;
    CellPicking? _picking;
    IWindow<LogicAtomWindowLobby>? _dialog;
    PayStrategy _strategy;

    protected override PayTurnDecision NoAnswer => Turn.GetDecision(_strategy);

    /// <param name="more">Tells of taps on the board.</param>
    protected override void Open(IUIBinder binder, object?[] more)
    {
        _strategy = PayStrategy.Auto;
        _taps = (Notifier<IReadOnlyList<int>>)more[0]!;
        _view = CreateView<UISellCellView>(binder, WindowNames.UISellCell, GUILayer.TopWindows);
        _picking = CellPicking.Add(_view.Object, match, Turn.CellIds);
        _priceLists.Clear();
        foreach (int id in Turn.CellIds)
            _priceLists[id] = UISellCellPricelist.Add(
                _view.PriceLists,
                match.MapView.GetCellViewById(id),
                match.Board.Map.GetCellById(id)!.Building!.GetSellPrice()
            );
        _view.SetMoney(Turn.Value, Turn.SellSumTotal);
        _taps.NotifyEvent += OnTapped;
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndSellCellSellPressed, () => Close());
        binder.BindAction(EventSource.WndSellCellAutoSellPressed, () => End(PayStrategy.Auto));
        binder.BindAction(EventSource.WndSellCellBankruptPressed, AskForBankruptcy);
    }

    void OnTapped(object? sender, IReadOnlyList<int> cellIds)
    {
        int id = cellIds[0];
        _strategy = PayStrategy.Manual;
        Log.Info($"SELECTED {cellIds.Count}");
        Log.Info($"Cell {id} was chosen");
        if (Turn.Contains(id))
            Turn.Remove(id);
        else
            Turn.Add(id);
        _priceLists[id].IsOn = Turn.Contains(id);
        _view.SetMoney(Turn.Value, Turn.SellSumTotal);
    }

    void End(PayStrategy strategy)
    {
        _strategy = strategy;
        Close();
    }

    void AskForBankruptcy()
    {
        _taps.NotifyEvent -= OnTapped;
        _dialog = LobbyUIManager.ShowWindow(
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData()
                .WithDescription(LOCALIZATION_KEY_BANKRUPT_DESCRIPTION)
                .WithButton(LOCALIZATION_KEY_BUTTON_YES, ButtonCommands.Confirm)
                .WithButton(LOCALIZATION_KEY_BUTTON_NO, ButtonCommands.Close)
        );
        _dialog?.OnAfterClosed(result =>
        {
            // The window went first, and took it along.
            if (_dialog == null)
                return;
            _dialog = null;
            if (result == WindowResult.Yes)
                End(PayStrategy.Bankrupt);
            else
                _taps.NotifyEvent += OnTapped;
        });
    }

    protected override void OnClose()
    {
        _picking?.End();
        _picking = null;
        var dialog = _dialog;
        _dialog = null;
        dialog?.Close(WindowResult.No);
        _taps.NotifyEvent -= OnTapped;
        match.Board.CellsSelectorController.ResetStrategy();
    }
}
