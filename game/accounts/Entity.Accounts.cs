namespace Mercavia;

public partial class Entity
{
    public virtual IBackendAuth BackendAuth => Context.Get<IBackendAuth>()!;
}
