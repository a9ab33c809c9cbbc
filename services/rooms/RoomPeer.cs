namespace Mercavia.Services;

/// <summary>The server's end of the line to one client.</summary>
sealed class RoomPeer(Action<RoomMessage> send, Action cut)
{
    /// <summary>Region and version of the game: only clients of one shard meet. Null before the client entered a region.</summary>
    public string? Shard { get; private set; }

    public string UserId { get; private set; } = "";

    public string NickName { get; private set; } = "";

    public ServerRoom? Room { get; set; }

    public int Number { get; set; }

    public IReadOnlyList<byte> VoiceGroups { get; set; } = [];

    public void Enter(EnterRegion enter)
    {
        Shard = $"{enter.Region} {enter.Version}";
        UserId = enter.UserId;
        NickName = enter.NickName;
    }

    public void Send(RoomMessage message) => send(message);

    public void Cut() => cut();
}
