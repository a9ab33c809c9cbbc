namespace Mercavia;

/// <summary>What the window of an applied card is told.</summary>
public interface IApplyCardConfig
{
    CardData Card { get; }

    /// <summary>Seconds that it is shown.</summary>
    float Duration { get; }
}

public sealed record ApplyCardConfig(CardData Card, float Duration) : IApplyCardConfig;
