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

    readonly IRoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly DecisionsValidator _validator;
    readonly ArrivalLog _log;
    readonly ModelModificationHistory _history;
    readonly IDisposable[] _subscriptions;
    readonly BoardVote _vote;
    readonly Patience _patience;

    // What the board hasn't taken yet.
    Queue<Arrival> _arrived;
    bool _isAdvancing;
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
        _vote = new BoardVote(room, messages);
        _patience = new Patience(messages, context.Get<TimeProvider>()!);
        _subscriptions =
        [
            messages.Observe(MessageCode.ReturnPlayers, OnReturnPlayers),
            messages.Observe(MessageCode.RequestHistoryHash, _ => SendHistoryHash()),
            messages.Observe<string>(MessageCode.ForceReconnectRequestForPlayer, OnForceReconnectRequest),
            messages.Observe<int>(MessageCode.RequestBoardHash, (sender, question) => Take(new BoardQuestion(sender, question))),
            messages.Observe<int>(MessageCode.ResponseBoardHash, (sender, answer) => Take(new BoardAnswer(sender, answer))),
        ];
        _log = new ArrivalLog(context, room, messages, validator, history);
        _log.Arrived += Take;
        _arrived = new(_log.Entries);
        GameLoop.Tick += OnTick;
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
    public bool IsGameOver
    {
        get => _log.IsGameOver;
        set => _log.IsGameOver = value;
    }

    /// <summary>This client has missed something: nothing more reaches the present board, until <see cref="Rewind"/>.</summary>
    public bool IsOnHold { get; set; }

    public void Await(DecisionRequest request)
    {
        if (!_isCatchingUp && HasDecision)
            Log.Info("#decisions.receiver Received DecisionMade handler, continueing game");
        Request = request;
        _hasBegun = true;
        Advance();
    }

    public void Release() => Request = null;

    /// <summary>What came so far will be in the history that somebody is going to send.</summary>
    public void Forget()
    {
        _log.Clear();
        _arrived.Clear();
    }

    /// <summary>Takes the decisions of a recorded match.</summary>
    public void Load(IEnumerable<ModelModification> history) => Load(history.Select(entry => new Decision("", entry)));

    /// <summary>Takes what was heard before this client came.</summary>
    public void Load(PlayerDecisionReceiver earlier) => Load(earlier._log.Entries);

    void Load(IEnumerable<Arrival> earlier)
    {
        _log.Precede(earlier);
        Log.Info(
            $"{nameof(PlayerDecisionReceiver)}. Updating modifications ({_log.Entries.Count(static arrival => arrival is Decision)}). ModelModificationsHistory length: {_history.Length}"
        );
        _hasReturned = true;
        Rewind();
    }

    /// <summary>Begins again for a new board.</summary>
    public void Rewind()
    {
        _history.Clear();
        _vote.Clear();
        _patience.Clear();
        Request = null;
        _isCatchingUp = true;
        IsOnHold = false;
        _arrived = new([.. _log.Entries, .. _arrived.Where(static arrival => arrival is ReturnRequest)]);
    }

    public void Dispose()
    {
        Release();
        _arrived.Clear();
        GameLoop.Tick -= OnTick;
        _log.Dispose();
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
    }

    void OnReturnPlayers(GameplayEventData message)
    {
        if (IsGameOver)
            ReturnRequested?.Invoke(message);
        else
            Take(new ReturnRequest(message));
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

    void Take(Arrival arrival)
    {
        _arrived.Enqueue(arrival);
        if (arrival is Decision && Request == null && _hasBegun && !_isCatchingUp)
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
            if (_isCatchingUp && next is ReturnRequest)
                return;
            _arrived.Dequeue();
            var board = request.Config.Board;
            switch (next)
            {
                case Complaint complaint:
                    AnswerFor(complaint.Entry, request);
                    break;
                case Decision decision:
                    // Maybe too late for his turn. He is there.
                    if (decision.Sender == decision.Entry.PlayerId && board.PlayersHolder.GetPlayerById(decision.Sender) is { } player)
                        _patience.Forgive(player);
                    Judge(decision.Entry, request);
                    break;
                case SeatNews seating:
                    seating.Seats.ApplyTo(board, seating.Time);
                    _patience.NoteAway(board, seating.Time);
                    break;
                case VictoryClaim claim:
                    VictoryClaimed?.Invoke(claim.Sender, claim.Time);
                    break;
                case ReturnRequest back:
                    ReturnRequested?.Invoke(back.Message);
                    break;
                case BoardQuestion question:
                    _vote.Reply(question, _history.GetHash() ^ new BoardDigest(board).Hash);
                    break;
                case BoardAnswer answer:
                    Compare(answer, board);
                    break;
            }
        }
    }

    void Judge(ModelModification entry, DecisionRequest request)
    {
        switch (_validator.ConfigurePlayer(request.Player).ConfigureDecision(request.DecisionType).Validate(entry))
        {
            case DecisionsValidator.Result.Valid:
                _patience.NoteBack(request.Player);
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

    // What they say for him doesn't count.
    void AnswerFor(ModelModification entry, DecisionRequest request)
    {
        long time = entry.Decision.TimeStamp;
        _patience.Begin(time);
        if (entry.Index != _history.Length || !request.Player.IsThisPlayer(entry.PlayerId) || !_patience.IsOver(request, time))
            return;
        bool isByRules = _patience.IsByRules(request.Player);
        _patience.NoteMissed(request.Player);
        var answer = isByRules ? request.GetRuleAnswer(_history.Length) : request.GetEmptyAnswer();
        HandOver(entry with { Decision = (TurnDecision)answer with { TimeStamp = time }, IsByRules = isByRules }, request);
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
        _patience.NoteDecision(modification.Decision.TimeStamp);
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
        if (!_isCatchingUp)
            _vote.Ask(World.Random.Next());
    }

    void Compare(BoardAnswer answer, IBoardManager board)
    {
        // Playing the same again changes nothing.
        if (!_vote.IsOutvoted(answer) || _isCatchingUp || _caughtUpAt == _history.Length)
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
        if (AnswerMissing != null && Request is { } open && !_isCatchingUp && _patience.HasToComplain(open))
            AnswerMissing(open);
        if (Request != null && (_silence += seconds) >= SilenceLimit)
        {
            _silence = 0;
            AskAll();
            if (!_isCatchingUp && _patience.IsOver(Request, Context.Get<TimeProvider>()!.GetUtcNow().ToUnixTimeMilliseconds()))
                AnswerMissing?.Invoke(Request);
        }
        bool isStuck = Request == null && HasDecision && (_hasBegun || _isCatchingUp) && !IsGameOver;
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

    bool HasDecision => _arrived.Any(static arrival => arrival is Decision);
}
