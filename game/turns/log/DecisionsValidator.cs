namespace Mercavia;

/// <summary>Judges the entries of a match's decision log, and who sends them. All clients come to the same result.</summary>
public sealed class DecisionsValidator(IContext context, IRoomSettings room, ModelModificationHistory history, int seed) : Entity(context)
{
    /// <summary>More than any decision needs.</summary>
    const int MaxEntrySize = 4096;

    readonly HashSet<string> _reportedPlayers = [];
    Player? _expectedPlayer;
    Type? _expectedDecision;

    public enum Result
    {
        Undefined = 0,
        Valid = 1,

        /// <summary>Entries are missing before it.</summary>
        MissingHistory = 2,

        /// <summary>Its place in the log is taken: it's late, or a copy.</summary>
        InvalidHistory = 3,

        /// <summary>Something else has to be decided.</summary>
        TypeMissmatch = 4,

        /// <summary>Somebody else has to decide.</summary>
        PlayerMissmatch = 5,

        /// <summary>It was altered, or made for another match.</summary>
        HashMissmatch = 6,
    }

    /// <summary>A client altered an entry. Told once for each; it may be this one.</summary>
    public event Action<RoomPlayerInfo>? PlayerReported;

    /// <summary>Who decides next.</summary>
    public DecisionsValidator ConfigurePlayer(Player player)
    {
        _expectedPlayer = player;
        return this;
    }

    /// <summary>The class of the record that comes next.</summary>
    public DecisionsValidator ConfigureDecision(Type decision)
    {
        _expectedDecision = decision;
        return this;
    }

    /// <summary>
    /// Whether an entry can be one of this match, whoever decides and whatever the board asks for.
    /// </summary>
    public bool ValidateSender(string sender, SerializablePlayerDecisionContainer entry)
    {
        if (entry.GetDecision() == null || entry.Bytes.Length > MaxEntrySize)
        {
            Log.Error("Can't deserialize parameter of type: " + entry.DecisionType);
            return false;
        }
        if (!ValidateHash(entry))
        {
            Log.Error("#decisions.receiver calculated hash doesn't matches with received");
            ReportPlayer(sender, "gameplay_hash_missmatch");
            return false;
        }
        string? chosen = (entry.GetDecision() as IPlayerTurnDecision)?.PlayerId;
        return HasSeat(entry.PlayerID) && (string.IsNullOrEmpty(chosen) || HasSeat(chosen));
    }

    /// <summary>
    /// Whether somebody at the table has this id, or had it before he came back. Ask when a message arrives: who reads the log later also knows ids that
    /// seats got afterwards, and would see another match.
    /// </summary>
    public bool HasSeat(string id)
    {
        if (room.RoomPlayersSettings.RoomPlayerInfos.Any(seat => seat.IsThisPlayer(id)))
            return true;
        Log.Error($"#decisions.receiver nobody here is called {id}");
        return false;
    }

    /// <summary>
    /// Whether a client decides for a player: for its own, and the master for bots and guests whose owner is gone. Ask when its entry arrives: the seats
    /// are then the same for everybody.
    /// </summary>
    public bool IsPlayedBy(string sender, string playerId)
    {
        if (
            room.RoomPlayersSettings.GetRoomPlayerInfo(playerId) is { } seat
            && (sender == seat.Id || sender == seat.OwnerId || sender == room.MasterClientId && !seat.IsConnected && !seat.IsMember)
        )
            return true;
        // For who is away, or keeps others waiting.
        Log.Info($"#decisions.receiver {sender} answers for {playerId}");
        return false;
    }

    public bool ValidateHash(SerializablePlayerDecisionContainer entry) => entry.Hash == entry.CalculateHash(seed);

    /// <summary>Whether an entry is what the board asks for.</summary>
    public Result Validate(ModelModification entry)
    {
        var result =
            history.Contains(entry.Index) ? Result.InvalidHistory
            : entry.Index != history.Length ? Result.MissingHistory
            : entry.Decision.GetType() != _expectedDecision ? Result.TypeMissmatch
            : _expectedPlayer?.IsThisPlayer(entry.PlayerId) != true ? Result.PlayerMissmatch
            : Result.Valid;
        if (result == Result.MissingHistory)
            Log.Error(
                $"#decisions.receiver player ({entry.PlayerId}) is missing {entry.Index - history.Length} decisions before the current one"
            );
        if (result != Result.Valid)
            Log.Error($"#decisions.receiver decision is not valid: {result}");
        return result;
    }

    void ReportPlayer(string id, string reason)
    {
        if (room.RoomPlayersSettings.GetRoomPlayerInfo(id) is not { } seat || !_reportedPlayers.Add(id))
            return;
        Log.Error($"#decisions.receiver {(id == room.MyPlayerId ? "my" : "other")} player ({id}) decision is not valid: {reason}");
        PlayerReported?.Invoke(seat);
    }
}
