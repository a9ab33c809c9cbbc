namespace Mercavia;

public partial class Entity
{
    public virtual KeysController Keys => Context.Get<KeysController>()!;
}
