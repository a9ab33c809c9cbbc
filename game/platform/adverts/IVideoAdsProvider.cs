namespace Mercavia;

/// <summary>Films for which players are paid.</summary>
public interface IVideoAdsProvider
{
    bool IsInitialized { get; }

    bool IsRewardedAdLoaded();

    void LoadRewardedAd();

    void ShowRewardedAd();
}

/// <summary>Has none, and never will.</summary>
public sealed class EmptyVideoAdsProvider : IVideoAdsProvider
{
    public bool IsInitialized => true;

    public bool IsRewardedAdLoaded() => false;

    public void LoadRewardedAd() { }

    public void ShowRewardedAd() { }
}

/// <summary>Tells how a film ended.</summary>
public interface IVideoAdsHelper
{
    /// <summary>Says whether it was seen to its end.</summary>
    event EventHandler<bool>? ProcessResult;
}

/// <summary>Where no films are shown, none ends.</summary>
public sealed class NullVideoHelper : IVideoAdsHelper
{
    public event EventHandler<bool>? ProcessResult
    {
        add { }
        remove { }
    }
}
