using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of services, managers, commands and most window controllers: one accessor for each service of the game. Each subsystem adds
/// its own accessors in a file of its folder. They ask the registry anew on every read. What stands as soon as the game has started is typed
/// so; what comes later, or not everywhere, may be null.
/// </summary>
public partial class Entity(IContext context)
{
    public IContext Context { get; } = context;

    public World World => Context.World;

    protected Log Log => World.Log;
}
