/*
 * Opens the tray for one turn and turns a click into a single RollData. Open fetches a controller
 * for each booster, and the bound actions look them up when an event comes. A plain click, a
 * booster and a forced throw all end in Throw, which casts the dice, tells the listener and closes
 * the window.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Lets a player throw his dice, and bend the throw with boosters. What they show nobody knows before everybody's board throws them; until
/// then he has them in his hand.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndDiceThrow)]
public sealed class UIThrowDiceController(IContext context, GadgetManager gadgets, GameView match)
    : TurnWindow<ThrowDiceTurnConfig>(context),
        IThrowDiceStrategySelector
{
    /// <summary>
    /// Filled by Open and emptied at closing, so it holds controllers only while the window is
    /// open.
    /// </summary>
    readonly Dictionary<GadgetID, GadgetController> _gadgetControllers = new();
    UIThrowDice _view = null!;

    /// <summary>
    /// Serves one throw: Throw empties it before it calls the listeners, so each turn has to
    /// subscribe again.
    /// </summary>
    public event Action<RollData>? DiceRolled;

    BoardManagerEvents Events => match.Board.Events;

    protected override void Open(IUIBinder binder, object?[] more)
    {
        _view = CreateView<UIThrowDice>(binder, WindowNames.UIThrowDice, GUILayer.TopWindows);
        foreach (var (id, button) in _view.Gadgets)
            _gadgetControllers[id] = gadgets.GetGadgetController(id, Turn.Player, button);
        _gadgetControllers[GadgetID.Double].SetCooldown(Turn.PairAvailability);
        // Only 0 enables the double; with 2, say, the button gets 2 as its cooldown and stays
        // disabled.
        _gadgetControllers[GadgetID.Double].IsEnabledByGameplay = Turn.PairAvailability == 0;
        // Throwing again makes sense only once dice lie there, so its button is hidden in this
        // window.
        foreach (var (id, controller) in _gadgetControllers)
            controller.IsShownByGameplay = id != GadgetID.ThrowAgain;
        foreach (var widget in _view.Widgets)
            gadgets.SetupWidget(widget);
        AtClose(() =>
        {
            _gadgetControllers.Clear();
            gadgets.ResetButtonsAndWidgets();
        });
        _view.Follow(match.ZoomService);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndDiceThrowThrowBtn, () => Throw([], isForced: false));
        void Bind(GadgetID gadget, EventSource click) => binder.BindAction(click, () => Apply(gadget));
        Bind(GadgetID.Odd, EventSource.WndDiceThrowOddBtn);
        Bind(GadgetID.Even, EventSource.WndDiceThrowEvenBtn);
        Bind(GadgetID.Double, EventSource.WndDiceThrowPairBtn);
        // A double has an even sum.
        BindHighlight(EventSource.WndDiceThrowOddHighlightOn, EventSource.WndDiceThrowOddHighlightOff, GadgetID.Odd);
        BindHighlight(EventSource.WndDiceThrowEvenHighlightOn, EventSource.WndDiceThrowEvenHighlightOff, GadgetID.Even);
        BindHighlight(EventSource.WndDiceThrowPairHighlightOn, EventSource.WndDiceThrowPairHighlightOff, GadgetID.Double);

        void BindHighlight(EventSource over, EventSource away, GadgetID gadget)
        {
            binder.BindAction(over, () =>
            {
                // An unusable booster promises no cells. Only Odd asks for odd ones, Even and
                // Double for the others.
                if (_gadgetControllers[gadget].CanUse)
                    Events.StartHighlightingCells(Turn.Player, isOdd: gadget == GadgetID.Odd, isBlink: false);
            });
            binder.BindAction(away, () => Events.StopHighlightingCells());
        }
    }

    void Apply(GadgetID id)
    {
        // When the booster yields nothing, no dice are thrown and the window stays open for
        // another choice.
        if (_gadgetControllers[id].Aply() is { } gadget)
            Throw([gadget], isForced: false);
    }

    void Throw(IReadOnlyList<AppliedGadget> applied, bool isForced)
    {
        // A click comes while the pointer is still over the booster, so the highlight can't wait
        // for it to leave.
        Events.StopHighlightingCells();
        match.CastDice(Turn.Player);
        // The answer may lead to the next turn at once, whose selector listens anew.
        var rolled = DiceRolled;
        DiceRolled = null;
        rolled?.Invoke(new RollData(applied, isForced));
        Close(WindowResult.Yes);
    }

    public void ForceStrategy(Player player)
    {
        // Throws without boosters, and only while the window is open in this player's turn;
        // otherwise it just logs.
        if (!IsClosing && Turn.Player == player)
            Throw([], isForced: true);
        else
            Log.Error($"Wrong player: {player.Id}");
    }
}
