using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Leads the player back to a match that goes on without him, though nothing here remembers it: he has begun it on another device, or given it up over a
/// line that was too slow.
/// </summary>
public sealed class RunningMatch(IContext context) : Entity(context)
{
    /// <summary>Seconds in which the service has to tell of it, and for which it's left in peace when it didn't.</summary>
    const float Patience = 5;

    /// <summary>Seconds after which a region that doesn't answer is given up: each pause is twice as long as the last one.</summary>
    const float LongestPause = 600;

    /// <summary>Seconds in which a match may begin whose stakes have just been taken; and one to which the service has just begun to count.</summary>
    const float Beginning = 3,
        Counting = 15;

    /// <summary>
    /// The service tells of a match only those who play there, and haven't said farewell. A free one whose host's program ended as it began never says that it's
    /// in progress.
    /// </summary>
    static readonly string Filter =
        $"({MatchmakingConst.StateKey} = {(int)RoomState.ConfirmStart} OR {MatchmakingConst.StateKey} = {(int)RoomState.InProgress})";

    /// <summary>The same, and private tables and pairs' where friends wait with him. Who has just started the game has left them at another device.</summary>
    static readonly string FilterAtStart =
        $"{Filter} OR {MatchmakingConst.StateKey} < {(int)RoomState.ConfirmStart}"
        + $" AND ({MatchmakingConst.LobbyKey} = '0.0.0.0' OR {MatchmakingConst.LobbyKey} = '1.1.0.0')";

    /// <summary>The game has just started: he is led to friends who wait, too.</summary>
    public bool IsStarting { get; init; }

    /// <summary>He is led there as soon as the service tells of it; where he has a stake, also from a table where he waits for another match.</summary>
    /// <param name="onMissed">There is no such match.</param>
    public void Find(Action? onMissed = null) =>
        CoroutineManager.StartCoroutine(Seek(static _ => true, TempPvpRegionCodeService.Codes, onMissed));

    /// <summary>The same for one that has his stake, and may be about to begin at a table that he leaves. No other is worth leaving the next one.</summary>
    public void FindStake()
    {
        string region = Context.Get<RoomClient>()!.RoomRegion ?? RealtimeMultiplayerBackend.CurrentRegionCode;
        FindStake(Beginning, [region]);
    }

    /// <summary>The same for who has just started the game: at another device a count may go on that has him in it.</summary>
    public void FindCounted() => FindStake(Counting, TempPvpRegionCodeService.Codes);

    void FindStake(float pause, IReadOnlyList<string> regions) =>
        CoroutineManager.WaitForSeconds(pause, () =>
            CoroutineManager.StartCoroutine(Seek(static match => !match.Mode.IsNoBetMode(), regions))
        );

    /// <param name="regions">Where it may be. Who has played with a friend, or at another device, wasn't in his own.</param>
    IEnumerator Seek(Func<Match, bool> isWanted, IReadOnlyList<string> regions, Action? onMissed = null)
    {
        // He may still be on his way out of the very table where that match began.
        bool IsOnHisWay() =>
            StartupManager is { IsBusy: true, GamePlayManager: null }
            || RoomManagement is { HasLeft: true, CurrentRoom: not null }
            || Context.Get<RoomClient>() is { State: RoomClientState.Joining or RoomClientState.Leaving };
        float pause = Patience;
        while (true)
        {
            yield return Wait.Until(() => !IsOnHisWay());
            if (StartupManager.GamePlayManager != null)
                yield break;
            var search = new Search();
            yield return Ask(search, isWanted, regions);
            if (search.Found is not { } match)
            {
                // Who hasn't answered is asked again, but others mustn't suffer for it.
                if (search.Silent.Count > 0 && pause < LongestPause)
                {
                    regions = search.Silent;
                    yield return Wait.RealSeconds(pause);
                    pause *= 2;
                }
                else
                {
                    onMissed?.Invoke();
                    yield break;
                }
            }
            else if (!StartupManager.IsBusy && !IsOnHisWay())
            {
                // By now it may be the very lobby where he sits.
                if (RoomManagement.CurrentRoom != null && !match.Mode.IsNoBetMode() && !match.IsWaiting)
                {
                    // Meanwhile he may set out for somewhere else: then he's fetched from there.
                    StartupManager.LeaveRoom(static () => { });
                    continue;
                }
                if (RoomManagement.CurrentRoom == null)
                    Lead(match);
                yield break;
            }
        }
    }

    /// <param name="saved">What this device remembers. He may have ended that match elsewhere, and begun another.</param>
    public void Find(SavedRoomData saved) => CoroutineManager.StartCoroutine(Seek(saved));

    IEnumerator Seek(SavedRoomData saved)
    {
        // The first digit says where it is.
        string region = TempPvpRegionCodeService.ParseTempRegionCode(saved.RoomId[..1]);
        Search here = new(),
            elsewhere = new();
        yield return Ask(here, match => match.Id == saved.RoomId, [region]);
        if (here is { Found: null, Silent.Count: 0 })
            yield return Ask(elsewhere, static _ => true, TempPvpRegionCodeService.Codes);
        if (StartupManager.IsBusy || RoomManagement.CurrentRoom != null || Variables.SavedRoomData?.RoomId != saved.RoomId)
            yield break;
        if (elsewhere.Found is { } other)
            Lead(other);
        else
            StartupManager.JoinRoom(saved.RoomId);
    }

    /// <summary>Asks all these regions, until one knows such a match.</summary>
    IEnumerator Ask(Search search, Func<Match, bool> isWanted, IReadOnlyList<string> regions)
    {
        var peers = regions.ToDictionary(region => region, _ => new RoomListUpdatePeer(Context));
        foreach (var (region, peer) in peers)
            peer.OnSuccess(rooms =>
                    search.Found ??= rooms
                        .Select(room => new Match(StartupManager.GetIdForJoin(room, peer.Region), room.GameSettings))
                        .FirstOrDefault(match => isWanted(match) && !StartupManager.HopelessMatches.Contains(match.Id))
                )
                .UpdateRoomList(IsStarting ? FilterAtStart : Filter, Patience, region);
        yield return Wait.Until(() => search.Found != null || peers.Values.All(peer => peer.IsDone));
        foreach (var (region, peer) in peers)
        {
            if (!peer.HasAnswer)
                search.Silent.Add(region);
            peer.Dispose();
        }
    }

    void Lead(Match match)
    {
        Log.Info($"A match goes on without its player, or friends wait for him: {match.Id}");
        new SaveRoomDataCommand(
            Context,
            SavedRoomData.Begin(UserInfo.MasterId, match.Id) with
            {
                IsWaiting = match.IsWaiting,
                IsForChips = match.Mode.IsForChips,
                IsTournament = match.Mode.Tournament,
            }
        ).Execute();
        StartupManager.JoinRoom(match.Id);
    }

    sealed record Match(string Id, GameModeSettings Mode)
    {
        /// <summary>It hasn't begun: friends wait there.</summary>
        public bool IsWaiting => Mode.CurrentRoomState < RoomState.ConfirmStart;
    }

    sealed class Search
    {
        public Match? Found { get; set; }

        /// <summary>Regions that haven't answered.</summary>
        public List<string> Silent { get; } = [];
    }
}
