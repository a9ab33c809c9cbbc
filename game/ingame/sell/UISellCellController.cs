using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Somebody owes more than he has. He taps what he will part with, leaves the choice to the game, or gives up; however the window closes, he
/// answers.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndSellCell)]
public sealed class UISellCellController(IContext context, GameView match) : TurnWindow<PayTurnConfig, PayTurnDecision>(context)
{
    readonly Dictionary<int, UISellCellPricelist> _priceLists = [];
    UISellCellView _view = null!;
    PayStrategy _strategy;

    /// <summary>Whether the player thinks about giving up. Taps wait meanwhile.</summary>
    bool _isAsked;

    protected override PayTurnDecision NoAnswer => Turn.GetDecision(_strategy);

    /// <param name="more">Tells of taps on the board.</param>
    protected override void Open(IUIBinder binder, object?[] more)
    {
        (_strategy, _isAsked) = (PayStrategy.Auto, false);
        var taps = (Notifier<IReadOnlyList<int>>)more[0]!;
        _view = CreateView<UISellCellView>(binder, WindowNames.UISellCell, GUILayer.TopWindows);
        AtClose(CellPicking.Add(_view.Object, match, Turn.CellIds).End);
        _priceLists.Clear();
        foreach (int id in Turn.CellIds)
            _priceLists[id] = UISellCellPricelist.Add(
                _view.PriceLists,
                match.MapView.GetCellViewById(id),
                match.Board.Map.GetCellById(id)!.Building!.GetSellPrice()
            );
        _view.SetMoney(Turn.Value, Turn.SellSumTotal);
        _view.SetDebt(Turn.Cause.Describe(match.Board), match.NameOf(Turn.Creditor));
        taps.NotifyEvent += OnTapped;
        AtClose(() => taps.NotifyEvent -= OnTapped);
        AtClose(match.Board.CellsSelectorController.ResetStrategy);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndSellCellSellPressed, () => Close());
        binder.BindAction(EventSource.WndSellCellAutoSellPressed, () => End(PayStrategy.Auto));
        binder.BindAction(EventSource.WndSellCellBankruptPressed, AskForBankruptcy);
    }

    /// <summary>Nothing is sold by chance: Back leads to the button that ends the choice, and only then presses it.</summary>
    public override void Escape() => _view.TurnToAnswer();

    void OnTapped(object? sender, IReadOnlyList<int> cellIds)
    {
        if (_isAsked)
            return;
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
        _isAsked = true;
        AtClose(
            LobbyUIManager.Tell(
                new DialogData(Emoji.MoneyWithWings, Locales.GameCommon.AvatarTxtBankrupt)
                    .WithDescription(Locales.GameCommon.BankruptTxtDescription)
                    .WithButton(Locales.GameUI.GuiBtnYes, ButtonCommands.Confirm)
                    .WithButton(Locales.GameUI.GuiBtnNo, ButtonCommands.Close)
                    .InRed(),
                answer =>
                {
                    _isAsked = false;
                    if (answer == WindowResult.Yes)
                        End(PayStrategy.Bankrupt);
                }
            )
        );
    }
}
