namespace Mercavia;

/// <summary>What a player can choose from in one turn. Windows and bots read it, and answer with its <see cref="Timestamp"/>.</summary>
public abstract class TurnConfigBase(IBoardManager board)
{
    public IBoardManager Board { get; } = board;

    /// <summary>Now: milliseconds since 1970 in UTC, by the server's clock.</summary>
    public long Timestamp => Board.Time.GetUtcNow().ToUnixTimeMilliseconds();
}

/// <inheritdoc/>
public abstract class TurnConfigBase<TDecision>(IBoardManager board) : TurnConfigBase(board)
    where TDecision : class, ITurnDecision
{
    /// <summary>
    /// The decision itself when this choice allows it, else the turn's empty answer. Other clients can send anything, and all must
    /// judge it alike: from the board and this config only.
    /// </summary>
    public abstract TDecision Check(TDecision decision);
}
