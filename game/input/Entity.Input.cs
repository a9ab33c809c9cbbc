namespace Mercavia;

public partial class Entity
{
    public virtual IKeysController Keys => Context.Get<IKeysController>()!;
}
