/*
 * Fades one sprite in and out twice over two seconds, growing it from Small to full size each
 * time, then switches it off.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A light round a cell that swells twice: something bad happens here.</summary>
public sealed class WarningGlowView : Component, IOrderableView
{
    const float Half = .5f;

    static readonly Vector3 Small = new(.85f, .85f, 1);

    public required SpriteRenderer Glow { get; init; }

    public int Order { get; init; }

    public void SetOrder(int order) => Glow.Order = order;

    public void Show()
    {
        // Comes first because completing an earlier run may call its closing step, which switches
        // the glow off; enabling has to follow.
        World.Tweens.Kill(this, complete: true);
        Glow.Enabled = true;
        Glow.Color = SKColors.White.WithAlpha(0);
        var place = Glow.Transform;
        place.LocalScale = Small;
        // Appended fades follow one another, while inserted steps start at a set time: at 1 s the
        // size snaps back to Small for the second swell.
        World
            .Tweens.Sequence(this)
            .Append(Glow.FadeTo(1, Half))
            .Append(Glow.FadeTo(0, Half))
            .Append(Glow.FadeTo(1, Half))
            .Append(Glow.FadeTo(0, Half))
            .Insert(0, place.ScaleTo(1, Half))
            .Insert(2 * Half, place.ScaleTo(Small, 0))
            .Insert(2 * Half, place.ScaleTo(1, Half))
            .Then(() => Glow.Enabled = false);
    }
}
