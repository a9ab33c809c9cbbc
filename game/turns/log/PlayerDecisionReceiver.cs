using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Hands the decisions of a match to its board, in the order in which all clients of the room hear them. Each waits until a turn asks for one
/// and is judged then, so that a client whose board is a moment behind judges as the others do.
/// </summary>
/// <remarks>
/// Now and then, and whenever a decision doesn't fit or none comes, all clients compare their boards at the same point of the messages.
/// Whoever then has reason to doubt his own plays the match again from what arrived, which no board has touched.
/// </remarks>
public sealed class PlayerDecisionReceiver : Entity, IPlayerDecisionReceiver, IDisposable
{
    /// <summary>Seconds after which a board that has decisions and asks for none counts as stuck.</summary>
    const double HandlerWaitingLimit = 5;

    /// <summary>Decisions from one comparison to the next.</summary>
    const int ComparisonInterval = 10;

    /// <summary>Seconds without any decision before boards are compared: they may be waiting for each other.</summary>
    const double SilenceLimit = 20;

    /// <summary>
    /// A player may keep the others waiting for a turn's time, with all that is shown around it; and for this part of it when he didn't decide the last
    /// time.
    /// </summary>
    const double LittlePatience = .4;

    /// <summary>
    /// Milliseconds, by the service's clock, in which somebody who was cut off may find his line before the rules play for him, and then from any
    /// decision to his next: nobody hurries through a match while others are away.
    /// </summary>
    const int TimeToReturn = 6000,
        Pause = 2000,
        LongestPause = 7000;

    /// <summary>
    /// Milliseconds in which a decision is shown, and that screens may be behind at most: nobody loses his time to rivals who decide faster than people
    /// can see it.
    /// </summary>
    const int Shown = 3500,
        MostBehind = 30_000;

    /// <summary>Milliseconds after which somebody counts as back. Who is away again before that, and has decided nothing, gets no new time.</summary>
    const int TimeToSettle = 60_000;

    /// <summary>Milliseconds after which somebody is answered for again when that hasn't come.</summary>
    const int Again = 4000;

    readonly IRoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly DecisionsValidator _validator;
    readonly ModelModificationHistory _history;
    readonly IDisposable[] _subscriptions;
    readonly BoardVote _vote;

    // Seats whose players didn't decide the last time, and when somebody did, by the service's clock.
    readonly HashSet<int> _idle = [];
    long? _decidedAt;

    // By the same clock, when people have seen it.
    long? _seenAt;

    // By their seats, since when somebody has been cut off, as if he had been away all at once, and since when he is back; null while he isn't.
    readonly Dictionary<int, (long Since, long? Back)> _absences = [];
    (DecisionRequest? Request, long Time) _asked;
    (long Time, long Timestamp) _heardLast;

    // All that decides the match, with entries that were refused and what still waits.
    readonly List<Arrival> _heard = [];
    SeatStates _seats;
    Queue<Arrival> _arrived = new();
    bool _isAsking,
        _isAdvancing;
    bool _hasBegun;
    bool _hasReturned;
    bool _isInDoubt;
    bool _isCatchingUp;
    int _caughtUpAt = -1;
    double _stoodStill;
    double _silence;

    /// <param name="history">Of the validator.</param>
    public PlayerDecisionReceiver(
        IContext context,
        IRoomSettings room,
        GameplayMessaging messages,
        DecisionsValidator validator,
        ModelModificationHistory history
    )
        : base(context)
    {
        _room = room;
        _messages = messages;
        _validator = validator;
        _history = history;
        _vote = new BoardVote(room);
        _subscriptions =
        [
            messages.Observe(MessageCode.PlayerDecision, OnPlayerDecision),
            messages.Observe(MessageCode.ForceGameEnd, OnVictoryClaim),
            messages.Observe(MessageCode.ReturnPlayers, OnReturnPlayers),
            messages.Observe(MessageCode.RequestHistoryHash, _ => SendHistoryHash()),
            messages.Observe<string>(MessageCode.ForceReconnectRequestForPlayer, OnForceReconnectRequest),
            messages.Observe<int>(MessageCode.RequestBoardHash, (sender, question) => Take(new Arrival(sender, Question: question))),
            messages.Observe<int>(MessageCode.ResponseBoardHash, (sender, answer) => Take(new Arrival(sender, Answer: answer))),
        ];
        GameLoop.Tick += OnTick;
        _seats = SeatStates.Of(room);
        Hear(new Arrival("", Seats: _seats, Time: messages.Time));
        room.PlayerPropertiesChanged += OnSeatsChanged;
    }

