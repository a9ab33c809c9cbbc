namespace Mercavia;

public partial class Entity
{
    public virtual IPermissionsChecker PermissionsChecker => Context.Get<IPermissionsChecker>()!;
}
