using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The decisions of a match, numbered from 0, as all clients of its room hold them. Entries reach everybody in one order. Each waits until
/// a turn asks for one and is judged then, so that a client whose board is a moment behind judges as the others do.
/// </summary>
/// <remarks>
/// Now and then, and whenever a decision doesn't fit or none comes, all clients compare their boards at the same point of the messages.
/// Whoever then has reason to doubt his own plays the match again from what arrived, which no board has touched.
/// </remarks>
public sealed class DecisionLog : Entity, IPlayerDecisionReceiver, IPlayerDecisionSender, IDisposable
{
    /// <summary>Seconds after which a board that has decisions and asks for none counts as stuck.</summary>
    const double StandstillLimit = 5;

    const int FirstHash = 17;

    /// <summary>More than any decision needs.</summary>
    const int MaxEntrySize = 4096;

    /// <summary>Decisions from one comparison to the next.</summary>
    const int ComparisonInterval = 10;

    /// <summary>Seconds without any decision before boards are compared: they may be waiting for each other.</summary>
    const double SilenceLimit = 20;

    readonly IRoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly int _seed;
    readonly IDisposable[] _subscriptions;
    readonly List<DecisionEntry> _history = [];
    readonly List<DecisionEntry> _entries = [];
    readonly HashSet<string> _suspects = [];
    readonly BoardVote _vote;
    Queue<Arrival> _arrived = new();
    bool _isAsking;
    bool _hasBegun;
    bool _isInDoubt;
    bool _isCatchingUp;
    int _caughtUpAt = -1;
    double _stoodStill;
    double _silence;

    /// <param name="seed">The match's.</param>
    public DecisionLog(IContext context, IRoomSettings room, GameplayMessaging messages, int seed)
        : base(context)
    {
        _room = room;
        _messages = messages;
        _seed = seed;
        _vote = new BoardVote(room);
        _subscriptions =
        [
            messages.Observe<DecisionEntry>(MessageCode.PlayerDecision, OnDecision),
            messages.Observe(MessageCode.RequestHistoryHash, question => Take(new Arrival(question.Sender, Question: question.Content as int? ?? 0))),
            messages.Observe<int>(MessageCode.ResponseHistoryHash, (sender, answer) => Take(new Arrival(sender, Answer: answer))),
        ];
        GameLoop.Tick += OnTick;
    }

    /// <summary>This client's board may be wrong. <see cref="Rewind"/>, and let a new one hurry through the match.</summary>
    public event Action? StepLost;

    /// <summary>After <see cref="Load"/> or <see cref="Rewind"/>: the board waits for the same decision as everybody's.</summary>
    public event Action? CaughtUp;

    /// <summary>The board gets stuck, and did so when it played the match again. This client has to leave.</summary>
    public event Action? Failed;

    /// <summary>A client altered an entry. Told once for each; it may be this one.</summary>
    public event Action<RoomPlayerInfo>? Suspected;

    /// <summary>An entry is about to be handed over.</summary>
    public event Action<DecisionEntry>? EntryAdded;

    /// <summary>What was handed over.</summary>
    public IReadOnlyList<DecisionEntry> Entries => _entries;

    /// <summary>
    /// All that others need to play the match again: the entries in the order in which they arrived, with those that were refused and those
    /// that still wait.
    /// </summary>
    public IReadOnlyList<DecisionEntry> History => _history;

    /// <summary>The same on all clients with the same entries.</summary>
    public int Hash { get; private set; } = FirstHash;

    public DecisionRequest? Request { get; private set; }

    /// <summary>The end of the match is being told: boards ask for nothing more, and that is no fault.</summary>
    public bool IsGameOver { get; set; }

    public void Await(DecisionRequest request)
    {
        Request = request;
        _hasBegun = true;
        Advance();
    }

    public void Release() => Request = null;

    /// <summary>The entry counts when it comes back, here as everywhere.</summary>
    public void ConfirmPlayerDecision(Player player, ITurnDecision decision)
    {
        if (player.Id.Length == 0)
            return;
        var entry = new DecisionEntry(_entries.Count, player.Id, decision, _seed);
        Log.Info($"#decisions.sender {entry}");
        if (!_messages.SendEvent(MessageCode.PlayerDecision, Wire.Serialize(entry), EventReceivers.All))
            Log.Error("#decisions.sender Could not send event.");
    }

    /// <summary>
    /// Takes what came before this client did from another's history, whose end has arrived here too. False when it's of another match.
    /// </summary>
    public bool Load(IReadOnlyList<DecisionEntry> history)
    {
        if (!history.All(IsSound))
            return false;
        int shared = Math.Min(history.Count, _history.Count);
        while (!history.TakeLast(shared).Select(entry => entry.ContentHash).SequenceEqual(_history.Take(shared).Select(entry => entry.ContentHash)))
            shared--;
        _history.InsertRange(0, history.SkipLast(shared));
        Rewind();
        return true;
    }

    /// <summary>Begins again for a new board.</summary>
    public void Rewind()
    {
        _entries.Clear();
        _vote.Clear();
        Hash = FirstHash;
        Request = null;
        _isAsking = false;
        _isCatchingUp = true;
        _arrived = new(_history.Select(entry => new Arrival("", entry)));
    }

