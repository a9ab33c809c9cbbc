namespace Mercavia;

public partial class Entity
{
    public virtual IPermissionsChecker PermissionsChecker => Context.Get<IPermissionsChecker>()!;

    public virtual INativeNetworkAccessor NativeNetworkAccessor => Context.Get<INativeNetworkAccessor>()!;

    public virtual IGeolocation Geolocation => Context.Get<IGeolocation>()!;

    public virtual IShareService ShareService => Context.Get<IShareService>()!;

    public virtual IRedirectLink RedirectLink => Context.Get<IRedirectLink>()!;

    /// <summary>Null where nothing is heard, as in tests.</summary>
    public virtual IAudioManager? AudioManager => Context.Get<IAudioManager>();
}
