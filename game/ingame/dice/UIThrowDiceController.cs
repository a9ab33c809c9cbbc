using System.Collections;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Lets a player throw his dice, and bend the throw with boosters. It throws with a copy of the match's dice, in the order in which all
/// clients will repeat it: whatever else it drew would show other dice than those by which the pawn moves.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndDiceThrow)]
public sealed class UIThrowDiceController(IContext context, GadgetManager gadgets, GameView match)
    : TurnWindow<ThrowDiceTurnConfig>(context),
        IThrowDiceStrategySelector
{
    /// <summary>Seconds in which a throw can be taken back.</summary>
    const float TIME_FOR_REROLL = 4;

    readonly List<AppliedGadget> _appliedGadgets = [];
    readonly Dictionary<GadgetID, GadgetController> _gadgetControllers = new();
    DiceRollGenerator _dice = null!;
    IDiceRollResult? _roll;
    UIThrowDice _view = null!;

    public event Action<RollData>? DiceRolled;

    BoardManagerEvents Events => match.Board.Events;

    /// <param name="more">A copy of the match's dice.</param>
    protected override void Open(IUIBinder binder, object?[] more)
    {
        (_dice, _roll) = ((DiceRollGenerator)more[0]!, null);
        _appliedGadgets.Clear();
        _view = CreateView<UIThrowDice>(binder, WindowNames.UIThrowDice, GUILayer.TopWindows);
        foreach (var (id, button) in _view.Gadgets)
            _gadgetControllers[id] = gadgets.GetGadgetController(id, Turn.Player, button);
        _gadgetControllers[GadgetID.Double].SetCooldown(Turn.PairAvailability);
        _gadgetControllers[GadgetID.Double].IsEnabledByGameplay = Turn.PairAvailability == 0;
        ShowGadgets(beforeThrow: true);
        foreach (var widget in _view.Widgets)
            gadgets.SetupWidget(widget);
        AtClose(() =>
        {
            _gadgetControllers.Clear();
            gadgets.ResetButtonsAndWidgets();
        });
        _view.SetZoomed(match.ZoomService.IsZoomed, 0);
        match.ZoomService.Zoomed.Skip(1).Subscribe(isZoomed => _view.SetZoomed(isZoomed, match.ZoomService.ZoomTimeInSeconds)).AddTo(_view);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndDiceThrowThrowBtn, Throw);
        binder.BindAction(EventSource.WndDiceThrowConfirmBtn, EndTurn);
        void Bind(GadgetID gadget, EventSource click) => binder.BindAction(click, () => Apply(gadget));
        Bind(GadgetID.Odd, EventSource.WndDiceThrowOddBtn);
        Bind(GadgetID.Even, EventSource.WndDiceThrowEvenBtn);
        Bind(GadgetID.Double, EventSource.WndDiceThrowPairBtn);
        Bind(GadgetID.ThrowAgain, EventSource.WndDiceThrowReRollBtn);
        // A double has an even sum.
        BindHighlight(EventSource.WndDiceThrowOddHighlightOn, EventSource.WndDiceThrowOddHighlightOff, GadgetID.Odd);
        BindHighlight(EventSource.WndDiceThrowEvenHighlightOn, EventSource.WndDiceThrowEvenHighlightOff, GadgetID.Even);
        BindHighlight(EventSource.WndDiceThrowPairHighlightOn, EventSource.WndDiceThrowPairHighlightOff, GadgetID.Double);

        void BindHighlight(EventSource over, EventSource away, GadgetID gadget)
        {
            binder.BindAction(over, () =>
            {
                if (_gadgetControllers[gadget].CanUse)
                    Events.StartHighlightingCells(Turn.Player, isOdd: gadget == GadgetID.Odd, isBlink: false);
            });
            binder.BindAction(away, () => Events.StopHighlightingCells());
        }
    }

    void ShowGadgets(bool beforeThrow)
    {
        foreach (var (id, controller) in _gadgetControllers)
            controller.IsShownByGameplay = beforeThrow == (id != GadgetID.ThrowAgain);
    }

    void Throw()
    {
        _roll = _dice.Generate();
        if (gadgets.IsGadgetUsageEnabled)
        {
            match.DiceThrowManager.DiceResultShown += OnDiceResultShown;
            AtClose(() => match.DiceThrowManager.DiceResultShown -= OnDiceResultShown);
            _view.ShowThrown();
            ShowRoll();
            return;
        }
        ShowRoll();
        EndTurn();
    }

    void ShowRoll()
    {
        Events.StopHighlightingCells();
        Events.ShowThrow(Turn.Player, _roll!, Turn.CanMove(_roll!), _appliedGadgets.Count > 0 ? _appliedGadgets[^1].ID : GadgetID.Empty);
    }

    void OnDiceResultShown(Player player, IDiceRollResult result)
    {
        match.DiceThrowManager.DiceResultShown -= OnDiceResultShown;
        ShowGadgets(beforeThrow: false);
        if (!_gadgetControllers[GadgetID.ThrowAgain].CanUse)
        {
            EndTurn();
            return;
        }
        // The tray lies where the sum stands, and the cell that it leads to tells it too.
        if (match.UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndDiceSum))
            match.UIManager.CloseWindow(LogicAtomWindowGameplay.WndDiceSum);
        _view.ShowOffer();
        _view.StartRoutine(CountDown());
    }

    IEnumerator CountDown()
    {
        for (float left = TIME_FOR_REROLL; left > 0; left -= World.Clock.Delta)
        {
            _gadgetControllers[GadgetID.ThrowAgain].SetCooldown(1 - left / TIME_FOR_REROLL);
            yield return null;
        }
        EndTurn();
    }

    void Apply(GadgetID id)
    {
        if (_gadgetControllers[id].Aply() is not { } gadget)
            return;
        _appliedGadgets.Add(gadget);
        _roll = new GadgetsToRollApplier(_dice).Apply(id, _roll);
        ShowRoll();
        EndTurn();
    }

    void EndTurn()
    {
        bool isForced = _roll == null;
        if (isForced)
        {
            _roll = _dice.Generate();
            ShowRoll();
        }
        // The answer may lead to the next turn at once, whose selector listens anew.
        var rolled = DiceRolled;
        DiceRolled = null;
        rolled?.Invoke(new RollData([.. _appliedGadgets], isForced));
        Close(WindowResult.Yes);
    }

    public void ForceStrategy(Player player)
    {
        if (!IsClosing && Turn.Player == player)
            EndTurn();
        else
            Log.Error($"Wrong player: {player.Id}");
    }
}
