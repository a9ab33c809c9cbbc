using System.Diagnostics.CodeAnalysis;

namespace Mercavia.Engine;

/// <summary>One question for things that may be missing or destroyed.</summary>
public static class Liveness
{
    public static bool Alive([NotNullWhen(true)] this SceneObject? o) => o is { Destroyed: false };

    public static bool Alive([NotNullWhen(true)] this Component? component) => component is { Destroyed: false };

    /// <summary>The same thing, or null once it is destroyed.</summary>
    public static T? OrNull<T>(this T? component)
        where T : Component => component.Alive() ? component : null;

    /// <summary>Ends a subscription or another disposable with the component that needs it.</summary>
    public static T AddTo<T>(this T disposable, Component component)
        where T : IDisposable
    {
        component.Bind(disposable);
        return disposable;
    }
}
