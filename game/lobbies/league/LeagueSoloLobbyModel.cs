using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds a rival for a match of the chosen league, on its own board. Whom the player has met often enough this week is passed over.</summary>
public sealed class LeagueSoloLobbyModel(IContext context) : TableLobbyModel(context)
{
    /// <summary>Percent to which music steps back while the match is counted down to, and the seconds that it takes.</summary>
    const float MUSIC_FADE_VALUE = 30,
        MUSIC_FADE_DURATION = 4;

    ILeague? _league;
    Tween? _fade;
    bool _isMusicLow;

    protected override LogicAtomWindowLobby Lobby => LogicAtomWindowLobby.WndLeaguesLobby;

    protected override GadgetsMode GadgetsMode => GadgetsMode.Custom;

    protected override int Stake => _league?.Bet ?? 0;

    protected override int NewSeats => MatchmakingConst.PlayersInLeagueSoloGame;

    protected override bool CanPay => _league != null && base.CanPay;

    public override GameModeSettings MatchingConfig
    {
        get
        {
            var mode = new GameModeSettings { League = true };
            if (_league != null)
            {
                if (MapSet.Definitions.FirstOrDefault(board => board.Map == _league.Map.Map) is { } board)
                    mode.TakeBoard(World, board);
                (mode.BetIndex, mode.BetValue) = (BetChecker.GetIndexByBetValue(_league.Bet), _league.Bet);
            }
            mode.GadgetsMode = GadgetsMode;
            StartupManager.Modify(mode, "");
            return mode;
        }
    }

    /// <summary>
    /// What he reads while nobody has come yet. Whom he has met often may be looking for a rival just now, and both wonder why they don't find each other.
    /// </summary>
    public Phrase SearchNote =>
        IsForHonour ? (LocaleKey)"lobby_txt_for_honour"
        : RoomManagement.Avoided.Count > 0 ? Phrase.Of(Localization.GetRxLocale("lobby_txt_met_often", Services.Leagues.MeetingsAWeek))
        : Advice is { IsEmpty: false } advice ? advice
        : Locales.GameUI.LobbyTxtWaiting;

    /// <summary>The league has its own.</summary>
    public override void ChangeMapSettings(IMapDefinition map, UserMapData? made) { }

    public override void Initialize(LobbyParams lobby)
    {
        BetChecker.Initialize(BetMode.Leagues);
        base.Initialize(lobby);
        CountdownChanged += (isRunning, _) => LowerMusic(isRunning);
    }

    public override void Release()
    {
        base.Release();
        RoomManagement.Avoided = [];
        LowerMusic(false);
    }

    /// <summary>Where he wants to play. Whoever has a table already stays there.</summary>
    public void SetLeague(ILeague? league)
    {
        if (IsPlay)
            return;
        _league = league;
        if (CurrentState == PlayButtonState.Play)
            UpdatePlayButtonState(PlayButtonState.Play);
    }

    protected override ICommand CreateSearch(GameModeSettings config, CancellationToken giveUp) =>
        new SequenceCommand { new AvoidCommand(Context, _league!.ID, giveUp), base.CreateSearch(config, giveUp) };

    // The options keep what the player has set there.
    void LowerMusic(bool isLow)
    {
        if (isLow == _isMusicLow)
            return;
        _isMusicLow = isLow;
        _fade?.Kill();
        float usual = Variables.MusicVolume;
        // Nobody would hear it over the music.
        void Travel()
        {
            if (isLow)
                AudioManager?.PlayFx(Sounds.PlayerTravel);
        }
        if (usual <= MUSIC_FADE_VALUE)
        {
            Travel();
            return;
        }
        var (from, to) = isLow ? (usual, MUSIC_FADE_VALUE) : (MUSIC_FADE_VALUE, usual);
        _fade = World
            .Tweens.To(from, to, MUSIC_FADE_DURATION, volume => AudioManager?.SetMusicVolume(volume))
            .By(Eases.Linear)
            .Then(Travel);
    }

    /// <summary>Asks whom the player can't meet in a league this week.</summary>
    sealed class AvoidCommand(IContext context, string league, CancellationToken giveUp) : Command(context)
    {
        protected override void OnExecute(object?[] args) => LeaguesService.ExcludingPlayers.GetExcludedPlayers(league, players =>
            {
                // He may be somewhere else by now, where he can meet them.
                if (!giveUp.IsCancellationRequested)
                    RoomManagement.Avoided = players;
                Complete();
            });
    }
}
