namespace Mercavia;

/// <summary>
/// What the clients of a room tell each other. Beside each stand its content and who gets it; records travel as <see cref="PhotonSerializer"/> bytes.
/// </summary>
public enum MessageCode
{
    Undefined = -1,

    /// <summary>A seat.</summary>
    RequestPlayerCreation = 0,

    /// <summary>Changed properties of seats, to all. In a lobby only of bots and guests.</summary>
    UpdatePlayer = 1,

    /// <summary>Seats, from the master to the others: of members only who sits where.</summary>
    UpdatePlayers = 2,

    /// <summary>A player's id, to all.</summary>
    DeletePlayer = 3,

    /// <summary>Two seats to exchange, to all.</summary>
    SwapPlayer = 4,

    /// <summary>The old id of a player and his new one, to all.</summary>
    SwitchPlayerId = 5,

    /// <summary>Who the sender is and how he looks, to all and to whoever comes later.</summary>
    PlayerConnected = 6,

    Emoji = 7,

    /// <summary>An entry of the decision log, to all.</summary>
    PlayerDecision = 8,

    /// <summary>Who may come back into the match, from the master to the others.</summary>
    DecisionsHistoryObtained = 9,

    /// <summary>Ids of players who may not come back, from the master to the others.</summary>
    ReconnectDeclined = 10,

    /// <summary>Ids of players who want to come back, to all.</summary>
    ReturnPlayers = 11,

    /// <summary>Nothing, to all.</summary>
    StartPlay = 12,

    /// <summary>The id of a room to go to, to all.</summary>
    TeamMatchMasterFindRoom = 13,

    BetManagerStartConfirmation = 14,
    BetManagerStartReadyConfirmation = 15,

    /// <summary>Nothing, to the others: the backend has settled the match.</summary>
    BetManagerFinishGameData = 16,

    /// <summary>The user of a member for whom there is no seat, from the master to all.</summary>
    AllPlacesAreOccupied = 17,

    /// <summary>The id of who leaves, to all.</summary>
    Leave = 18,

    /// <summary>Nothing, to all: the last player claims his victory.</summary>
    ForceGameEnd = 19,

    /// <summary>Nothing, from the master to the others: the match stands still.</summary>
    ForceReconnectRequest = 20,

    /// <summary>A small emoji, to all.</summary>
    Smile = 21,

    /// <summary>0, to the master.</summary>
    RequestStartGameTimer = 22,

    /// <summary>Seconds of the countdown, from the master to the others.</summary>
    UpdateStartGameTimer = 23,

    /// <summary>A thrown emoji, to all.</summary>
    Smile3D = 24,

    /// <summary>An empty text, to the others: what is the hash of your history?</summary>
    RequestHistoryHash = 26,

    /// <summary>The hash of the sender's history, to the others.</summary>
    ResponseHistoryHash = 27,

    /// <summary>When seats were lost, from the master to the others.</summary>
    ObtainedDisconnectTimestamps = 28,

    /// <summary>Nothing, from the master to all: note in your logs how the match stands. No log leaves its machine by that.</summary>
    RequestSendLog = 29,

    /// <summary>Nothing, to the master. Nobody answers any more: the room's mode brings the map.</summary>
    RequestSendMapData = 30,

    /// <summary>A user-made map as its room holds it, from the master to the others: the answer to that.</summary>
    ReceivedMapData = 31,

    /// <summary>A player's id, to the others: his decision didn't fit, so his board may be wrong.</summary>
    ForceReconnectRequestForPlayer = 32,

    /// <summary>Any number, to all: how are your boards?</summary>
    RequestBoardHash = 33,

    /// <summary>A part of the question and of the hash of the sender's board, to the others.</summary>
    ResponseBoardHash = 34,

    /// <summary>A voice speaker as JSON, to the others and to all who come later.</summary>
    CreatePhotonVoiceView = 69,
}
