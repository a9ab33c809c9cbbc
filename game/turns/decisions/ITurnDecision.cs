namespace Mercavia;

/// <summary>What a player decided in one turn. Decisions are all that enters a match from outside; see TurnDecisions.cs.</summary>
public interface ITurnDecision
{
    /// <summary>When it was made: milliseconds since 1970 in UTC, by the server's clock.</summary>
    long TimeStamp { get; }
}
