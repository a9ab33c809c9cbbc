using Mercavia.Engine;

namespace Mercavia;

/// <summary>What is played for, what the places bring, who leads, and below it the ways to play.</summary>
public sealed partial class TournamentLeaderboardView : UIAnimatedWindowView
{
    readonly Text[] _steps = new Text[MatchmakingConst.MaxPlayersInGameRoom];
    SceneObject _about = null!,
        _harbour = null!;
    Text _description = null!,
        _rules = null!,
        _place = null!;
    PrizeRow _prizes = null!;
    TileButton _info = null!;
    ProgressBar _cups = null!;

    public TournamentDataView Data { get; private set; } = null!;

    public OfferButtonView Offer { get; private set; } = null!;

    public LootboxConsumeButton Play { get; private set; } = null!;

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
        Play.BindSource(binder, EventSource.TournamentReadyBtn, id);
        Roulette.BindSource(binder, EventSource.WndTournamentRoulette, id);
        InvestorPass.BindSource(binder, EventSource.WndTournamentShowInvestorPass, id);
        Exchange.BindSource(binder, EventSource.OpenExchangeWindow, id);
    }

    /// <summary>Tells what the cup is about and how it's won, in place of its picture; the same again takes it back.</summary>
    public void ToggleDescription(LocaleKey words, Phrase rules)
    {
        _description.Translate(words);
        _rules.Say(rules);
        (_about.Active, _harbour.Active) = (!_about.Active, _about.Active);
    }

    public void ShowPlace(int place, IReadOnlyList<Thing> prizes)
    {
        ChosenPlace = place;
        _place.Say(Locales.GameUI.EventsTxtPrizesOfPlace(place));
        _prizes.Show(prizes);
        // The row is marked.
        Table.Refresh();
    }

    /// <summary>Lets him play, or tells on the button when he can.</summary>
    public void ShowPlay(Tournament tournament, ITimeProvider clock)
    {
        bool isOn = tournament.ProgressStatus == TournamentStatus.Active;
        Play.Object.Get<TimerView>()?.Stop();
        (Play.Interactable, Play.Price.Object.Active) = (isOn, isOn);
        Play.Icon.Picture = isOn ? Symbol.PlayFill : Symbol.TimerFill;
        if (isOn)
            Play.Say(Locales.GameUI.CreateroomBtnCreateMatchmaking);
        else if (tournament.ProgressStatus == TournamentStatus.Over)
            Play.Say(Locales.GameUI.EventsTxtCountdownSoon);
        else
            TimerView.On(Play).Run(clock, tournament.Changes);
    }

    /// <summary>Tells on the button of the exchange or the wheel when there is something to do again.</summary>
    /// <param name="next">Null while there is.</param>
    public static void ShowWait(TileButton way, ITimeProvider clock, DateTime? next)
    {
        var timer = way.Face.GetAllInChildren<TimerView>(alsoHidden: true).First();
        timer.Object.Active = next != null;
        way.Face.GetAllInChildren<Art>(alsoHidden: true).First().Rect.AnchorMin = new(.18f, next == null ? .27f : LowArt);
        if (next != null)
            timer.Run(clock, next.Value, () => ShowWait(way, clock, null));
    }

    /// <param name="cups">That a match brings now, by place.</param>
    void ShowSteps(IReadOnlyList<int> cups)
    {
        foreach (var (step, count) in _steps.Zip(cups))
            step.Content = Formatter.FormatInt(count);
    }

    /// <summary>How many cups the player has on the way to the next tier of the pass.</summary>
    /// <param name="needs">None when he has reached them all.</param>
    public void ShowPass(bool isOn, int has, int? needs)
    {
        InvestorPass.Object.Active = isOn;
        _cups.Show(has, needs);
    }
}
