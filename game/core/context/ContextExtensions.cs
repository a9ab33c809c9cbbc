namespace Mercavia;

/// <summary>
/// Lookups for code that holds a registry without being an <see cref="Entity"/>. Each subsystem adds its own in a file of its folder.
/// </summary>
public static partial class ContextExtensions
{
    /// <summary>Registers a service that is built on its first lookup and kept from then on.</summary>
    public static void AddSingle<T>(this IContext context, Func<T> build, string? key = null)
        where T : class
    {
        T? built = null;
        context.Add(() => built ??= build(), key);
    }

    /// <summary>
    /// The only one of its kind, which its first lookup builds: a service that nobody must know before. An accessor of <see cref="Entity"/> is
    /// all it needs.
    /// </summary>
    public static T Single<T>(this IContext context, Func<T> build)
        where T : class
    {
        if (context.Get<T>() is { } known)
            return known;
        context.AddSingle(build);
        return context.Get<T>()!;
    }

    public static IResourceManager GetResourceManager(this IContext context) => context.Get<IResourceManager>()!;

    public static ICalendar GetCalendar(this IContext context) => context.Get<ICalendar>()!;
}
