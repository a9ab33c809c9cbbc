namespace Vellumo.Advertising;

/// <summary>One advertisement. It has to be prepared before each show.</summary>
public interface IAdvertisement
{
    string Id { get; }

    bool IsReady { get; }

    void Prepare(Action? onComplete, Action? onFailure);

    void Show(Action? onComplete, Action? onSkip, Action? onFailure);
}

/// <summary>Somebody who has advertisements.</summary>
public interface IPromoter
{
    event Action<Exception>? ExceptionDetected;

    /// <summary>None before it's initialized.</summary>
    IEnumerable<IAdvertisement> Advertisements { get; }

    void Initialize(Action? onComplete, Action? onFailure);
}

/// <summary>Whoever should have watched didn't.</summary>
public sealed class SkipException : Exception;
