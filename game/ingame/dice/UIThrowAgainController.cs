using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Gives a player a moment to throw again the dice that lie there. Who has no booster for it isn't asked.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndThrowAgain)]
public sealed class UIThrowAgainController(IContext context, GadgetManager gadgets, GameView match)
    : TurnWindow<ThrowAgainTurnConfig, AppliedGadget?>(context)
{
    /// <summary>Seconds in which a throw can be taken back.</summary>
    const float TIME_FOR_REROLL = 4;

    GadgetController _again = null!;

    protected override AppliedGadget? NoAnswer => null;

    protected override void Open(IUIBinder binder, object?[] more)
    {
        var view = CreateView<UIThrowDice>(binder, WindowNames.UIThrowDice, GUILayer.TopWindows);
        view.ShowThrown();
        foreach (var button in view.Gadgets.Values)
            button.ShowGadget(false);
        _again = gadgets.GetGadgetController(GadgetID.ThrowAgain, Turn.Player, view.Gadgets[GadgetID.ThrowAgain]);
        AtClose(gadgets.ResetButtonsAndWidgets);
        if (!_again.CanUse)
        {
            Answer(null);
            return;
        }
        _again.IsShownByGameplay = true;
        foreach (var widget in view.Widgets)
            gadgets.SetupWidget(widget);
        // The tray lies where the sum stands, and the cell that it leads to tells it too.
        match.CloseDiceSum();
        view.Follow(match.ZoomService);
        view.ShowOffer();
        view.StartRoutine(CountDown());
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndDiceThrowConfirmBtn, () => Answer(null));
        binder.BindAction(EventSource.WndDiceThrowReRollBtn, () =>
        {
            if (_again.Aply() is not { } gadget)
                return;
            match.CastDice(Turn.Player);
            Answer(gadget);
        });
    }

    IEnumerator CountDown()
    {
        for (float left = TIME_FOR_REROLL; left > 0; left -= World.Clock.Delta)
        {
            _again.SetCooldown(1 - left / TIME_FOR_REROLL);
            yield return null;
        }
        Answer(null);
    }
}
