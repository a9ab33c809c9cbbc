namespace Mercavia;

public partial class Entity
{
    public virtual IPermissionsChecker PermissionsChecker => Context.Get<IPermissionsChecker>()!;

    public virtual INativeNetworkAccessor NativeNetworkAccessor => Context.Get<INativeNetworkAccessor>()!;
}
