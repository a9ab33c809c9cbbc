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

    /// <summary>Seconds in which a match may begin whose stakes have just been taken.</summary>
    const double Beginning = 3;

    /// <summary>The service tells of a match only those who play there, and haven't said farewell.</summary>
    static readonly string Filter = $"{MatchmakingConst.StateKey} = {(int)RoomState.InProgress}";

    /// <summary>He is led there as soon as the service tells of it, also from a table where he waits for another match.</summary>
    public void Find() => CoroutineManager.StartCoroutine(Seek(static _ => true, 0));

    /// <summary>The same for one that has his stake, and may be about to begin. No other is worth leaving a table.</summary>
    /// <param name="onMissed">There is no such match.</param>
    public void FindStake(Action onMissed) =>
        CoroutineManager.StartCoroutine(Seek(static match => !match.Mode.IsNoBetMode(), Beginning, onMissed));

    IEnumerator Seek(Func<Match, bool> isWanted, double patience, Action? onMissed = null)
    {
        // He may still be on his way out of the very table where that match began.
        bool IsOnHisWay() =>
            StartupManager is { IsBusy: true, GamePlayManager: null }
            || RoomManagement is { HasLeft: true, CurrentRoom: not null }
            || Context.Get<RoomClient>() is { State: RoomClientState.Joining or RoomClientState.Leaving };
        double due = World.Clock.RealTime + patience;
        while (true)
        {
            yield return Wait.Until(() => !IsOnHisWay());
            if (StartupManager.GamePlayManager != null)
                yield break;
            IReadOnlyList<Match> running = [];
            var search = Ask(found => running = [.. found.Where(isWanted)]);
            yield return Wait.Until(() => search.IsDone);
            if (!search.HasAnswer)
                yield return Wait.RealSeconds(Patience);
            else if (running.Count == 0 && World.Clock.RealTime < due)
                yield return Wait.RealSeconds(1);
            else if (running.Count == 0)
            {
                onMissed?.Invoke();
                yield break;
            }
            else if (!StartupManager.IsBusy && !IsOnHisWay())
            {
                if (RoomManagement.CurrentRoom != null)
                    StartupManager.LeaveRoom(() => Lead(running[0]));
                else
                    Lead(running[0]);
                yield break;
            }
        }
    }

    /// <param name="saved">What this device remembers. He may have ended that match elsewhere, and begun another.</param>
    public void Find(SavedRoomData saved)
    {
        Ask(running =>
        {
            if (StartupManager.IsBusy || RoomManagement.CurrentRoom != null || Variables.SavedRoomData?.RoomId != saved.RoomId)
                return;
            // The first digit says in which region. Of others nobody has told.
            if (running.Count == 0 || running[0].Id[0] != saved.RoomId[0] || running.Any(match => match.Id == saved.RoomId))
                StartupManager.JoinRoom(saved.RoomId);
            else
                Lead(running[0]);
        });
    }

    RoomListUpdatePeer Ask(Action<IReadOnlyList<Match>> hear)
    {
        var search = new RoomListUpdatePeer(Context);
        search
            .OnSuccess(rooms =>
                hear([.. rooms.Select(room => new Match(StartupManager.GetIdForJoin(room, search.Region), room.GameSettings))])
            )
            .OnFailure(() => hear([]))
            .UpdateRoomList(Filter, Patience);
        return search;
    }

    void Lead(Match match)
    {
        Log.Info($"A match goes on without its player: {match.Id}");
        Variables.SavedRoomData = SavedRoomData.Begin(UserInfo.MasterId, match.Id) with
        {
            IsForChips = match.Mode.IsForChips,
            IsTournament = match.Mode.Tournament,
        };
        StartupManager.JoinRoom(match.Id);
    }

    sealed record Match(string Id, GameModeSettings Mode);
}
