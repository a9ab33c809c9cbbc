namespace Mercavia;

public partial class Entity
{
    public virtual Config Config => Context.Get<Config>()!;
}
