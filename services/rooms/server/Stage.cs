namespace Mercavia.Services;

/// <summary>How far a room has come. It only changes by <see cref="ServerRoom.Become"/>.</summary>
enum Stage
{
    /// <summary>People come and go.</summary>
    Open,

    /// <summary>Enough want to play, and the service counts down.</summary>
    Counting,

    /// <summary>The stakes are being taken: nobody comes in, and nobody's seat is free.</summary>
    Beginning,

    /// <summary>Its people sit at others' table, with whom they play.</summary>
    Away,

    /// <summary>Who sits there plays, and nobody else comes in or leads.</summary>
    Playing,

    /// <summary>The match is over. Its players may still sit there.</summary>
    Over,

    /// <summary>It's gone, or the next process has taken it up.</summary>
    Closed,
}
