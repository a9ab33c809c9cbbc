namespace Mercavia;

/// <summary>Where the player is on the screen of the lobby for bets.</summary>
public enum UserPathState
{
    /// <summary>He says what will be played at a table of his own.</summary>
    CreateNewRoom = 0,

    /// <summary>Any quick game is looked for.</summary>
    FastLaunch = 1,

    /// <summary>He looks at the tables of others.</summary>
    EnterLobbyScreen = 2,
    WaitingStartGame = 3,
}

/// <summary>How the next press of the button leads to a table.</summary>
public enum EntryMode
{
    Undefined = 0,
    FindOrCreateRoom = 1,
    CreateRoom = 2,
    JoinRoom = 3,
}
