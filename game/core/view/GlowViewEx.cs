using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes pictures fade away and come back, again and again.</summary>
public sealed class GlowViewEx : Component
{
    public List<Graphic> Graphics { get; } = [];

    /// <param name="duration">Seconds from one end to the other.</param>
    public void SetBlink(bool doBlink, float duration)
    {
        foreach (var graphic in Graphics)
        {
            World.Tweens.Kill(graphic, complete: true);
            graphic.Color = graphic.Color.WithAlpha(255);
            if (doBlink)
                graphic.FadeTo(0, duration).By(Eases.OutSine).Endless(backAndForth: true);
        }
    }
}