    public void Dispose()
    {
        Release();
        _arrived.Clear();
        GameLoop.Tick -= OnTick;
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
    }

    void OnDecision(string sender, DecisionEntry entry)
    {
        if (!IsSound(entry))
        {
            if (entry.Decision != null)
                Suspect(sender);
            Refuse(entry, "it is damaged, or of another match");
        }
        // As the seats are now, at the same point for all, and not when a board gets to it.
        else if (!MayDecide(sender, entry.PlayerId))
            Refuse(entry, $"{sender} doesn't play {entry.PlayerId}");
        else
        {
            Log.Info($"#decisions.receiver {entry} (from {sender}, {_entries.Count} so far)");
            _history.Add(entry);
            Take(new Arrival(sender, entry));
        }
    }

    void Take(Arrival arrival)
    {
        _arrived.Enqueue(arrival);
        Advance();
    }

    bool IsSound(DecisionEntry? entry) =>
        entry is { Decision: not null, Bytes.Length: <= MaxEntrySize } && entry.Hash == entry.CalculateHash(_seed);

    bool MayDecide(string sender, string playerId) =>
        _room.RoomPlayersSettings.GetRoomPlayerInfo(playerId) is { } seat
        && (sender == seat.Id || sender == seat.OwnerId || sender == _room.MasterPlayerId && !seat.IsConnected);

    void Advance()
    {
        while (Request is { } request && _arrived.TryDequeue(out var next))
        {
            if (next.Entry != null)
                Judge(next.Entry, request);
            else if (next.Question != null)
                Answer(next.Sender, next.Question.Value, request.Config.Board);
            else
                Compare(next.Sender, next.Answer, request.Config.Board);
        }
    }

    void Judge(DecisionEntry entry, DecisionRequest request)
    {
        if (entry.Index < _entries.Count)
            Refuse(entry, "it is late, or a copy");
        else if (entry.Index > _entries.Count)
            Doubt(entry, $"it should be number {_entries.Count}");
        else if (!request.Player.IsThisPlayer(entry.PlayerId) || entry.Decision!.GetType() != request.DecisionType)
            Doubt(entry, $"a {request.DecisionType.Name} of {request.Player.Id} is awaited");
        else
        {
            Request = null;
            _silence = 0;
            EntryAdded?.Invoke(entry);
            _entries.Add(entry);
            Hash = unchecked(Hash * 31 + entry.ContentHash);
            if (_entries.Count % ComparisonInterval == 0 && _messages.IsMasterClient)
                AskAll();
            request.Handler(entry.Decision);
        }
    }

    void Refuse(DecisionEntry entry, string reason) => Log.Error($"#decisions.receiver refused {entry.Index} of {entry.PlayerId}: {reason}");

    void Doubt(DecisionEntry entry, string reason)
    {
        Refuse(entry, reason);
        AskAll();
    }

    void AskAll()
    {
        // The number tells the answers to this question from those to others.
        if (!_isAsking && !_isCatchingUp && _vote.HasOthers)
            _isAsking = _messages.SendEvent(MessageCode.RequestHistoryHash, World.Random.Next(), EventReceivers.All);
    }

    void Answer(string sender, int question, IBoardManager board)
    {
        if (sender == _room.MyPlayerId)
            _isAsking = false;
        _messages.SendEvent(MessageCode.ResponseHistoryHash, _vote.Answer(question, Hash ^ new BoardDigest(board).Hash), EventReceivers.Others);
    }

    void Compare(string sender, int answer, IBoardManager board)
    {
        // Playing the same again changes nothing.
        if (!_vote.IsOutvoted(sender, answer) || _isCatchingUp || _caughtUpAt == _entries.Count)
            return;
        Log.Error($"#decisions.receiver others have another board than this after {_entries.Count} decisions:\n{new BoardDigest(board)}");
        _isInDoubt = true;
    }

    void Suspect(string sender)
    {
        if (_room.RoomPlayersSettings.GetRoomPlayerInfo(sender) is { } seat && _suspects.Add(sender))
            Suspected?.Invoke(seat);
    }

    void OnTick(object? sender, double seconds)
    {
        if (_isCatchingUp && Request != null)
        {
            _isCatchingUp = false;
            _caughtUpAt = _entries.Count;
            CaughtUp?.Invoke();
        }
        if (Request != null && (_silence += seconds) >= SilenceLimit)
        {
            _silence = 0;
            AskAll();
        }
        bool isStuck = Request == null && _arrived.Any(arrival => arrival.Entry != null) && (_hasBegun || _isCatchingUp) && !IsGameOver;
        // A long frame was busy with something else.
        _stoodStill = isStuck ? _stoodStill + Math.Min(seconds, .1) : 0;
        if (_stoodStill < StandstillLimit && !_isInDoubt)
            return;
        Log.Error(isStuck ? "#decisions.receiver The board asks for no decision" : "#decisions.receiver The board may be wrong");
        _stoodStill = 0;
        _isInDoubt = false;
        if (_isCatchingUp)
            Failed?.Invoke();
        else
            StepLost?.Invoke();
    }

    /// <summary>An entry, a question for hashes, or the answer to one.</summary>
    readonly record struct Arrival(string Sender, DecisionEntry? Entry = null, int? Question = null, int Answer = 0);
}
