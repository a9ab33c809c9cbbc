using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A present that trembles until its lid flies off.</summary>
public sealed class PresentView : Component
{
    /// <summary>Seconds that the lid flies, and that it trembles to one side.</summary>
    const float LidTime = .5f,
        TrembleTime = .12f;

    Surface _lid = null!,
        _light = null!;

    public static PresentView Add(SceneObject parent, float size)
    {
        var view = parent.AddRect("Present").Add<PresentView>().Sized(size, size);
        var gift = Emoji.WrappedGift.Load(parent.World)!;
        Kit.Surface(view.Object, new PresentLook(gift, IsLid: false)).Fill();
        view._light = Kit.Surface(view.Object, new GlowLook(SKColors.White.Faint(.85f)))
            .At(.5f, .5f, 0, size * (PresentLook.Seam - .53f), size * .9f, size * .9f);
        view._light.Opacity = 0;
        view._lid = Kit.Surface(view.Object, new PresentLook(gift, IsLid: true)).At(.5f, .5f, 0, 0, size, size);
        view._lid.Rect.Pivot = new(.5f);
        return view;
    }

    protected override void OnStart()
    {
        // All of it, or the lid would leave a gap.
        Rect.LocalRotation = -2;
        Rect.TurnTo(2, TrembleTime).Endless(backAndForth: true).Named(this);
    }

    public void Open()
    {
        World.Tweens.Kill(this);
        Rect.TurnTo(0, TrembleTime);
        var away = _lid.Rect.AnchoredPosition + new System.Numerics.Vector2(Rect.Width * .75f, Rect.Height * .45f);
        _lid.Rect.SlideTo(away, LidTime).By(Eases.OutCubic);
        _lid.Rect.TurnTo(-70, LidTime).By(Eases.OutCubic);
        _lid.FadeTo(0, LidTime * .6f).After(LidTime * .4f);
        _light.FadeTo(1, LidTime / 2);
    }

    /// <summary>One half of a present: the box with its light inside, or what covers it.</summary>
    sealed record PresentLook(Sprite Gift, bool IsLid) : Look
    {
        /// <summary>Where the lid ends, as a share of the height.</summary>
        public const float Seam = .47f;

        public override float Reach => 20;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            float seam = area.Top + area.Height * Seam;
            if (!IsLid)
                DrawInside(canvas, area, seam);
            canvas.Save();
            // The halves overlap a little: nothing shines through while it's closed.
            canvas.ClipRect(IsLid ? area with { Bottom = seam + 1.5f } : area with { Top = seam });
            Gift.Draw(canvas, area);
            canvas.Restore();
        }

        /// <summary>Seen a little from above.</summary>
        static void DrawInside(SKCanvas canvas, SKRect area, float seam)
        {
            using (var shade = Brush.Fill(Ink.Dark.Faint(.5f)))
            {
                shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14);
                canvas.DrawOval(area.MidX, area.Bottom - area.Height * .05f, area.Width * .42f, area.Height * .06f, shade);
            }
            var mouth = new SKRect(area.Left + area.Width * .158f, seam - 44, area.Right - area.Width * .158f, seam + 2);
            using var light = Brush.Round(area.MidX, seam, area.Width * .34f, [SKColors.White, Glaze.Sun.Light, Glaze.Sun.Edge]);
            using var inside = Brush.Fill(light);
            canvas.Shape(inside, path =>
                path.AddPoly(
                    [
                        new(mouth.Left + 34, mouth.Top),
                        new(mouth.Right - 34, mouth.Top),
                        new(mouth.Right, mouth.Bottom),
                        new(mouth.Left, mouth.Bottom),
                    ],
                    true
                )
            );
        }
    }
}
