using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets particles appear all over their rectangle, whatever shape the screen gives it.</summary>
public sealed class ParticleScaler : Component
{
    public bool StretchByWidth { get; set; } = true;

    public bool StretchByHeight { get; set; } = true;

    protected override void OnEnable()
    {
        Rect.SizeChanged += Stretch;
        Stretch();
    }

    protected override void OnDisable() => Rect.SizeChanged -= Stretch;

    void Stretch() => Get<Particles>()!.Area = new Vector2(StretchByWidth ? Rect.Width : 0, StretchByHeight ? Rect.Height : 0);
}
