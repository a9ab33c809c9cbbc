namespace Mercavia.Tests.Match;

/// <summary>The decision log of a room with one client: what is decided there comes back as the next entry, through its wire form.</summary>
public sealed class LocalDecisions(int seed) : IPlayerDecisionReceiver, IPlayerDecisionSender
{
    readonly Queue<ModelModification> _waiting = new();

    /// <summary>Draws a number with each decision, as the room service does. Without it the match goes on with its seed.</summary>
    public Random? Service { get; set; }

    public List<ModelModification> Log { get; } = [];

    public DecisionRequest? Request { get; private set; }

    public void Await(DecisionRequest request)
    {
        Request = request;
        HandOver();
    }

    public void ConfirmPlayerDecision(Player player, ITurnDecision decision) => Add(player.Id, decision);

    /// <summary>Puts an entry into the log as if a client had sent it.</summary>
    public void Add(string playerId, ITurnDecision decision)
    {
        var sent = new SerializablePlayerDecisionContainer(Log.Count, playerId, decision, seed);
        var entry = new[]
        {
            PhotonSerializer.FromBytes<SerializablePlayerDecisionContainer>(PhotonSerializer.ToBytes(sent))!,
        }.GetModelModifications()[0];
        Log.Add(entry);
        _waiting.Enqueue(entry);
        HandOver();
    }

    public void Release() => Request = null;

    void HandOver()
    {
        if (Request is not { } request || !_waiting.TryDequeue(out var entry))
            return;
        if (request.Player.Id != entry.PlayerId || !request.DecisionType.IsInstanceOfType(entry.Decision))
            throw new InvalidOperationException($"A {request.DecisionType.Name} of {request.Player.Id} is awaited, and here comes {entry}");
        Request = null;
        if (Service != null)
            request.Config.Board.Chance.Renew(Service.Next(1, int.MaxValue));
        request.Handler(entry.Decision);
    }
}
