namespace Mercavia.Services;

/// <summary>What room clients and the room server say to each other.</summary>
abstract record RoomMessage;

// From a client.

sealed record EnterRegion(string Region, string Version, string UserId, string NickName) : RoomMessage;

sealed record EnterLobby(string Lobby) : RoomMessage;

sealed record ListRooms(string Lobby, string Filter) : RoomMessage;

sealed record CreateRoom(string Name, string Lobby, RoomOptions Options) : RoomMessage;

sealed record JoinRoom(string Name) : RoomMessage;

sealed record RejoinRoom(string Name) : RoomMessage;

sealed record JoinRandomRoom(string Lobby, string Filter) : RoomMessage;

sealed record LeaveRoom(bool KeepSeat) : RoomMessage;

/// <summary>Somebody doesn't come back to any lobby from which he was cut off.</summary>
/// <param name="AlsoMatch">He has left the match from which he was cut off, too.</param>
sealed record GiveUpSeats(bool AlsoMatch = false) : RoomMessage;

/// <summary>Null leaves a thing as it is; a null property goes.</summary>
sealed record ChangeRoom(IReadOnlyDictionary<string, object?>? Properties = null, int? EmptyRoomTimeToLive = null) : RoomMessage;

sealed record RemoveMember(int Number) : RoomMessage;

sealed record Invite(string UserId) : RoomMessage;

/// <summary>The member plays for what the table says, or does so no more. Where that costs something, nobody else can say it for him.</summary>
/// <param name="Seen">As in <see cref="SendEvent"/>: he agrees to what he has heard.</param>
sealed record Agree(bool IsWilling, int Seen) : RoomMessage;

sealed record AppointMaster(int Number) : RoomMessage;

/// <param name="Seen">Place of the last news that the sender had from the room.</param>
sealed record SendEvent(byte Code, object? Content, EventReceivers Receivers, bool Keep, int Seen) : RoomMessage;

/// <param name="Friends">Users who may hear what this client says to a group.</param>
sealed record ChooseVoiceGroups(IReadOnlyList<byte> Groups, IReadOnlyList<string> Friends) : RoomMessage;

sealed record SendVoice(byte Group, byte[] Frame) : RoomMessage;

/// <summary>What has been told in a match that can decide it; only for those who play there.</summary>
sealed record GetLog : RoomMessage;

sealed record FindUsers(IReadOnlyList<string> UserIds) : RoomMessage;

/// <summary>Carried out by the client's own end of the line, as are <see cref="OpenVoice"/> and the answer.</summary>
sealed record MeasurePings : RoomMessage;

/// <summary>Somebody wants to speak or to hear.</summary>
sealed record OpenVoice : RoomMessage;

// From the server.

sealed record Regions(IReadOnlyList<string> Codes) : RoomMessage;

/// <param name="VoiceKey">Opens a line for the same client's speech; null where one line carries all.</param>
sealed record RegionEntered(PlayerCounts Players, string? VoiceKey = null) : RoomMessage
{
    /// <inheritdoc cref="RoomClient.IsOfOtherVersion"/>
    public bool IsOfOtherVersion { get; init; }
}

sealed record LobbyEntered(string Lobby, PlayerCounts Players) : RoomMessage;

sealed record RoomsListed(IReadOnlyList<ListedRoom> Rooms, PlayerCounts Players) : RoomMessage;

/// <summary>What a room tells its members.</summary>
abstract record RoomNews : RoomMessage
{
    /// <summary>Its place in the room's order, from 1. Not everybody gets all.</summary>
    public int Place { get; init; }

    /// <summary>By the service's clock, in Unix milliseconds.</summary>
    public long Time { get; init; }
}

/// <summary>To who comes in; the others get <see cref="MemberEntered"/> in the same place.</summary>
sealed record RoomEntered(
    string Name,
    int Number,
    int Master,
    int MaxPlayers,
    IReadOnlyList<RoomMember> Members,
    IReadOnlyDictionary<string, object?> Properties,
    bool IsNew
) : RoomNews;

/// <param name="Message">The reason in words: older games need it.</param>
sealed record RoomRefused(RoomRefusal Reason, string Message) : RoomMessage;

sealed record RoomLeft(PlayerCounts Players) : RoomMessage;

sealed record MemberEntered(RoomMember Member) : RoomNews;

/// <summary>A member has said whether he plays for what the table says.</summary>
sealed record MemberDecided(int Number, bool HasAgreed) : RoomNews;

/// <summary>A member left, or is away for now.</summary>
sealed record MemberLeft(int Number, bool KeepsSeat) : RoomNews;

/// <summary>A member who was away lost his seat.</summary>
sealed record SeatLost(int Number) : RoomNews;

sealed record MasterSwitched(int Number) : RoomNews;

sealed record RoomChanged(int Sender, IReadOnlyDictionary<string, object?> Properties, int MaxPlayers) : RoomNews;

/// <param name="Seen">As in <see cref="SendEvent"/>.</param>
/// <param name="Chance">As in <see cref="RoomEvent"/>.</param>
sealed record EventSent(int Sender, byte Code, object? Content, int Seen, int Chance = 0) : RoomNews;

/// <param name="Parts">As in <see cref="MatchLog"/>.</param>
sealed record LogSent(IReadOnlyList<byte[]> Parts) : RoomMessage;

sealed record VoiceSent(int Sender, byte[] Frame) : RoomMessage;

sealed record UsersFound(IReadOnlyList<UserPresence> Users) : RoomMessage
{
    /// <summary>Null from an older server.</summary>
    public PlayerCounts? Players { get; init; }
}

/// <param name="Pings">In milliseconds by region. Those out of reach are missing.</param>
sealed record PingsMeasured(IReadOnlyDictionary<string, int> Pings) : RoomMessage;

/// <summary>Players connected in all, and those of them outside rooms.</summary>
readonly record struct PlayerCounts(int Online, int OutsideRooms);
