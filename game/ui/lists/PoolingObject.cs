using Mercavia.Engine;

namespace Mercavia;

/// <summary>Something that waits unseen until it is needed, and then again.</summary>
public abstract class PoolingObject : Component
{
    public bool IsUsing { get; private set; }

    public virtual void OnCollect()
    {
        IsUsing = true;
        Object.Active = true;
    }

    public virtual void OnRelease()
    {
        IsUsing = false;
        Object.Active = false;
    }
}
