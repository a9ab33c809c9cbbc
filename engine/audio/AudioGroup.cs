namespace Mercavia.Engine;

/// <summary>A channel of the mixer that sources play into. Its level in decibels adds to those of the groups above.</summary>
public sealed class AudioGroup
{
    /// <summary>From here down nothing is heard.</summary>
    public const float Silence = -80;

    public string Name { get; init; } = "";

    /// <summary>The group above, by name; empty for one at the top.</summary>
    public string Within { get; init; } = "";

    /// <summary>The name by which <see cref="AudioMixer.Set"/> reaches the level; empty for a fixed one.</summary>
    public string Parameter { get; init; } = "";

    public float Level { get; set; }

    internal AudioGroup? Above { get; set; }

    internal float Gain => Level <= Silence ? 0 : MathF.Pow(10, Level / 20) * (Above?.Gain ?? 1);
}
