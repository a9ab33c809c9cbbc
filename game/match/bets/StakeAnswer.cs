namespace Mercavia;

/// <summary>What the backend says when a player wants to play for a stake.</summary>
public enum StakeAnswer
{
    None,
    Confirmed,

    /// <summary>He can't pay it.</summary>
    Refused,

    /// <summary>It doesn't know: something is wrong there.</summary>
    Failed,
}
