namespace Mercavia.Engine;

/// <summary>How long things take to move, in seconds.</summary>
public static class Pace
{
    public const float Press = .10f,
        Change = .16f,
        WindowIn = .26f,
        WindowOut = .16f,
        Screen = .32f;

    /// <summary>Size from which a window grows to its full one.</summary>
    public const float WindowFrom = .92f;
}
