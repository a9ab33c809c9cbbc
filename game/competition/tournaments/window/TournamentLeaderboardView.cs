using Mercavia.Engine;

namespace Mercavia;

/// <summary>What is played for, what the places bring, who leads, and below it the ways to play.</summary>
public sealed partial class TournamentLeaderboardView : UIAnimatedWindowView
{
    SceneObject _about = null!,
        _harbour = null!;
    Text _description = null!,
        _place = null!;
    PrizeRow _prizes = null!;
    TileButton _play = null!,
        _info = null!;
    PricePill _price = null!;
    ProgressBar _cups = null!;
    TimerView _exchangeTimer = null!;
    Text _exchangeName = null!;

    public TournamentDataView Data { get; private set; } = null!;

    public OfferButtonView Offer { get; private set; } = null!;

    public TileButton Exchange { get; private set; } = null!;

    public TileButton Roulette { get; private set; } = null!;

    public TileButton InvestorPass { get; private set; } = null!;

    public LeaderboardTable Table { get; private set; } = null!;

    /// <summary>Somebody wants to see what a place brings, counted from 1.</summary>
    public Action<int>? ShowPrizes { get; set; }

    /// <summary>Whose prizes are shown, counted from 1.</summary>
    public int ChosenPlace { get; private set; } = 1;

    /// <summary>The prizes that can be seen.</summary>
    public IEnumerable<Item> Prizes => _prizes.Tiles;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _info.BindSource(binder, EventSource.TournamentInfoBtn, id);
        _play.BindSource(binder, EventSource.TournamentReadyBtn, id);
        Roulette.BindSource(binder, EventSource.WndTournamentRoulette, id);
        InvestorPass.BindSource(binder, EventSource.WndTournamentShowInvestorPass, id);
        Exchange.BindSource(binder, EventSource.OpenExchangeWindow, id);
    }

    /// <summary>Tells what the cup is about, in place of its picture; the same again takes it back.</summary>
    public void ToggleDescription(LocaleKey words)
    {
        _description.Translate(words);
        (_about.Active, _harbour.Active) = (!_about.Active, _about.Active);
    }

    public void ShowPlace(int place, IReadOnlyList<Thing> prizes)
    {
        ChosenPlace = place;
        _place.Say(Locales.GameUI.EventsTxtPrizesOfPlace(place));
        _prizes.Show(prizes);
        // The row is marked.
        Table.Fold(null);
    }

    /// <summary>Lets him play, or tells on the button when he can.</summary>
    /// <param name="price">Of a match.</param>
    public void ShowPlay(Tournament tournament, ITimeProvider clock, Action<PricePill> price)
    {
        bool isOn = tournament.ProgressStatus == TournamentStatus.Active;
        _play.Object.Get<TimerView>()?.Stop();
        _play.Interactable = isOn;
        price(_price);
        _price.Object.Active = isOn;
        _play.Icon.Picture = isOn ? Symbol.PlayFill : Symbol.TimerFill;
        if (isOn)
            _play.Say(Locales.GameUI.CreateroomBtnCreateMatchmaking);
        else if (tournament.ProgressStatus == TournamentStatus.Over)
            _play.Say(Locales.GameUI.EventsTxtCountdownSoon);
        else
            TimerView.On(_play).Run(clock, tournament.Changes);
    }

    /// <summary>Tells on its button when the exchange takes chests again.</summary>
    public void ShowExchange(bool isOpen, ITimeProvider clock, DateTime end)
    {
        void Show(bool isOpen) => (_exchangeTimer.Object.Active, _exchangeName.Object.Active) = (!isOpen, isOpen);
        Show(isOpen);
        if (!isOpen)
            _exchangeTimer.Run(clock, end, () => Show(true));
    }

    /// <summary>How far the player is on the way to the next tier; null hides the pass.</summary>
    public void ShowCups(float? share)
    {
        InvestorPass.Object.Active = share != null;
        _cups.Value = share ?? 0;
    }
}