    /// <summary>This client's board may be wrong. <see cref="Rewind"/>, and let a new one hurry through the match.</summary>
    public event Action? StepLost;

    /// <summary>After <see cref="Load"/> or <see cref="Rewind"/>: the board waits for the same decision as everybody's.</summary>
    public event Action? CaughtUp;

    /// <summary>
    /// The board gets stuck, and did so when it played the match again. This client has to leave, and to come back.
    /// </summary>
    public event Action? Failed;

    /// <summary>Players want to come back, and the board is where it was when they said so.</summary>
    public event Action<GameplayEventData>? ReturnRequested;

    /// <summary>
    /// A player claims his victory, for lack of opponents. Whether he is right is for the board to say. Tells the time too, by the service's clock.
    /// </summary>
    public event Action<string, long>? VictoryClaimed;

    /// <summary>
    /// Somebody is away, or keeps the others waiting. From now on anybody can answer for him: whatever is sent, the rules decide for who is away, and
    /// for everybody else nothing is chosen.
    /// </summary>
    public event Action<DecisionRequest>? AnswerMissing;

    /// <summary>What was handed over.</summary>
    public IReadOnlyList<ModelModification> ModelModificationsHistory => _history.ModelModifications;

    public DecisionRequest? Request { get; private set; }

    /// <summary>The end of the match is being told: boards ask for nothing more, and that is no fault.</summary>
    public bool IsGameOver { get; set; }

    /// <summary>This client has missed something: nothing more reaches the present board, until <see cref="Rewind"/>.</summary>
    public bool IsOnHold { get; set; }

    public void Await(DecisionRequest request)
    {
        if (!_isCatchingUp && _arrived.Any(arrival => arrival.Entry != null))
            Log.Info("#decisions.receiver Received DecisionMade handler, continueing game");
        Request = request;
        _hasBegun = true;
        Advance();
    }

    public void Release() => Request = null;

    /// <summary>What came so far will be in the history that somebody is going to send.</summary>
    public void Forget()
    {
        _heard.Clear();
        _arrived.Clear();
    }

    /// <summary>Takes the decisions of a recorded match.</summary>
    public void Load(IEnumerable<ModelModification> history) => Load(history.Select(entry => new Arrival("", entry)));

    /// <summary>Takes what was heard before this client came.</summary>
    public void Load(PlayerDecisionReceiver earlier) => Load(earlier._heard);

    void Load(IEnumerable<Arrival> earlier)
    {
        _heard.InsertRange(0, earlier);
        Log.Info(
            $"{nameof(PlayerDecisionReceiver)}. Updating modifications ({_heard.Count(arrival => arrival.Entry != null)}). ModelModificationsHistory length: {_history.Length}"
        );
        _hasReturned = true;
        Rewind();
    }

    /// <summary>Begins again for a new board.</summary>
    public void Rewind()
    {
        _history.Clear();
        _vote.Clear();
        _idle.Clear();
        _absences.Clear();
        (_decidedAt, _seenAt) = (null, null);
        Request = null;
        _isAsking = false;
        _isCatchingUp = true;
        IsOnHold = false;
        _arrived = new([.. _heard, .. _arrived.Where(arrival => arrival.Return != null)]);
    }

    public void Dispose()
    {
        Release();
        _arrived.Clear();
        GameLoop.Tick -= OnTick;
        _room.PlayerPropertiesChanged -= OnSeatsChanged;
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
    }

