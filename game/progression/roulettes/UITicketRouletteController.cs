using Mercavia.Engine;

namespace Mercavia;

/// <summary>A wheel that is turned for tickets: also for all at once, and more can be had for things.</summary>
public abstract class UITicketRouletteController(IContext context) : UIRouletteControllerBase(context)
{
    protected abstract IFortuneRouletteManager TicketRoulette { get; }

    protected sealed override IRouletteManagerBase RouletteManager => TicketRoulette;

    /// <summary>Where tickets are to be had.</summary>
    protected abstract LogicAtomWindowLobby Exchange { get; }

    protected abstract Picture Ticket { get; }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        // The wheel turns once for all of them.
        binder.BindAction(EventSource.WndFortuneRouletteSpinAll, () => Turn(TicketRoulette.GetRouletteRewardsForAllSpins), WindowId);
        binder.BindAction(EventSource.WndFortuneRouletteGetSpinTicket, () => LobbyUIManager.ShowWindow(Exchange), WindowId);
    }

    /// <summary>Each day begins with a turn that costs nothing.</summary>
    protected virtual bool IsFreeEachDay => false;

    protected override void ShowButtons()
    {
        var wheel = TicketRoulette;
        bool waits = !IsSpinning && !wheel.CanSpin && (IsFreeEachDay || wheel.SpinsLeft == 0);
        View.ShowSpin(wheel.CanSpin, TimeProvider, waits ? wheel.EndDate : null);
        View.Spin.Price.Price.Coin = Ticket;
        View.Spin.Price.Price.Say(Formatter.Progress($"{wheel.SpinTickets}", $"{wheel.MaxSpins}"));
        View.SpinAll.Interactable = !IsSpinning && wheel is { CanSpin: true, SpinTickets: > 1, SpinsLeft: > 1 };
        // One countdown is enough.
        View.ShowTickets(!IsSpinning && wheel.CanGetMoreTickets, TimeProvider, wheel.CanGetMoreTickets || waits ? null : wheel.EndDate);
    }
}

/// <summary>The wheel that everybody can turn once a day.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMainMenuFortuneRoulette)]
public sealed class UIFortuneRouletteController(IContext context) : UITicketRouletteController(context)
{
    protected override IFortuneRouletteManager TicketRoulette => FortuneRouletteManager;

    protected override Phrase Description => Locales.GameUI.FortuneRouletteTxtDescription;

    protected override LogicAtomWindowLobby Exchange => LogicAtomWindowLobby.WndExchangeLootboxesForFortuneRouletteSpins;

    protected override Picture Ticket => Emoji.FourLeafClover;

    protected override bool IsFreeEachDay => true;
}

/// <summary>The wheel that takes pieces that somebody has to spare.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndTournamentRoulette)]
public sealed class UITournamentRouletteController(IContext context) : UITicketRouletteController(context)
{
    protected override IFortuneRouletteManager TicketRoulette => TournamentRouletteManager;

    protected override Phrase Description => Locales.GameUI.TournamentRouletteTxtDescription;

    protected override LogicAtomWindowLobby Exchange => LogicAtomWindowLobby.WndExchangeSkinsForTournamentRouletteSpins;

    protected override Picture Ticket => Emoji.Trophy;
}
