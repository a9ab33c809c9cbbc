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
    string _room = "";
    int _refusals;

    public bool Reconnecting { get; private set; }

    /// <summary>The last room had no place for him any more, if it was still there.</summary>
    public bool IsRefused => _refusals >= 2;

    public void TryFastReconnect(Room room, Action onSuccess, Action onFailure)
    {
        Log.Info($"Left Room TryFastReconnect Room: {room.Id}");
        Log.Info($"InternetReachability {NativeNetworkAccessor.IsNetworkAvaliable}");
        (_room, _refusals, Reconnecting) = (room.Id, 0, true);
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        client.RoomJoined += End;
        client.RoomRefused += OnRefused;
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
            if (!client.ReconnectAndRejoin())
                client.RejoinRoom(_room);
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
            Log.Info($"Left Room. State: {client.State}; room: {_room}");
        }
        if (Reconnecting)
        {
            End();
            Log.Info($"FastReconnect Failed. Room: {_room} State:{client.State}");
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

    // The seat isn't kept for long, but whoever belongs to a match gets in as long as it lasts.
    void OnRefused(RoomRequest request, RoomRefusal reason, string message)
    {
        // Whose line breaks every moment has to wait a little.
        if (reason != RoomRefusal.InvalidRequest && ++_refusals < 2)
            client.JoinRoom(_room);
    }

    void End()
    {
        Reconnecting = false;
        _question?.Dispose();
        client.RoomJoined -= End;
        client.RoomRefused -= OnRefused;
        UIRoot.HideSpinner(SpinnerFlag.Reconnect);
    }
}
