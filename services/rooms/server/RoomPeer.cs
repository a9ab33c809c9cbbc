namespace Mercavia.Services;

/// <summary>The server's end of the line to one client.</summary>
/// <param name="send">Takes what the server says to him. It doesn't wait.</param>
/// <param name="cut">Ends his line.</param>
sealed class RoomPeer(Crowd crowd, Action<Letter> send, Action cut)
{
    /// <summary>Region and version of the game: only clients of one shard meet. Null before the client entered a region.</summary>
    public string? Shard { get; private set; }

    /// <summary>Of the game.</summary>
    public string Version { get; private set; } = "";

    public string UserId { get; private set; } = "";

    public string NickName { get; private set; } = "";

    /// <summary>A room takes him in at his own request alone; from then on it changes this, under its lock.</summary>
    public Room? Room
    {
        get => Volatile.Read(ref field);
        set
        {
            if (field == null != (value == null))
                crowd.Seat(value == null ? -1 : 1);
            Volatile.Write(ref field, value);
        }
    }

    /// <summary>In UTC. In whole milliseconds, as the store keeps times.</summary>
    public DateTime Since { get; } = DateTimeOffset.FromUnixTimeMilliseconds(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()).UtcDateTime;

    /// <inheritdoc cref="RoomMember"/>
    public bool IsResident { get; init; }

    /// <summary>See <see cref="RegionEntered"/>.</summary>
    public string? VoiceKey { get; init; }

    /// <summary>Speech takes this way, if there is one.</summary>
    public Action<VoiceSent>? Voice { get; set; }

    /// <summary>In that room.</summary>
    public int Number { get; set; }

    public IReadOnlyList<byte> VoiceGroups { get; set; } = [];

    /// <inheritdoc cref="ChooseVoiceGroups"/>
    public IReadOnlyList<string> Friends { get; set; } = [];

    public static string ShardOf(string region, string version) => $"{region} {version}";

    public void Enter(EnterRegion enter)
    {
        Shard = ShardOf(enter.Region, enter.Version);
        Version = enter.Version;
        UserId = enter.UserId;
        NickName = enter.NickName;
    }

    public void Send(RoomMessage message) => send(new Letter(message));

    public void Send(Letter letter) => send(letter);

    public void Say(Letter letter)
    {
        // It may end at any moment.
        if (Voice is { } voice)
            voice((VoiceSent)letter.Message);
        else if (VoiceKey == null)
            send(letter);
    }

    public void TellThatHeHasLeft() => Send(new RoomLeft(crowd.Count()));

    public void Cut() => cut();
}
