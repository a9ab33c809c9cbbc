/*
 * Pairs awaited requests with confirmed decisions in order, whichever comes first: both Await and
 * ConfirmPlayerDecision end in HandOver, which serves one pair at most. Decisions pass through
 * Wire's bytes before they queue, so the handler gets the decoded copy.
 */
namespace Mercavia.Tests.Match;

/// <summary>The decision log of a room with one client.</summary>
public sealed class LocalDecisions(int seed) : IPlayerDecisionReceiver, IPlayerDecisionSender
{
    readonly Queue<DecisionEntry> _waiting = new();
    int _count;

    public DecisionRequest? Request { get; private set; }

    public void Await(DecisionRequest request)
    {
        Request = request;
        HandOver();
    }

    public void ConfirmPlayerDecision(Player player, ITurnDecision decision)
    {
        _waiting.Enqueue(Wire.FromBytes<DecisionEntry>(Wire.ToBytes(new DecisionEntry(_count++, player.Id, decision, seed)))!);
        HandOver();
    }

    public void Release() => Request = null;

    void HandOver()
    {
        if (Request is not { } request || !_waiting.TryDequeue(out var entry))
            return;
        if (request.Player.Id != entry.PlayerId || request.DecisionType != entry.Decision!.GetType())
            throw new InvalidOperationException($"{request} got {entry}");
        // Cleared before the handler runs, because that may await the next decision and set
        // Request anew.
        Request = null;
        request.Handler(entry.Decision);
    }
}
