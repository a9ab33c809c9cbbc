namespace Mercavia;

/// <summary>Which of a player's stores is read.</summary>
public enum DataAccessLevel
{
    /// <summary>The one that the client writes.</summary>
    Write = 0,

    /// <summary>The one that only the backend writes.</summary>
    Readonly = 1,
}
