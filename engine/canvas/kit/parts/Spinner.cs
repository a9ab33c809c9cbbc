/*
 * Keeps a picture hopping and turning over a blurred shadow for as long as the component is
 * enabled. Build makes both, OnEnable starts an endless linear tween, and Move derives height,
 * turn and shadow from its share of one round.
 */
using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Says that something is under way: a thing that hops and turns over in the air.</summary>
public sealed class Spinner : Component
{
    const float Hop = .62f,
        Height = .42f;

    Art _art = null!;
    Surface _shadow = null!;

    internal void Build(Picture art, float size)
    {
        Rect.Size = new Vector2(size);
        _shadow = Kit.Surface(Object, new SpotLook()).At(.5f, 1, 0, 0, size * .7f, size * .18f);
        _art = Kit.Art(Object, art, size);
        _art.Shadow = null;
        _art.Rect.At(.5f, .5f, 0, 0, size, size, new(.5f));
        // Centred, so that Move shrinks the shadow towards its middle.
        _shadow.Rect.Pivot = new(.5f);
    }

    protected override void OnEnable() => World.Tweens.To(0f, 1f, Hop, Move, this).By(Eases.Linear).Endless().Named(this);

    /// <summary>
    /// The tween has no end of its own, so it has to be stopped here.
    /// </summary>
    protected override void OnDisable() => World.Tweens.Kill(this);

    /// <summary>
    /// A share of .44 gives time .5 and up 1, the top. From .88 on time stays 1 and up 0. The full
    /// turn ends as it began, so the next round starts without a jump.
    /// </summary>
    void Move(float share)
    {
        // Up and down as things fall, then a short rest.
        float time = Math.Min(1, share / .88f),
            up = 4 * time * (1 - time);
        _art.Rect.AnchoredPosition = new Vector2(0, up * Height * Rect.Height);
        _art.Rect.LocalRotation = -360 * Eases.InOutSine(time);
        _shadow.Rect.LocalScale = new Vector3(1 - up * .35f, 1 - up * .35f, 1);
        _shadow.Opacity = 1 - up * .5f;
    }

    sealed record SpotLook : Look
    {
        public override float Reach => 12;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            using var paint = Brush.Fill(Ink.Dark.Faint(.45f));
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
            canvas.DrawOval(area, paint);
        }
    }
}
