namespace Mercavia;

/// <summary>What the backend says when a player wants to set a stake aside.</summary>
public enum StakeAnswer
{
    None,
    SetAside,

    /// <summary>He can't pay it.</summary>
    Refused,

    /// <summary>It doesn't know: something is wrong there.</summary>
    Failed,
}
