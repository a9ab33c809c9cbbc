namespace Mercavia;

/// <summary>
/// All that decides a match, as this client has heard it, with entries that were refused: a new board that takes it from the beginning comes to where
/// everybody's is.
/// </summary>
sealed class ArrivalLog : Entity, IDisposable
{
    readonly IRoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly DecisionsValidator _validator;
    readonly ModelModificationHistory _history;
    readonly IDisposable[] _subscriptions;
    readonly List<Arrival> _entries = [];
    SeatStates _seats;

    /// <param name="history">Of the validator.</param>
    public ArrivalLog(
        IContext context,
        IRoomSettings room,
        GameplayMessaging messages,
        DecisionsValidator validator,
        ModelModificationHistory history
    )
        : base(context)
    {
        (_room, _messages, _validator, _history) = (room, messages, validator, history);
        _subscriptions =
        [
            messages.Observe(MessageCode.PlayerDecision, OnPlayerDecision),
            messages.Observe(MessageCode.ForceGameEnd, OnVictoryClaim),
        ];
        _seats = SeatStates.Of(room);
        _entries.Add(new SeatNews(_seats, messages.Time));
        room.PlayerPropertiesChanged += OnSeatsChanged;
    }

    public event Action<Arrival>? Arrived;

    public IReadOnlyList<Arrival> Entries => _entries;

    /// <summary>Whatever is still said decides nothing.</summary>
    public bool IsGameOver { get; set; }

    /// <summary>Takes what was heard before this client came.</summary>
    public void Precede(IEnumerable<Arrival> earlier) => _entries.InsertRange(0, earlier);

    public void Clear() => _entries.Clear();

    public void Dispose()
    {
        _room.PlayerPropertiesChanged -= OnSeatsChanged;
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
    }

    void Add(Arrival arrival)
    {
        _entries.Add(arrival);
        Arrived?.Invoke(arrival);
    }

    // One entry for each message of the room, with all the seats that it changes.
    void OnSeatsChanged()
    {
        var seats = SeatStates.Of(_room);
        if (seats == _seats || IsGameOver)
            return;
        _seats = seats;
        Add(new SeatNews(seats, _messages.Time));
    }

    void OnPlayerDecision(GameplayEventData message)
    {
        if (!message.TryRead(out SerializablePlayerDecisionContainer? entry))
        {
            Log.Error($"#decisions.receiver can't read what {message.SenderID} sent");
            return;
        }
        if (IsGameOver)
        {
            Log.Error("#decisions.receiver received player's decision after the game was over, ignoring it");
            return;
        }
        if (!_validator.ValidateSender(message.SenderID, entry))
            return;
        Log.Info(
            $"#decisions.receiver OnPlayerDecision<{entry.DecisionType}> ({entry.Index}/{_history.Length}): player - {entry.PlayerID}. sender: {message.SenderID}. hash: {entry.Hash}. at: {message.Time}"
        );
        // Clients' clocks may be wrong, or set so.
        var decision = (TurnDecision)entry.GetDecision()! with { TimeStamp = message.Time };
        var modification = new ModelModification(entry.Index, entry.PlayerID, decision, message.Chance);
        bool isOwn = _validator.IsPlayedBy(message.SenderID, entry.PlayerID);
        Add(isOwn ? new Decision(message.SenderID, modification) : new Complaint(message.SenderID, modification));
    }

    void OnVictoryClaim(GameplayEventData message)
    {
        if (_validator.HasSeat(message.SenderID))
            Add(new VictoryClaim(message.SenderID, message.Time));
    }
}
