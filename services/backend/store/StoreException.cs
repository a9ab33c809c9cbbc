namespace Mercavia.Services;

/// <summary>
/// The store couldn't do its work: it is out of reach, full or damaged. Nothing of the request remains. Handlers let it pass, whatever
/// else they catch.
/// </summary>
class StoreException(string message, Exception? cause = null) : IOException(message, cause)
{
    /// <summary>The store itself is away; what it was told last may or may not hold. It says so in the log by itself.</summary>
    public bool IsOutage { get; init; }

    /// <summary>Its disk is full. It says that in the log by itself, too.</summary>
    public bool IsFull { get; init; }
}

/// <summary>Another request got in the way. The whole request runs again, so no handler may catch this.</summary>
sealed class CollisionException(Exception cause) : StoreException("The request collided with others.", cause)
{
    /// <summary>A row with this key is there already. Running again helps only if another request has just written it.</summary>
    public bool IsDuplicate { get; init; }
}
