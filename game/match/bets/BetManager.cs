using System.Text.Json;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A match as the backend sees it. The player's stake is set aside while he looks for company, taken when the room service begins the match, and
/// paid out when it ends: the backend plays the match again to know who won.
/// </summary>
public sealed class BetManager(IContext context) : Entity(context)
{
    const int MAX_FINISH_FAILS_COUNTER = 3;

    /// <summary>Seconds until the result is asked for again, and four times as many until the last time: the judges may not have read the end yet.</summary>
    const float FinishInterval = 2;

    /// <summary>Seconds after which a stake is asked back again.</summary>
    const float CancelInterval = 5;

    int _searches;

    // A stake is on its way back, and what is to be set aside after that: else the late word would take back the new one.
    int _cancels;
    Action? _next;

    /// <summary>What is set aside for the search.</summary>
    GameInfo? _stake;

    // He wants it back, whether that was heard or not.
    bool _isGivenUp;

    // His chips before they were set aside, and again from the moment when he takes them back until his purse shows them.
    int _chips,
        _returning;

    /// <summary>What he can stake. His purse doesn't show at once what he has taken back, and a match may still take it.</summary>
    public int Chips => Math.Max(Purse, _returning);

    int Purse => CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID);

    /// <summary>To the last search; none before it's there, or when there never was one.</summary>
    public StakeAnswer LastAnswer { get; private set; }

    /// <summary>Tells whether the stake of the last search is set aside.</summary>
    public event Action<bool>? BetConfirmed;

    /// <summary>A stake was set aside.</summary>
    public event Action<GameInfo>? BetSetAside;

    /// <summary>It came back: no match was found, or none began.</summary>
    public event Action<GameInfo>? BetReturned;

    /// <summary>The match can begin: everybody has paid.</summary>
    public event Action? StartSucceeded;

    /// <summary>There is no match, and nobody has paid.</summary>
    public event Action? StartCanceled;

    /// <summary>The backend has settled a match.</summary>
    public event Action<ResultWindowData>? GameFinished;

    /// <summary>A match was broken off, whatever this client has seen of it: everybody has his stake back.</summary>
    public event Action? GameVoided;

    /// <summary>The backend doesn't say how a match ended. It settles it all the same, as soon as it can.</summary>
    public event Action? UnableToFinishGame;

    /// <summary>The room where the player has agreed to stake what is set aside; null for none.</summary>
    public string? Table { get; set; }

    /// <summary>Whether the player has set aside what is staked at his table, by his own word for it, and nothing came of it yet.</summary>
    public bool HasStakeFor(GameModeSettings mode) =>
        !_isGivenUp && _stake?.Bet is { } bet && bet.Amount == mode.BetValue && Table == RoomManagement.CurrentRoom?.Id;

    public void ReadyToStart(GameModeSettings search)
    {
        LastAnswer = StakeAnswer.None;
        // Nobody has said yet what became of the last one: nothing else is set aside before.
        if (_cancels == 0 && _stake != null && _isGivenUp)
            CancelReadyToStart();
        if (_cancels > 0)
        {
            _searches++;
            _next = () => ReadyToStart(search);
            return;
        }
        int number = ++_searches;
        void Hear(StakeAnswer answer)
        {
            if (number != _searches)
                return;
            LastAnswer = answer;
            bool isSetAside = answer == StakeAnswer.SetAside;
            if (isSetAside)
            {
                (_chips, _returning) = (Chips, 0);
                CurrencyDataProvider.SetWage(VirtualCurrency.Chips.ID, search.BetValue);
            }
            BetConfirmed.Raise(World, isSetAside);
        }
        var call = CloudScripts.ReadyToStartV3.WithPayload(GetGameInfo(search, search.GadgetsMode != GadgetsMode.NoGadgets));
        GameService.ExecuteCloudScript(
            call.OnSuccess(stake =>
                {
                    (_stake, _isGivenUp) = (stake, number != _searches);
                    BetSetAside.Raise(World, stake);
                    Hear(StakeAnswer.SetAside);
                })
                .OnFailure(() =>
                    Hear(
                        call.Error is not { } error ? StakeAnswer.Refused
                        : error.IsTransport ? StakeAnswer.None
                        : StakeAnswer.Failed
                    )
                )
        );
    }

    /// <summary>Nothing came of the search. Also good when there was none.</summary>
    public void CancelReadyToStart()
    {
        int number = ++_searches;
        if (!_isGivenUp && _stake != null)
        {
            _returning = _chips;
            CurrencyDataProvider.CurrencyDataUpdated += LookIntoPurse;
        }
        _isGivenUp = true;
        _next = null;
        _cancels++;
        var call = CloudScripts.CancelReadyToStartV2.MakeSeveralAttempts();
        GameService.ExecuteCloudScript(
            call.OnAnyResult(() => _cancels--)
                .OnSuccess(_ => Hear(isReturned: true))
                .OnFailure(error =>
                {
                    if (call.Error == null)
                    {
                        Hear(isReturned: false);
                        return;
                    }
                    Log.Error("BetManager. CancelReadyToStart. OnError. Can't cancel: " + error);
                    // As long as nobody answers, a match may have begun with it.
                    CoroutineManager.WaitForSeconds(CancelInterval, () =>
                    {
                        if (number == _searches && _stake != null)
                            CancelReadyToStart();
                    });
                    if (_stake != null && _next != null && _cancels == 0)
                    {
                        _next = null;
                        LastAnswer = StakeAnswer.None;
                        BetConfirmed.Raise(World, false);
                    }
                    else
                        GoOn();
                })
        );

        void Hear(bool isReturned)
        {
            Log.Info("BetManager. CancelReadyToStart. OnSuccess");
            var stake = _stake;
            _stake = null;
            CurrencyDataProvider.SetWage(VirtualCurrency.Chips.ID, 0);
            if (stake != null && !isReturned)
            {
                // His word came too late, over a slow line: the match has begun with him, whatever he looks for by now.
                _returning = 0;
                CurrencyDataProvider.RequestUpdatedData();
                new RunningMatch(Context).FindStake(GoOn);
                return;
            }
            if (stake != null)
                BetReturned.Raise(World, stake);
            GoOn();
        }
    }

    void LookIntoPurse(object? sender, bool isFakeUpdate)
    {
        // Once the stake is back the purse holds, whatever he has bought meanwhile.
        if (Purse < _returning && (_stake != null || !isFakeUpdate))
            return;
        CurrencyDataProvider.CurrencyDataUpdated -= LookIntoPurse;
        _returning = 0;
    }

    void GoOn()
    {
        if (_cancels > 0)
            return;
        var next = _next;
        _next = null;
        next?.Invoke();
    }

    /// <summary>Makes a room a match at the backend; see <see cref="StartSucceeded"/>. All its clients call it.</summary>
    public void StartGame(RoomSettings room)
    {
        Log.Info("#BetManager; StartGame Begin");
        if (!room.GameModeSettings.IsNoBetMode())
        {
            Open(room);
            return;
        }
        // It was for another table.
        if (_stake != null)
            CancelReadyToStart();
        // Nobody waits for the answer: there is nothing to pay.
        string master = room.RoomPlayersSettings.GetRoomPlayerInfo(room.MasterClientId)?.GameServiceId ?? "";
        GameService.ExecuteCloudScript(CloudScripts.StartGameV2NoBet.WithPayload(GetStartInfo(room) with { Master = master }));
        StartSucceeded.Raise(World);
    }

    // The room service has taken the stakes. Whoever sat there and has none in it is told so.
    void Open(RoomSettings room)
    {
        void End(bool isOpen)
        {
            // The player has gone elsewhere, and may have set another stake aside.
            if (StartupManager.CurrentRoomSettings != room)
                return;
            Log.Info($"The backend has {(isOpen ? "opened" : "refused")} the match in {room.RoomId}");
            if (!isOpen)
            {
                CancelReadyToStart();
                StartCanceled.Raise(World);
                return;
            }
            _stake = null;
            _returning = 0;
            CurrencyDataProvider.RequestUpdatedData();
            TellOfStart(room);
            StartSucceeded.Raise(World);
        }
        var call = CloudScripts.StartGameV2.WithPayload(GetStartInfo(room)).MakeSeveralAttempts();
        GameService.ExecuteCloudScript(
            call.OnSuccess(() => End(true))
                .OnFailure(error =>
                {
                    Log.Error("Can't start game with bet: " + error);
                    // The room has told that the match begins: silence changes nothing about that.
                    End(call.Error != null);
                })
        );
    }

    void TellOfStart(RoomSettings room)
    {
        var info = GetStartInfo(room) with { RoomId = room.RoomName };
        Log.Info($"#BetManager; startGameParams is {BackendJson.Write(info)}");
        GameService.ExecuteCloudScript(
            CloudScripts
                .SetGameStartInfo.WithPayload(info)
                .OnSuccess(() => Log.Info("#BetManager; SetGameStartInfo executed successfully"))
                .OnFailure(error => Log.Error("#BetManager;  SetGameStartInfo fail; error : " + error))
        );
    }

    /// <summary>Asks how a match with a bet ended, and what everybody gets; see <see cref="GameFinished"/>.</summary>
    /// <param name="seen">How it ended on this client's board.</param>
    public void FinishGame(RoomSettings room, ResultWindowData seen)
    {
        Log.Info($"BetManager.FinishGame, winners count: {seen.Winners.Count}");
        ChipStatisticManager.IncreasePlayedGamesCount();
        var mode = GetGameInfo(room.GameModeSettings, $"{room.GameModeSettings.GadgetsMode}");
        var result = new FinishGameRequest(
            StartupManager.IdForJoin ?? "",
            $"{seen.Winners.Select(line => line.WinType).FirstOrDefault(type => type != WinType.None)}",
            seen.Winners.FirstOrDefault()?.PlayerSlot ?? "",
            mode.GameSettings,
            mode.Bet
        );
        int fails = 0;
        Ask();

        // Whoever asks, the answer is the same, and everything is paid once.
        void Ask() =>
            GameService.ExecuteCloudScript(
                CloudScripts.FinishGameV2.WithPayload(result).MakeSeveralAttempts(10).OnSuccess(Finish).OnFailure(Fail)
            );

        void Finish(FinishGameResponse response)
        {
            // He may be in the menu already.
            CurrencyDataProvider.RequestUpdatedData();
            // The winner may have staked at another table since. In a tournament there are cups for the others.
            if (!room.GameModeSettings.Tournament && !response.Players.Any(static player => player.Win) || response.Players.Count == 0)
            {
                Log.Error("No winners at cloud script was found!");
                GameVoided.Raise(World);
                return;
            }
            var settled = response.Settle(seen);
            var data = new GameFinishData(room.RoomName, JsonElement.Parse(JsonParser.Serialize(settled)));
            GameService.ExecuteCloudScript(CloudScripts.SaveGameFinishData.WithPayload(BackendJson.Write(data)).MakeSeveralAttempts());
            GameFinished.Raise(World, settled);
        }

        void Fail(string error)
        {
            Log.Error("Error on finish game: " + error);
            if (++fails < MAX_FINISH_FAILS_COUNTER)
                CoroutineManager.WaitForSeconds(FinishInterval * fails * fails, Ask);
            else
                UnableToFinishGame.Raise(World);
        }
    }

    StartGameInfo GetStartInfo(RoomSettings room) =>
        new(
            StartupManager.IdForJoin ?? "",
            room.IsMaster,
            [.. room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => seat.GameServiceId ?? "")],
            room.GameModeSettings.MapSettings.TableName,
            GetGameInfo(room.GameModeSettings, $"{room.GameModeSettings.GadgetsMode}")
        );

    /// <param name="gadgets">A search only says whether there are any.</param>
    static GameInfo GetGameInfo(GameModeSettings mode, object gadgets) =>
        new(
            new($"{mode.TimeMode}", mode.ModeTwoWithTwo, gadgets, mode.Tournament, mode.League),
            mode.Tournament ? null : new(VirtualCurrency.Chips.ID, mode.BetValue)
        );
}
