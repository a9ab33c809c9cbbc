namespace Mercavia.Engine;

/// <summary>
/// Puts something on show in the gallery (tests/gallery). It marks a static method that builds a scene below the object it is given:
/// a rectangle that fills the screen. Methods are found in every assembly that the gallery knows.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ShowcaseAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>When pictures are taken, in seconds after the scene was built. Several make a strip of an animation.</summary>
    public double[] At { get; init; } = [.5];
}
