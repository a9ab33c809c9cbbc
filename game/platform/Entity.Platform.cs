/*
 * Gives entities the platform's services as properties. Each access asks the context anew and
 * nothing is kept here, so what is registered there decides the answer.
 */
namespace Mercavia;

public partial class Entity
{
    /// <summary>
    /// The exclamation mark silences the compiler and checks nothing: a null from the context would
    /// show only where the caller uses it. Being virtual, these can be overridden with another
    /// source.
    /// </summary>
    public virtual IPermissionsChecker PermissionsChecker => Context.Get<IPermissionsChecker>()!;

    public virtual INativeNetworkAccessor NativeNetworkAccessor => Context.Get<INativeNetworkAccessor>()!;

    public virtual IGeolocation Geolocation => Context.Get<IGeolocation>()!;

    public virtual IShareService ShareService => Context.Get<IShareService>()!;

    public virtual IRedirectLink RedirectLink => Context.Get<IRedirectLink>()!;

    /// <summary>Null where nothing is heard, as in tests.</summary>
    public virtual IAudioManager? AudioManager => Context.Get<IAudioManager>();

    /// <summary>Null where nobody counts, as in tests.</summary>
    public virtual IAnalyticsManager? AnalyticsManager => Context.Get<IAnalyticsManager>();

    public virtual IMultiplayerPermissionsValidator MultiplayerPermissionsValidator => Context.Get<IMultiplayerPermissionsValidator>()!;

    public virtual IVideoAdsHelper VideoAdsHelper => Context.Get<IVideoAdsHelper>()!;

    public virtual IVideoAdsProvider VideoAdsProvider => Context.Get<IVideoAdsProvider>()!;
}