    // One entry for each message of the room, with all the seats that it changes.
    void OnSeatsChanged()
    {
        var seats = SeatStates.Of(_room);
        if (seats == _seats || IsGameOver)
            return;
        _seats = seats;
        Hear(new Arrival("", Seats: seats, Time: _messages.Time));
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
        bool isOwn = _validator.IsPlayedBy(message.SenderID, entry.PlayerID);
        var modification = new ModelModification(entry.Index, entry.PlayerID, decision, message.Chance);
        Hear(new Arrival(message.SenderID, modification, IsForOther: !isOwn));
    }

    void OnVictoryClaim(GameplayEventData message)
    {
        if (_validator.HasSeat(message.SenderID))
            Hear(new Arrival(message.SenderID, IsClaim: true, Time: message.Time));
    }

    void OnReturnPlayers(GameplayEventData message)
    {
        if (IsGameOver)
            ReturnRequested?.Invoke(message);
        else
            Take(new Arrival(message.SenderID, Return: message));
    }

    void OnForceReconnectRequest(string sender, string playerId)
    {
        if (playerId.Length == 0)
            Log.Error("force reconnect request received without player id");
        if (playerId != _room.MyPlayerId)
            return;
        Log.Error("force reconnect request received from: " + sender);
        // He may be the one who is wrong.
        AskAll();
    }

    // Who has come back leaves the answer to those who were there from the beginning.
    void SendHistoryHash()
    {
        if (!_hasReturned)
            _messages.SendEvent(MessageCode.ResponseHistoryHash, PhotonSerializer.Serialize(_history.GetHash()), EventReceivers.Others);
    }

    void Hear(Arrival arrival)
    {
        _heard.Add(arrival);
        Take(arrival);
    }

    void Take(Arrival arrival)
    {
        _arrived.Enqueue(arrival);
        if (arrival.Entry != null && Request == null && _hasBegun && !_isCatchingUp)
            Log.Warning("#decisions.receiver received modification but don't have DecisionMade handler set up yet, waiting...");
        Advance();
    }

    /// <summary>Each decision may bring the board to ask for the next one. Played again, a match would else lie in one stack.</summary>
    void Advance()
    {
        if (_isAdvancing)
            return;
        _isAdvancing = true;
        try
        {
            HandOverAll();
        }
        finally
        {
            _isAdvancing = false;
        }
    }

    void HandOverAll()
    {
        while (!IsOnHold && Request is { } request && _arrived.TryPeek(out var next))
        {
            // Nobody could answer yet.
            if (_isCatchingUp && next.Return != null)
                return;
            _arrived.Dequeue();
            if (next.IsForOther)
                AnswerFor(next.Entry!, request);
            else if (next.Entry != null)
            {
                // Maybe too late for his turn. He is there.
                if (
                    next.Sender == next.Entry.PlayerId
                    && request.Config.Board.PlayersHolder.GetPlayerById(next.Entry.PlayerId) is { } player
                )
                    _idle.Remove(player.NetPlayer.SlotIndex);
                Judge(next.Entry, request);
            }
            else if (next.Seats is { } seats)
            {
                long time = next.Time ?? 0;
                seats.ApplyTo(request.Config.Board, time);
                NoteAway(request.Config.Board, time);
            }
            else if (next.IsClaim)
                VictoryClaimed?.Invoke(next.Sender, next.Time ?? 0);
            else if (next.Return != null)
                ReturnRequested?.Invoke(next.Return);
            else if (next.Question != null)
                Answer(next.Sender, next.Question.Value, request.Config.Board);
            else
                Compare(next.Sender, next.Answer, request.Config.Board);
        }
    }

    void Judge(ModelModification entry, DecisionRequest request)
    {
        switch (_validator.ConfigurePlayer(request.Player).ConfigureDecision(request.DecisionType).Validate(entry))
        {
            case DecisionsValidator.Result.Valid:
                if (!IsAway(request.Player))
                    _absences.Remove(request.Player.NetPlayer.SlotIndex);
                request.Config.Board.TurnBook.Note(request.Player);
                HandOver(entry, request);
                break;
            case DecisionsValidator.Result.TypeMissmatch or DecisionsValidator.Result.PlayerMissmatch:
                SendReconnectRequest(entry.PlayerId);
                AskAll();
                break;
            case DecisionsValidator.Result.MissingHistory:
                AskAll();
                break;
        }
    }

