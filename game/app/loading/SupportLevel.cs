namespace Mercavia;

/// <summary>Whether a version of the game may still play.</summary>
public enum SupportLevel
{
    Unsupported = 0,

    /// <summary>It may, but there is a newer one.</summary>
    Minimal = 1,
    Full = 2,
}
