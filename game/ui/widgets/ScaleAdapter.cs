using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Enlarges small things where the dots of the screen lie close together. They grow from their pivot.</summary>
public sealed class ScaleAdapter : Component
{
    /// <summary>Up to so many dots per inch everything keeps its size.</summary>
    public float ReferenceDpi { get; set; } = 160;

    public float MinScale { get; set; } = 1;

    public float MaxScale { get; set; } = 1.5f;

    protected override void OnCreate()
    {
        float scale = Math.Clamp(World.Screen.DotsPerInch / ReferenceDpi, MinScale, MaxScale);
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}
