using System.Collections.Concurrent;
using System.Reflection;

namespace Mercavia;

/// <summary>
/// Registers the controller of a window: nothing else names it. <c>game/ui/README.md</c> tells how one is written.
/// </summary>
/// <param name="parts">What the constructor asks for besides services, as when one controller serves several windows.</param>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public abstract class WindowAttribute<TWindow>(TWindow id, object[] parts) : Attribute
    where TWindow : struct, Enum
{
    public TWindow Id { get; } = id;

    public object[] Parts { get; } = parts;
}

/// <summary>Registers a window of the menus. Its constructor asks for the context.</summary>
public sealed class LobbyWindowAttribute(LogicAtomWindowLobby id, params object[] parts) : WindowAttribute<LogicAtomWindowLobby>(id, parts);

/// <summary>
/// Registers a window of a match. Its constructor asks for the context and for anything that <c>GameplayManager</c> gives the windows of
/// its match, by type and in any order: it makes a manager for each match, calls AddWindows on it, and registers it in the context for as
/// long as the match runs, where Back finds it.
/// </summary>
public sealed class MatchWindowAttribute(LogicAtomWindowGameplay id, params object[] parts)
    : WindowAttribute<LogicAtomWindowGameplay>(id, parts);

/// <summary>Makes the controllers that carry the attributes.</summary>
public static class WindowRegistration
{
    /// <summary>Makes and registers every controller of an assembly that is marked for this family of windows.</summary>
    /// <param name="parts">What their constructors may ask for besides the context and the manager.</param>
    public static void AddWindows<TWindow>(this IUIManager<TWindow> manager, IContext context, Assembly assembly, params object[] parts)
        where TWindow : struct, Enum
    {
        foreach (var (type, attribute) in Family<TWindow>.Windows.GetOrAdd(assembly, Family<TWindow>.Find))
            manager.AddWindow(attribute.Id, (IWindow<TWindow>)Make(type, [context, .. attribute.Parts, manager, .. parts]));
    }

    /// <summary>The search takes longer than a match has between two frames.</summary>
    static class Family<TWindow>
        where TWindow : struct, Enum
    {
        public static readonly ConcurrentDictionary<Assembly, (Type, WindowAttribute<TWindow>)[]> Windows = new();

        public static (Type, WindowAttribute<TWindow>)[] Find(Assembly assembly) =>
            [
                .. from type in assembly.GetTypes()
                from attribute in type.GetCustomAttributes<WindowAttribute<TWindow>>()
                orderby attribute.Id
                select (type, attribute),
            ];
    }

    static object Make(Type type, object[] parts)
    {
        var constructor = type.GetConstructors().Single();
        object Part(ParameterInfo parameter) =>
            Array.Find(parts, parameter.ParameterType.IsInstanceOfType)
            ?? throw new InvalidOperationException($"{type.Name} asks for {parameter.ParameterType.Name}, which nobody gives to windows");
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, Array.ConvertAll(constructor.GetParameters(), Part), null);
    }
}
