/*
 * Stacks two grounds and a logo on one object and moves between logos by fading. The caller sets
 * the rhythm: Blend and Hide are routines that last as long as their fades, while Show only starts
 * its animation and returns, so whoever calls it must time how long the logo stands. OnCreate has
 * to run first, as it makes the parts that the rest uses.
 */
using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A logo on a plain ground, filling the screen.</summary>
public sealed class SplashView : Component
{
    const float BlendSeconds = .5f, ShowSeconds = Pace.Screen, HideSeconds = Pace.Screen;

    Surface _ground = null!, _nextGround = null!;
    SKColor _color = SKColors.Black;
    Image _logo = null!;

    protected override void OnCreate()
    {
        _ground = Ground(_color);
        _nextGround = Ground(_color);
        _logo = Object.AddRect("Logo").Add<Image>();
        _logo.Color = SKColors.White.WithAlpha(0);
    }

    /// <summary>Changes the ground's colour and waits until it has.</summary>
    public IEnumerator Blend(SKColor color)
    {
        if (_color == color)
            yield break;
        _color = color;
        _nextGround.Look = new PlateLook(color, 0);
        _nextGround.Color = SKColors.White.WithAlpha(0);
        _nextGround.FadeTo(1, BlendSeconds);
        yield return Wait.Seconds(BlendSeconds);
        // The next blend begins by making _nextGround transparent, so _ground must have this
        // colour by then, or an older one would show through.
        _ground.Look = _nextGround.Look;
    }

    Surface Ground(SKColor color)
    {
        var ground = Object.AddRect("Ground").Add<Surface>();
        ground.Rect.Fill();
        ground.Look = new PlateLook(color, 0);
        return ground;
    }

    public void Show(SplashItem item)
    {
        _logo.Sprite = item.Logo;
        _logo.Rect.Size = Fit(item, Rect.Size);
        _logo.Transform.LocalScale = new Vector3(Pace.WindowFrom, Pace.WindowFrom, 1);
        _logo.Transform.ScaleTo(1, ShowSeconds);
        _logo.FadeTo(1, ShowSeconds);
    }

    /// <summary>Lets the logo go and waits until it has.</summary>
    public IEnumerator Hide()
    {
        _logo.FadeTo(0, HideSeconds);
        yield return Wait.Seconds(HideSeconds);
    }

    /// <summary>
    /// With a logo of 2000 by 1000 on a screen of 1000 by 400, the width gives 1000 by 500, which
    /// is too high, so the height decides: 800 by 400, times Factor.
    /// </summary>
    static Vector2 Fit(SplashItem item, Vector2 screen)
    {
        float ratio = item.Width / item.Height, width = Math.Min(item.Width, screen.X), height = width / ratio;
        if (height > screen.Y)
            (width, height) = (screen.Y * ratio, screen.Y);
        return new Vector2(width, height) * item.Factor;
    }
}