    static bool IsAway(Player player) => player.PlayerState is PlayerState.Disconnected or PlayerState.Left;

    void NoteAway(IBoardManager board, long time)
    {
        foreach (var player in board.PlayersHolder.Players)
        {
            int slot = player.NetPlayer.SlotIndex;
            bool wasAway = _absences.TryGetValue(slot, out var absence);
            player.MissingSince = null;
            if (!IsAway(player))
            {
                if (wasAway)
                    _absences[slot] = absence with { Back = absence.Back ?? time };
                continue;
            }
            // Only the time counts in which he really was away.
            absence =
                !wasAway || time >= absence.Back + TimeToSettle ? (time, null) : (absence.Since + time - (absence.Back ?? time), null);
            _absences[slot] = absence;
            player.MissingSince = absence.Since;
        }
    }

    // What they say for him doesn't count.
    void AnswerFor(ModelModification entry, DecisionRequest request)
    {
        long time = entry.Decision.TimeStamp;
        // Where nobody has decided anything yet, the time counts from the first who complains.
        _decidedAt ??= time;
        if (entry.Index != _history.Length || !request.Player.IsThisPlayer(entry.PlayerId) || !IsOverdue(request, time))
            return;
        // Who was slow once finds everything as he left it. Who is so again plays as if he weren't there.
        bool isByRules = IsAway(request.Player) || !_idle.Add(request.Player.NetPlayer.SlotIndex);
        var answer = isByRules ? request.GetRuleAnswer(_history.Length) : request.GetEmptyAnswer();
        HandOver(entry with { Decision = (TurnDecision)answer with { TimeStamp = time }, IsByRules = isByRules }, request);
    }

    bool IsOverdue(DecisionRequest request, long time)
    {
        // Who has said farewell wants no more of it.
        if (request.Player.PlayerState == PlayerState.Left)
            return true;
        if (_absences.TryGetValue(request.Player.NetPlayer.SlotIndex, out var absence) && absence.Back == null)
        {
            // Nor do rivals who decide at once: all that has been decided is shown first.
            long decided = _decidedAt ?? 0;
            long next = Math.Clamp((_seenAt ?? 0) - Shown + Pause, decided + Pause, decided + LongestPause);
            return time >= Math.Max(absence.Since + TimeToReturn, next);
        }
        double turns = _idle.Contains(request.Player.NetPlayer.SlotIndex) ? LittlePatience : 1;
        return time - (_seenAt ?? _decidedAt ?? 0) >= turns * request.Config.Board.PlayedTime.LongestStep.TotalMilliseconds;
    }

    void HandOver(ModelModification modification, DecisionRequest request)
    {
        Log.Info(
            $"#decisions.receiver BroadcastUnappliedModification with index {modification.Index}: {modification.Decision.GetType().Name} ({modification.Decision})"
        );
        if (_isCatchingUp)
            ReplayedDecisions.Tell(modification.PlayerId, modification.Decision);
        Request = null;
        _silence = 0;
        long time = modification.Decision.TimeStamp;
        _seenAt = Math.Clamp((_seenAt ?? time) + Shown, time, time + MostBehind);
        _decidedAt = time;
        _history.AddModification(modification);
        if (_history.Length % ComparisonInterval == 0 && _messages.IsMasterClient)
            AskAll();
        request.Config.Board.Chance.Renew(modification.Chance);
        request.Handler(modification.Decision);
    }

    void SendReconnectRequest(string playerId)
    {
        if (_isCatchingUp)
            return;
        if (playerId == _room.MyPlayerId)
        {
            Log.Error("#decisions.receiver my (" + playerId + ") decision is not valid. comparing boards");
            return;
        }
        Log.Error("#decisions.receiver other player (" + playerId + ") decision is not valid. sending reconnection request");
        if (!_messages.SendEvent(MessageCode.ForceReconnectRequestForPlayer, playerId, EventReceivers.Others))
            Log.Error("#decisions.receiver can't send reconnection request for player " + playerId);
    }

