namespace Mercavia;

/// <summary>Properties by which rooms are found, beside those of the mode.</summary>
public static class MatchmakingConst
{
    public const string StateKey = "C0";

    /// <summary>The kind of its lobby.</summary>
    public const string LobbyKey = "C1";

    /// <summary>Boosters, time, teams and bet.</summary>
    public const string GameKey = "C2";

    public const string MapKey = "C3";

    /// <summary>The platforms of all players, with dots between them.</summary>
    public const string ConnectedPlatforms = "C4";

    /// <summary>Whom the players of the room don't want to meet. Ids with blanks between them.</summary>
    public const string BlockedPlayers = "C5";

    /// <summary>The players' own ids, in the order of <see cref="ConnectedPlatforms"/>.</summary>
    public const string CurrentPlayers = "C6";

    /// <summary>Whether the pair in this room waits for another one.</summary>
    public const string IsReady = "C7";

    /// <summary>Whether players of other platforms may come in.</summary>
    public const string IsCrossPlatform = "C8";

    public const string PlayersWithoutCrossplayCount = "nonCrossplayCount";

    /// <summary>Whether the player who writes it is one of them, and on which platform he plays.</summary>
    public const string IsWithoutCrossplay = "apart",
        OwnPlatform = "platform";

    /// <summary>The part of the room's name by which players tell it each other.</summary>
    public const string ShortName = "shortName";

    public const int MaxPlayersInGameRoom = 4;

    /// <summary>A pair of friends that looks for another one.</summary>
    public const int MaxPlayersInWaitingRoomWithFriend = 2;

    /// <summary>High stakes are between two.</summary>
    public const int MaxPlayersInSoloGameRoomWithHighBet = 2;

    public const int PlayersInLeagueSoloGame = 2;
}
