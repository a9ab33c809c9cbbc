using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Brings a player whose line broke back into his room, before the others have to play without him for long.</summary>
public sealed class FastReconnector(IContext context, RoomClient client) : Entity(context)
{
    /// <summary>Seconds in which he has to be back.</summary>
    const double ReconnectTimeout = 5;

    /// <summary>Seconds between two attempts.</summary>
    const double Interval = .25;

    /// <summary>Seconds between two notes of how it goes.</summary>
    const double NoteInterval = 1;

    Routine? _routine;
    string _room = "";
    int _refusals;

    public bool Reconnecting { get; private set; }

    /// <param name="room">Its name.</param>
    public void TryFastReconnect(string room, Action onSuccess, Action onFailure)
    {
        Log.Info($"Left Room TryFastReconnect Room: {room}");
        Log.Info($"InternetReachability {NativeNetworkAccessor.IsNetworkAvaliable}");
        (_room, _refusals, Reconnecting) = (room, 0, true);
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        client.RoomRefused += OnRefused;
        _routine = CoroutineManager.StartCoroutine(Run(onSuccess, onFailure));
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

    IEnumerator Run(Action onSuccess, Action onFailure)
    {
        double due = World.Clock.RealTime + ReconnectTimeout,
            noted = World.Clock.RealTime;
        // The client tells of its loss before it's free for something new.
        yield return null;
        while (client.Room == null && _refusals < 2 && World.Clock.RealTime < due)
        {
            client.ReconnectAndRejoin();
            yield return Wait.RealSeconds(Interval);
            if (World.Clock.RealTime - noted <= NoteInterval)
                continue;
            noted = World.Clock.RealTime;
            Log.Info($"Left Room. State: {client.State}; room: {_room}");
        }
        End();
        Log.Info(client.Room == null ? $"FastReconnect Failed. Room: {_room} State:{client.State}" : "Fast reconnected");
        (client.Room == null ? onFailure : onSuccess)();
    }

    // The seat isn't kept for long, but whoever belongs to a match gets in as long as it lasts.
    void OnRefused(RoomRequest request, RoomRefusal reason, string message)
    {
        if (++_refusals == 1)
            client.JoinRoom(_room);
    }

    void End()
    {
        Reconnecting = false;
        client.RoomRefused -= OnRefused;
        UIRoot.HideSpinner(SpinnerFlag.Reconnect);
    }
}