    void AskAll()
    {
        // The number tells the answers to this question from those to others.
        if (!_isAsking && !_isCatchingUp && _vote.HasOthers)
            _isAsking = _messages.SendEvent(MessageCode.RequestBoardHash, World.Random.Next(), EventReceivers.All);
    }

    void Answer(string sender, int question, IBoardManager board)
    {
        if (sender == _room.MyPlayerId)
            _isAsking = false;
        int answer = _vote.Answer(question, _history.GetHash() ^ new BoardDigest(board).Hash);
        _messages.SendEvent(MessageCode.ResponseBoardHash, answer, EventReceivers.Others);
    }

    void Compare(string sender, int answer, IBoardManager board)
    {
        // Playing the same again changes nothing.
        if (!_vote.IsOutvoted(sender, answer) || _isCatchingUp || _caughtUpAt == _history.Length)
            return;
        Log.Error($"#decisions.receiver others have another board than this after {_history.Length} decisions:\n{new BoardDigest(board)}");
        _isInDoubt = true;
    }

    void OnTick(object? sender, double seconds)
    {
        if (IsOnHold)
            return;
        if (_isCatchingUp && Request != null)
        {
            Log.Info("Modifications queue is empty");
            _isCatchingUp = false;
            _caughtUpAt = _history.Length;
            CaughtUp?.Invoke();
            Advance();
        }
        if (AnswerMissing != null && Request is { } open && !_isCatchingUp && (IsAway(open.Player) || _decidedAt != null))
            AnswerInTime(open);
        if (Request != null && (_silence += seconds) >= SilenceLimit)
        {
            _silence = 0;
            AskAll();
            if (!_isCatchingUp && IsOverdue(Request, Context.Get<TimeProvider>()!.GetUtcNow().ToUnixTimeMilliseconds()))
                AnswerMissing?.Invoke(Request);
        }
        bool isStuck = Request == null && _arrived.Any(arrival => arrival.Entry != null) && (_hasBegun || _isCatchingUp) && !IsGameOver;
        // A long frame was busy with something else.
        _stoodStill = isStuck ? _stoodStill + Math.Min(seconds, .1) : 0;
        if (_stoodStill < HandlerWaitingLimit && !_isInDoubt)
            return;
        Log.Error(
            isStuck
                ? "#decisions.receiver DecisionMade is null after waiting. reconnecting..."
                : "#decisions.receiver The board may be wrong"
        );
        _stoodStill = 0;
        _isInDoubt = false;
        if (_isCatchingUp)
            Failed?.Invoke();
        else
            StepLost?.Invoke();
    }

    void AnswerInTime(DecisionRequest request)
    {
        // The machine's clock may be wrong.
        var clock = Context.Get<TimeProvider>()!;
        if (_heardLast.Time != _messages.Time)
            _heardLast = (_messages.Time, clock.GetTimestamp());
        long now = _heardLast.Time + (long)clock.GetElapsedTime(_heardLast.Timestamp).TotalMilliseconds;
        // For who is away the master asks. If he doesn't, the others do.
        long turn = IsAway(request.Player) && !_messages.IsMasterClient ? Again : 0;
        if (!IsOverdue(request, now - turn) || _asked.Request == request && now < _asked.Time + Again)
            return;
        _asked = (request, now);
        AnswerMissing?.Invoke(request);
    }

    /// <summary>
    /// A decision, a change of who is here, a claim of victory, a request to come back, a question for boards, or the answer to one.
    /// </summary>
    readonly record struct Arrival(
        string Sender,
        ModelModification? Entry = null,
        bool IsForOther = false,
        SeatStates? Seats = null,
        bool IsClaim = false,
        GameplayEventData? Return = null,
        int? Question = null,
        int Answer = 0,
        long? Time = null
    );
}
