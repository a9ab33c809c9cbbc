using System.Reflection;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says which kind of action a class is. Kinds are asked for by this name only, so a new one needs nothing but its class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LinkActionAttribute(NavigationLink.ActionType type) : Attribute
{
    public NavigationLink.ActionType Type { get; } = type;
}

/// <summary>Something that a pad can do to the interface, as a link or a change of focus asks for it.</summary>
public abstract class NavigationAction
{
    static readonly Dictionary<Type, NavigationLink.ActionType> Types = typeof(NavigationAction)
        .Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(NavigationAction)) && !type.IsAbstract)
        .ToDictionary(static type => type, static type => type.GetCustomAttribute<LinkActionAttribute>()!.Type);

    public NavigationLink.ActionType Type => Types[GetType()];

    /// <summary>Whose focus decides whether it acts.</summary>
    protected IActivatableNavigation ActivityIndicator { get; private set; } = null!;

    protected World World => ActivityIndicator.Mono.World;

    protected Log Log => World.Log;

    /// <param name="link">Null when a change of focus asks for it.</param>
    public virtual void Initialize(NavigationLink? link, IActivatableNavigation activityIndicator) => ActivityIndicator = activityIndicator;

    public abstract void Do();
}
