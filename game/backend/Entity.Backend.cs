namespace Mercavia;

public partial class Entity
{
    /// <summary>The backend's clock.</summary>
    public virtual ITimeProvider TimeProvider => Context.Get<ITimeProvider>()!;
}
