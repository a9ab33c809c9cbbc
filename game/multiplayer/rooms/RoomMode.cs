using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>How will be played in a room, and how far it has come. Its master writes it into the room's properties, where all others read it.</summary>
sealed class RoomMode(RoomClient client, Log log)
{
    public event Action? Changed;

    public event Action<RoomState>? StateChanged;

    public GameModeSettings Settings { get; } = new();

    public RoomState State
    {
        get => Settings.CurrentRoomState;
        set
        {
            Settings.CurrentRoomState = value;
            Write(nameof(RoomSettings.CurrentRoomState));
            StateChanged?.Invoke(value);
        }
    }

    /// <summary>Everybody who plays here pays for it. Then the service leads the room to its match.</summary>
    public bool HasPrice => !Settings.IsNoBetMode();

    public bool IsInLobby => State < RoomState.ConfirmStart;

    /// <summary>
    /// The room hasn't told yet that its lobby is closed. This client may know before, but seats change for all at the same point.
    /// </summary>
    public bool IsLobbyOpen => client.Room?.Properties.GetValueOrDefault(MatchmakingConst.StateKey) is not >= (int)RoomState.ConfirmStart;

    public bool IsPlaying => State is RoomState.InProgress or RoomState.Finished;

    public void Change(Action<GameModeSettings> change, string source)
    {
        if (client.Room is not { IsMaster: true })
            return;
        change(Settings);
        Write(source);
        Tell();
    }

    public void Write(string source)
    {
        if (client.Room is not { IsMaster: true })
            return;
        log.Info($"RoomSettings.UpdateRoomProperties -> {source}");
        client.SetProperties(Settings.ToTable());
    }

    /// <summary>Whoever reads has to <see cref="Tell"/>, as soon as the seats fit the mode.</summary>
    public void Read() => Settings.Read(client.Room!.Properties);

    public void Tell() => Changed?.Invoke();
}
