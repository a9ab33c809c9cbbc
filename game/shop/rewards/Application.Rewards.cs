/*
 * Registers SkinIndicatorFactory in the application's context, where an Entity looks it up on each
 * read.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeSkinIndicatorFactory() => Mercavia.SkinIndicatorFactory.AddTo(Context);
}

public partial class Entity
{
    public virtual SkinIndicatorFactory SkinIndicatorFactory => Context.Get<SkinIndicatorFactory>()!;
}
