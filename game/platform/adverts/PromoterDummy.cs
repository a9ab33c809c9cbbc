/*
 * Advertising that lives in memory only and calls back before the call returns. The promoter makes
 * one advertisement for each pair in its configuration when it's initialized; preparing one makes
 * it ready, and showing it uses that up.
 */
namespace Vellumo.Advertising;

/// <summary>An advertisement that shows nothing.</summary>
public interface IAdvertisementDummy : IAdvertisement
{
    IPromoterDummy Promoter { get; }

    string Tag { get; }
}

public interface IPromoterDummy : IPromoter
{
    PromoterConfigurationDummy Configuration { get; }
}

/// <param name="AdvertisementMap">Ids with their tags.</param>
public sealed record PromoterConfigurationDummy(IReadOnlyList<(string Id, string Tag)>? AdvertisementMap = null)
{
    /// <summary>
    /// Takes the place of the property the record would generate, so that leaving out the map gives
    /// an empty list instead of null.
    /// </summary>
    public IReadOnlyList<(string Id, string Tag)> AdvertisementMap { get; init; } = AdvertisementMap ?? [];
}

/// <summary>Stands for a promoter where there is none.</summary>
public sealed class PromoterDummy(PromoterConfigurationDummy configuration) : IPromoterDummy
{
    List<AdvertisementDummy> _advertisements = [];

    public event Action<Exception>? ExceptionDetected;

    public PromoterConfigurationDummy Configuration => configuration;

    public IEnumerable<IAdvertisement> Advertisements => _advertisements;

    public void Initialize(Action? onComplete, Action? onFailure)
    {
        // Comes before the callback, so that the callback already finds the advertisements.
        // Failure is never reported.
        UpdateAdvertisements();
        onComplete?.Invoke();
    }

    /// <summary>
    /// Puts a new list of unprepared advertisements in place of the old one. Those handed out
    /// earlier keep their state but are no longer listed.
    /// </summary>
    public void UpdateAdvertisements() =>
        _advertisements = [.. configuration.AdvertisementMap.Select(each => new AdvertisementDummy(this, each.Id, each.Tag))];

    /// <summary>
    /// An event can be raised only from within its class, so this lets other code report a fault.
    /// </summary>
    public void RaiseExceptionDetected(Exception exception) => ExceptionDetected?.Invoke(exception);
}

/// <inheritdoc cref="IAdvertisementDummy"/>
public sealed class AdvertisementDummy(IPromoterDummy promoter, string id, string tag) : IAdvertisementDummy
{
    public IPromoterDummy Promoter => promoter;

    public string Id => id;

    public string Tag => tag;

    public bool IsReady { get; private set; }

    public void Prepare(Action? onComplete, Action? onFailure)
    {
        IsReady = true;
        onComplete?.Invoke();
    }

    public void Show(Action? onComplete, Action? onSkip, Action? onFailure)
    {
        bool wasReady = IsReady;
        // Cleared before the callback, so that a callback which prepares the next show isn't
        // undone. After one Prepare, the first Show completes and the second fails; onSkip is
        // never called.
        IsReady = false;
        (wasReady ? onComplete : onFailure)?.Invoke();
    }

    public override string ToString() => $"{{ Id:{Id} IsReady:{IsReady} Tag:{Tag} }}";
}
