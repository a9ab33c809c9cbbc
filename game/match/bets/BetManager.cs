using System.Text.Json;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A match as the backend sees it. Before the player looks for company it says whether he can pay. It takes his stake when the room service begins the
/// match, and pays out when that ends: it plays the match again to know who won.
/// </summary>
public sealed class BetManager(IContext context) : Entity(context)
{
    const int MAX_FINISH_FAILS_COUNTER = 3;

    /// <summary>Seconds until the result is asked for again, and four times as many until the last time: the judges may not have read the end yet.</summary>
    const float FinishInterval = 2;

    int _searches;

    // What he plays for, until he gives it up or has paid. His purse shows what is left beside it.
    GameInfo? _stake;

    /// <summary>To the last search; none before it's there, or when there never was one.</summary>
    public StakeAnswer LastAnswer { get; private set; }

    /// <summary>If the server's own players come, he plays with them for honour: between him and them stakes go back.</summary>
    public bool IsForHonour => _stake is { Bet.IsForHonour: true };

    /// <summary>Tells what the player plays for, or null when he can't pay or nobody can tell; see <see cref="LastAnswer"/>.</summary>
    public event Action<GameInfo?>? BetConfirmed;

    /// <summary>He doesn't play for that any more.</summary>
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

    /// <summary>Asks whether the player can pay. Gives false, too, when he has given up meanwhile.</summary>
    public Task<bool> ReadyToStart(GameModeSettings search)
    {
        var canPay = new TaskCompletionSource<bool>();
        LastAnswer = StakeAnswer.None;
        int number = ++_searches;
        void Hear(StakeAnswer answer, GameInfo? stake = null)
        {
            if (number == _searches)
            {
                (LastAnswer, _stake) = (answer, stake);
                if (stake != null)
                    CurrencyDataProvider.SetWage(VirtualCurrency.Chips.ID, search.BetValue);
                BetConfirmed.Raise(World, stake);
            }
            canPay.SetResult(number == _searches && stake != null);
        }
        var call = CloudScripts.ReadyToStartV3.WithPayload(GetGameInfo(search, search.GadgetsMode != GadgetsMode.NoGadgets));
        GameService.ExecuteCloudScript(
            call.OnSuccess(stake => Hear(StakeAnswer.Confirmed, stake))
                .OnFailure(() =>
                    Hear(
                        call.Error is not { } error ? StakeAnswer.Refused
                        : error.IsTransport ? StakeAnswer.None
                        : StakeAnswer.Failed
                    )
                )
        );
        return canPay.Task;
    }

    /// <summary>Nothing came of the search. Also good when there was none.</summary>
    public void CancelReadyToStart()
    {
        GameService.ExecuteCloudScript(CloudScripts.CancelReadyToStartV2.MakeSeveralAttempts());
        if (EndSearch() is { } stake)
            BetReturned.Raise(World, stake);
    }

    /// <summary>Whatever is still answered comes too late. Gives what he played for.</summary>
    GameInfo? EndSearch()
    {
        _searches++;
        var stake = _stake;
        _stake = null;
        if (stake != null)
            CurrencyDataProvider.SetWage(VirtualCurrency.Chips.ID, 0);
        return stake;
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
            // The player has gone elsewhere, and may play for something else.
            if (StartupManager.CurrentRoomSettings != room)
                return;
            Log.Info($"The backend has {(isOpen ? "opened" : "refused")} the match in {room.RoomId}");
            if (!isOpen)
            {
                CancelReadyToStart();
                StartCanceled.Raise(World);
                return;
            }
            EndSearch();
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
