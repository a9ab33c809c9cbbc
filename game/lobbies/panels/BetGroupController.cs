using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The stakes of a lobby where a host chooses for others too. One for the whole program: a lobby puts it into its place with
/// <see cref="Initialize"/>, and lets it go with <see cref="Release"/>.
/// </summary>
public sealed class BetGroupController(IContext context) : Entity(context)
{
    const int COLUMNS_COUNT = 2;

    IUIBinder? _binder;
    TeamBetPanelView? _view;
    bool _isHost,
        _isFixed;
    int _stake;
    Stakes _prize;

    /// <summary>The player pressed a bet that he can't pay.</summary>
    public event Action? InsufficientFunds;

    /// <summary>Tells the place and the value of a bet that he can pay.</summary>
    public event Action<int, int>? BetChanged;

    IReadOnlyList<IBetButton> Buttons => _view.Alive() ? _view.ButtonsArray : [];

    /// <param name="isHost">Others only look on.</param>
    public void Initialize(IUIBinder binder, SceneObject parent, bool isHost, BetMode mode)
    {
        (_binder, _isHost) = (binder, isHost);
        _view = parent.GetInChildren<TeamBetPanelView>(alsoHidden: true)
            ?? World.Templates.Get(TeamBetPanelView.Name)!.Instantiate<TeamBetPanelView>(parent);
        _view.SetBetGridTemplate(COLUMNS_COUNT);
        UpdateTeamMode(mode);
        _view.BindInteractiveUIElements(binder);
        FillItems(mode);
    }

    void UpdateTeamMode(BetMode mode)
    {
        _view!.ShowBetButton(mode != BetMode.ModeTeam);
        _view.SetInteractable(mode != BetMode.ModeTeam);
    }

    /// <summary>Offers the bets of a kind of lobby.</summary>
    public void FillItems(BetMode mode)
    {
        if (!_view.Alive())
            return;
        BetChecker.Initialize(mode);
        _view.SetBets(BetChecker.Values);
        _view.BindButtons(_binder!);
        for (int i = 0; i < Buttons.Count; i++)
            _binder!.BindAction(EventSource.WndDummyWithBetSelectBet, OnBetButtonClicked, i);
    }

    // The button that was on tells too, when it goes off.
    void OnBetButtonClicked(int id)
    {
        if (id.InRange(Buttons) && Buttons[id].IsActive)
            BetIndicesRangeSet(id);
    }

    void BetIndicesRangeSet(int id)
    {
        if (id <= BetChecker.MaxPossibleBetIndex)
        {
            BetChanged.Raise(World, id, BetChecker.GetBetValueByIndex(id));
            return;
        }
        Select(_stake, _prize);
        InsufficientFunds.Raise(World);
    }

    /// <summary>Shows which bet is chosen. A host may have named one that isn't offered.</summary>
    /// <param name="prize">As in <see cref="StakeLobbyModel.Prize"/>.</param>
    public void Select(int stake, Stakes prize)
    {
        (_stake, _prize) = (stake, prize);
        foreach (var (button, value) in Buttons.Zip(BetChecker.Values))
            if (value == stake)
                button.SelectWithoutEvent();
        if (_isFixed)
            ShowAlone();
    }

    void ShowAlone() => _view.OrNull()?.ShowAlone(_stake, _prize, isShared: true);

    public void SetPlayerCount(int index, int count)
    {
        if (index.InRange(Buttons))
            Buttons[index].SetPlayersCount(count);
    }

    public void SetLobbyPlayersCount(int? playersCount) => _view.OrNull()?.SetAwaitingPlayers(playersCount);

    /// <param name="bet">0 shows none.</param>
    public void SetLobbyCurrentMaxBet(int bet) => _view.OrNull()?.SetMaxBet(bet);

    public void SetBetMode(BetMode mode)
    {
        if (!_view.Alive())
            return;
        UpdateTeamMode(mode);
        if (mode == BetMode.ModeSoloHighBet)
            _view.SetSelectBetModeText(Locales.GameUI.GuiBtnBack);
        else if (mode == BetMode.ModeSoloLowBet)
            _view.SetSelectBetModeText(Locales.GameUI.LobbyBtnCreateYourTable);
        else if (mode != BetMode.ModeTeam)
            Log.Warning($"Localization key for bet mode {mode} was not defined");
        UpdateAvailableBets();
    }

    /// <inheritdoc cref="ChosenStake.ShowTerms"/>
    public void ShowTerms(bool isOpen, bool isForHonour) => _view.OrNull()?.ShowTerms(isOpen, isForHonour);

    /// <summary>While nothing can be chosen, the stake stands alone.</summary>
    public void SetInteractable(bool isInteractable)
    {
        _isFixed = !isInteractable;
        if (isInteractable)
            _view.OrNull()?.ShowChoice();
        else
            ShowAlone();
        foreach (var button in Buttons)
            button.Enable(isInteractable, false);
        _view.OrNull()?.SetInteractable(isInteractable);
    }

    /// <summary>Shows what the host can pay. What he can't pay says so when it is pressed.</summary>
    public void UpdateAvailableBets()
    {
        _isFixed = false;
        _view.OrNull()?.ShowChoice();
        foreach (var button in Buttons)
            button.Enable(_isHost && BetChecker.CanSetBetIndex(button.Id), _isHost);
    }

    public void Release()
    {
        (InsufficientFunds, BetChanged) = (null, null);
        _view.OrNull()?.SetBets([]);
        _view = null;
    }
}
