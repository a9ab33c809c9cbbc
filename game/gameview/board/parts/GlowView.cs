using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A light round a cell that stands, fades or blinks.</summary>
public sealed class GlowView : Component, IOrderableView
{
    const float BLINKING_DURATION = 1;

    (bool, bool) _lastHighlightingSettings;

    public required SpriteRenderer Glow { get; init; }

    public int Order { get; init; }

    public void SetOrder(int order) => Glow.Order = order;

    /// <summary>Turns the light on or off, at once or slowly.</summary>
    public void SetHighlighted(bool isHighlighted, bool immediately)
    {
        if (_lastHighlightingSettings == (isHighlighted, immediately))
            return;
        _lastHighlightingSettings = (isHighlighted, immediately);
        World.Tweens.Kill(Glow);
        if (immediately)
        {
            Glow.Color = SKColors.White;
            Glow.Enabled = isHighlighted;
            return;
        }
        if (!Glow.Enabled)
            Glow.Color = SKColors.White.WithAlpha(0);
        Glow.Enabled = true;
        // What has gone out points at nothing any more.
        Glow.FadeTo(isHighlighted ? 1 : 0, BLINKING_DURATION).Then(() => Glow.Enabled = isHighlighted);
    }

    /// <summary>Lets the light go out once a second, until it is told to stop.</summary>
    public void SetBlinked(bool isBlinked)
    {
        World.Tweens.Kill(Glow);
        _lastHighlightingSettings = (isBlinked, true);
        Glow.Color = SKColors.White;
        Glow.Enabled = isBlinked;
        if (isBlinked)
            Glow.FadeTo(0, BLINKING_DURATION).By(Eases.InOutSine).Endless();
    }
}
