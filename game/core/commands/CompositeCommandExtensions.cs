namespace Mercavia;

/// <summary>Lets a composite be built and watched in one expression.</summary>
public static class CompositeCommandExtensions
{
    public static T OnCurrentCommandDone<T>(this T composite, EventHandler<(int Done, int Total)> handler)
        where T : ICompositeCommand
    {
        composite.CurrentCommandDone += handler;
        return composite;
    }
}
