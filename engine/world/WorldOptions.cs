namespace Mercavia.Engine;

/// <summary>What a world is made with. The defaults suit a test: no window, a temporary folder, time that starts now.</summary>
public sealed record WorldOptions
{
    public int Width { get; init; } = 1920;

    public int Height { get; init; } = 1080;

    /// <summary>Seed of <see cref="World.Random"/>; none draws a new one each time.</summary>
    public int? Seed { get; init; }

    /// <summary>Where preferences and files of this user live; none keeps preferences in memory only.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Where pictures, fonts, sounds and configuration lie.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");

    public DateTimeOffset? StartTime { get; init; }
}
