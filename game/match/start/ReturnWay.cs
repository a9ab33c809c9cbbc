using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Back into a match that was interrupted.</summary>
sealed class ReturnWay(IContext context) : Entity(context)
{
    /// <summary>Seconds until nobody will tell any more who sits where.</summary>
    const double MAX_RECONNECT_DELAY = 8;

    /// <summary>Seconds until his board is where the others' are. One that takes longer never gets there.</summary>
    const double BoardLimit = 60;

    /// <summary>
    /// Seconds after which the service is asked again. It passes over some questions of whose line breaks again and again; but over a slow one the answer
    /// may still be on its way.
    /// </summary>
    const double AskInterval = 3;

    /// <summary>Takes back the player's seat in a match that is under way, and plays his board up to the present.</summary>
    public IEnumerator Return(RoomSettings room)
    {
        double due = World.Clock.RealTime + MAX_RECONNECT_DELAY;
        if (!room.KnowsSeats)
            Log.Info("Reconnecting:: I don't know if i ever was in this room before");
        // The line may have broken again: outside the room nobody knows which match it is.
        while (room.RoomId == null || !room.KnowsSeats && World.Clock.RealTime < due)
        {
            // The service has sent him home.
            if (RoomManagement.CurrentRoom == null)
            {
                Fail(hasAnswer: false);
                yield break;
            }
            if (room.RoomId == null)
                due = World.Clock.RealTime + MAX_RECONNECT_DELAY;
            double next = World.Clock.RealTime + AskInterval;
            yield return Wait.Until(() => room.RoomId != null && room.KnowsSeats || World.Clock.RealTime > next);
            room.AskForSeats();
        }
        Log.Info("Reconnecting:: players list updated");
        RoomPlayerInfo? FindSeat() =>
            room.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat =>
                seat.GameServiceId == UserInfo.MasterId && seat.OwnerId.IsNullOrEmpty()
            );
        bool isOpen = room.GameModeSettings.IsNoBetMode() || room.GameModeSettings.CurrentRoomState == RoomState.InProgress;
        // It may still be about to begin, or never have done so.
        if (!isOpen && FindSeat() is { } own)
        {
            room.ChangePlayerId(own.Id!);
            yield return new StartWay(Context).OpenMatch(room);
        }
        if (FindSeat() is not { } seat)
        {
            Log.Error("No corresponding disconnected players found");
            Fail(room.KnowsSeats);
            yield break;
        }
        StartupManager.RememberCurrentRoom();
        Variables.SavedRoomData = Variables.SavedRoomData! with { LastReconnectAttemptTime = World.Time.GetUtcNow().UtcDateTime };
        Log.Info($"Rejoined players count: {room.RoomPlayersSettings.GetSeatsOf(seat.Id!).Count}");
        bool? isBack = null;
        var match = StartupManager.InitializeGameplay();
        match.ReconstructionComplete += () => isBack = true;
        void OnFailed()
        {
            isBack = false;
            match.GameLeft -= StartupManager.LeaveGame;
        }
        match.ReconstructionFailed += OnFailed;
        match.InitReconstruction(seat.Id!);
        due = World.Clock.RealTime + BoardLimit;
        yield return Wait.Until(() => isBack != null || World.Clock.RealTime > due);
        if (isBack == null)
            OnFailed();
        // Later breaks of the line lead here anew.
        match.ReconstructionFailed -= OnFailed;
        if (isBack == true)
            StartupManager.OnReturned();
        else
            Fail(hasAnswer: true);
    }

    /// <param name="hasAnswer">Else nobody has said who sits there: that tells nothing of the match.</param>
    void Fail(bool hasAnswer)
    {
        if (RealtimeMultiplayerBackend.IsInsideRoom && StartupManager.IdForJoin is { } id)
            StartupManager.HopelessMatches.NoteVainReturn(id);
        // Else he'd be led there at each start, for as long as somebody keeps the table open. What he has paid for isn't given up so soon.
        if (hasAnswer && RoomManagement.CurrentRoom?.GameSettings.IsNoBetMode() == true)
            RealtimeMultiplayerBackend.Leave();
        // But nobody waits for him while he reads that.
        else
            RoomManagement.LeaveRoom();
        new JoinFailure(Context).FailToJoin(isReturning: true, ConnectionReason.UNDEFINED);
    }
}
