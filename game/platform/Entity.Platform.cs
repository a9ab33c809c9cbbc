namespace Mercavia;

public partial class Entity
{
    public virtual IPermissionsChecker PermissionsChecker => Context.Get<IPermissionsChecker>()!;

    public virtual INativeNetworkAccessor NativeNetworkAccessor => Context.Get<INativeNetworkAccessor>()!;

    /// <summary>Null where nothing is heard, as in tests.</summary>
    public virtual IAudioManager? AudioManager => Context.Get<IAudioManager>();
}
