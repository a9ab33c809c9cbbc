namespace Mercavia;

/// <summary>What money is paid for.</summary>
public enum PaymentReason
{
    /// <summary>What its cell is there for: a tax, a ticket, a house.</summary>
    Place = 0,

    Rent = 1,
    BuyOut = 2,
    Birthday = 3,
    Court = 4,
    Fine = 5,
    Sale = 6,
    Reward = 7,

    /// <summary>Somebody else builds there.</summary>
    Whim = 8,
}

/// <summary>Why money changed hands, for those who watch.</summary>
/// <param name="Cell">Null for what happens nowhere.</param>
/// <param name="RaisedBy">The wonder that has made it dearer.</param>
/// <param name="LoweredBy">The payer's own wonder that spares him a part.</param>
public readonly record struct PaymentCause(PaymentReason Reason, Cell? Cell = null, Cell? RaisedBy = null, Cell? LoweredBy = null);
