using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Brings a player whose line broke back into his room, before the others have to play without him for long.</summary>
public sealed class FastReconnector(IContext context, RoomClient client) : Entity(context)
{
    /// <summary>Seconds in which he has to be back; and where friends wait for him before a match.</summary>
    const double ReconnectTimeout = 5,
        FriendPatience = 90;

    /// <summary>Seconds after which he is asked whether he still wants to be.</summary>
    const double Patience = 10;

    /// <summary>Seconds between two attempts.</summary>
    const double Interval = .25;

    /// <summary>Seconds between two notes of how it goes.</summary>
    const double NoteInterval = 1;

    Routine? _routine;
    DialogHandle? _question;

    public bool Reconnecting { get; private set; }

    /// <summary>The last room had no place for him any more, if it was still there.</summary>
    public bool IsRefused { get; private set; }

    public void TryFastReconnect(Room room, Action onSuccess, Action onFailure)
    {
        Log.Info($"Left Room TryFastReconnect Room: {room.Id}");
        Log.Info($"InternetReachability {NativeNetworkAccessor.IsNetworkAvaliable}");
        (IsRefused, Reconnecting) = (false, true);
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        client.RoomJoined += End;
        bool isAmongFriends = room.CurrentRoomState < RoomState.ConfirmStart && room.GameSettings.IsAmongFriends();
        // He may have been back for less than a moment.
        _routine?.Stop();
        _routine = CoroutineManager.StartCoroutine(Run(isAmongFriends ? FriendPatience : ReconnectTimeout, onSuccess, onFailure));
    }

    /// <summary>The player doesn't want to go back.</summary>
    public void Stop()
    {
        if (!Reconnecting)
            return;
        _routine?.Stop();
        End();
        client.Disconnect();
    }

    IEnumerator Run(double limit, Action onSuccess, Action onFailure)
    {
        double due = World.Clock.RealTime + limit,
            asked = World.Clock.RealTime,
            noted = World.Clock.RealTime;
        // The client tells of its loss before it's free for something new.
        yield return null;
        while (Reconnecting && !IsRefused && World.Clock.RealTime < due)
        {
            TakeSeat();
            double next = World.Clock.RealTime + Interval;
            yield return Wait.Until(() => !Reconnecting || World.Clock.RealTime >= next);
            if (!Reconnecting)
                break;
            if (_question is { IsOpen: true })
                asked = World.Clock.RealTime;
            else if (World.Clock.RealTime - asked > Patience)
                _question = LobbyUIManager.AskToWait(hasSeat: true, OnAnswer);
            if (World.Clock.RealTime - noted <= NoteInterval)
                continue;
            noted = World.Clock.RealTime;
            Log.Info($"Left Room. State: {client.State}");
        }
        if (Reconnecting)
        {
            End();
            Log.Info($"FastReconnect Failed. State:{client.State}");
            onFailure();
            yield break;
        }
        Log.Info("Fast reconnected");
        // He may be gone again already.
        if (client.Room != null)
            onSuccess();
    }

    void OnAnswer(WindowResult answer)
    {
        if (answer == WindowResult.Yes)
            return;
        if (StartupManager.GamePlayManager is { BoardManager: { } board } match)
            _question = LobbyUIManager.AskToLeave(board, match.RoomSettings.GameModeSettings, Variables.SavedRoomData, sure =>
            {
                if (sure == WindowResult.Yes)
                    Leave();
            });
        else
            Leave();
    }

    void Leave() => StartupManager.LeaveGame(GameState.MainMenu);

    async void TakeSeat()
    {
        var refusal = await client.ReconnectAndRejoin();
        // Whose line breaks every moment has to wait a little.
        IsRefused |= refusal is not (null or RoomRefusal.Unanswered or RoomRefusal.InvalidRequest);
    }

    void End()
    {
        Reconnecting = false;
        _question?.Dispose();
        client.RoomJoined -= End;
        UIRoot.HideSpinner(SpinnerFlag.Reconnect);
    }
}
