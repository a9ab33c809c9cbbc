/*
 * Runs the window of the roulette that is paid for in chips; the base class does the turning.
 * ShowButtons puts the price on the button and runs again whenever the currencies change. A press
 * asks for the payment first, and only the consent leads to the base's Spin.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The wheel that costs chips, more each time until the day ends.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndCapitalistRoulette)]
public sealed class UICapitalistRouletteController(IContext context) : UIRouletteControllerBase(context)
{
    protected override IRouletteManagerBase RouletteManager => CapitalistRouletteManager;

    protected override Phrase Description => Locales.GameUI.CapitalistRouletteTxtDescription;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        base.Initialize(binder, args);
        // Comes after the base's Initialize, because the handler draws on View, which is created
        // there.
        CurrencyDataProvider.CurrencyDataUpdated += OnCurrencyDataUpdated;
        AtClose(() => CurrencyDataProvider.CurrencyDataUpdated -= OnCurrencyDataUpdated);
    }

    void OnCurrencyDataUpdated(object? sender, bool isUnconfirmed) => ShowButtons();

    protected override void ShowButtons()
    {
        View.SpinAll.Object.Active = View.GetTicket.Object.Active = false;
        // Until the backend has told the next price, it can't be paid.
        View.Spin.Interactable = CapitalistRouletteManager.CanSpin || !IsAffordable;
        View.Spin.Spends = true;
        View.Spin.Price.Price.Coin = Coins.Chip;
        View.Spin.Price.Price.Say(Formatter.FormatInt(CapitalistRouletteManager.SpinCost));
        // A price that is too high only dulls the button. It can still be pressed, so that Spin
        // can tell what is missing.
        View.Spin.Skin.Dull = View.Spin.Price.Price.TooDear = !IsAffordable;
    }

    long Chips => CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID);

    /// <summary>
    /// One chip must be left over: at a cost of 100, 100 chips are not enough and 101 are. Spin has
    /// words of its own for the case where both are equal.
    /// </summary>
    bool IsAffordable => Chips > CapitalistRouletteManager.SpinCost;

    protected override void Spin()
    {
        // The consent may come later, but base.Spin ends in Turn, which checks IsSpinning and
        // CanSpin again.
        if (IsAffordable)
            AtClose(
                LobbyUIManager.AskToPay(
                    Mercavia.Wheels.Capitalist,
                    Locales.GameUI.CapitalistRouletteTxtHeader,
                    VirtualCurrency.Chips,
                    Formatter.FormatInt(CapitalistRouletteManager.SpinCost),
                    base.Spin
                )
            );
        else
            LobbyUIManager.TellNotEnough(
                VirtualCurrency.Chips,
                Chips == CapitalistRouletteManager.SpinCost ? Localization.GetRxLocale("capitalist_roulette_last_chip") : null
            );
    }
}
