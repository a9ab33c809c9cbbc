using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A changed client at a table. It sits down as the game does, and then says what its player likes.</summary>
sealed class TableCheat : HeadlessClient
{
    /// <summary>Where new players are led.</summary>
    public const string Region = "eu";

    Action? _wish;

    public TableCheat(OnlinePlayer player)
        : base(player.Rooms.CreateClient(player.Id), new WorldOptions { Seed = Random.Shared.Next() })
    {
        Player = player;
        World.Log.HasInfo = false;
        Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo
        {
            IconId = "character_01_01",
            Id = id,
            GameServiceId = player.Id,
            RTMultiplayerUserID = player.Id,
            NickName = Name,
            IsBot = true,
        };
    }

    public OnlinePlayer Player { get; }

    /// <summary>By which he sits down.</summary>
    public string Name { get; set; } = "Somebody";

    /// <summary>Why he didn't get into the last room.</summary>
    public RoomRefusal? Refusal { get; private set; }

    public bool IsInside => Connection.Room != null;

    public void Open(RoomOptions table, string? name = null) =>
        Wish(async () => Refusal = await Connection.CreateRoom(name ?? $"{Guid.NewGuid()}", RoomManagement.SqlLobby, table));

    public void Join(string room) => Wish(async () => Refusal = await Connection.JoinRoom(room));

    public void JoinAny(string filter) => Wish(async () => Refusal = await Connection.JoinRandomRoom(RoomManagement.SqlLobby, filter));

    /// <summary>Does something outside rooms, as soon as he is connected.</summary>
    public void Wish(Action wish) => (_wish, Refusal) = (wish, null);

    public void Agree(bool isWilling = true) => Do(() => Room.ChangePlayerReady(Room.MyPlayerId, isWilling));

    public void Write(params (string Key, object? Value)[] changes) =>
        Connection.SetProperties(changes.ToDictionary(change => change.Key, change => change.Value));

    public void Say(MessageCode code, object? content) => Connection.SendEvent((byte)code, content, EventReceivers.All);

    /// <summary>His program stands still while it's true.</summary>
    public Func<bool>? Sleeps { get; set; }

    public override void Step(double seconds)
    {
        if (Sleeps?.Invoke() == true)
            return;
        if (Connection.State is RoomClientState.NeverConnected or RoomClientState.Disconnected && _wish != null)
            Do(() => Connection.Connect(Region, Context.Get<IVersionNumberProvider>()!.MultiplayerVersion));
        if (Connection.State == RoomClientState.OnMaster && _wish is { } wish)
        {
            _wish = null;
            wish();
        }
        base.Step(seconds);
    }
}
