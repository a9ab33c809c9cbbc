using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a pointer would do to the button of a booster.</summary>
public enum GadgetEventSource
{
    Click = 0,
    HighlightOn = 1,
    HighlightOff = 2,
}

/// <summary>Presses a booster of the dice, or shows what it would do, wherever the focus is.</summary>
[LinkAction(NavigationLink.ActionType.GadgetButton)]
public sealed class GadgetButtonAction(UIThrowDice throwDiceUI, GadgetID gadget, GadgetEventSource source = GadgetEventSource.Click)
    : NavigationAction
{
    public override void Do()
    {
        if (!throwDiceUI.Alive() || throwDiceUI.Gadgets.GetValueOrDefault(gadget)?.Button is not { ActiveAndEnabled: true } button)
            return;
        if (source == GadgetEventSource.Click)
            button.Click();
        else
            World.Pointers.Send(button.Object, source == GadgetEventSource.HighlightOn ? PointerKind.Enter : PointerKind.Leave);
    }
}

/// <summary>Has another card drawn, wherever the focus is.</summary>
[LinkAction(NavigationLink.ActionType.SwitchCardButton)]
public sealed class SwitchCardButtonAction(UICardView? cardViewUI) : NavigationAction
{
    public override void Do()
    {
        if (cardViewUI.Alive())
            cardViewUI.SwapGadget.Button.Click();
        else
            Log.Error("CardViewUI is not found!");
    }
}
