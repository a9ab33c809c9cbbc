using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Something drawn that lies under a point.</summary>
public readonly record struct Hit(Renderer Renderer)
{
    public SceneObject Object => Renderer.Object;
}

/// <summary>A drawn thing that pointers can notice. Others are seen through.</summary>
public interface IHitTarget
{
    /// <summary>Whether it wants to be noticed now.</summary>
    bool TakesHits { get; }

    /// <summary>Whether a point of the world lies in its shape.</summary>
    bool Contains(Vector2 world);
}

/// <summary>A component that can let a point fall through everything on its object and below: a round button, a hole in a veil.</summary>
public interface IHitFilter
{
    bool Accepts(Vector2 world);
}
