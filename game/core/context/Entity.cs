using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of services, managers, commands and most window controllers: one accessor for each service of the game. Each subsystem adds
/// its own accessors in a file of its folder. They ask the registry anew on every read, so a service that was never registered reads
/// as null, and calling it is a mistake in the order of registration.
/// </summary>
public partial class Entity(IContext context)
{
    public IContext Context { get; } = context;

    public World World => Context.World;

    protected Log Log => World.Log;
}
