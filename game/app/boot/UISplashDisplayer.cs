/*
 * Runs the logos as one routine that the caller waits for, driving the view through ground,
 * picture, size, appearance and hiding. A skip counts only if the configuration allows it and the
 * view reports it, and it is looked at before each logo and while one stands.
 */
using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the logos one after another, unless the configuration skips them or the player may and does.</summary>
public sealed class UISplashDisplayer(UISplash view, IReadOnlyList<SplashItem> splashes, Config config)
{
    public IEnumerator Show()
    {
        if (config.AlwaysSkipSplashes)
            yield break;
        bool Skipped() => config.SplashSkipable && view.SkipAsked;
        foreach (var splash in splashes)
        {
            if (Skipped())
                yield break;
            if (view.NeedToChangeBackground(splash.BackgroundColor))
                yield return view.ChangeBackgroundColors(splash.BackgroundColor);
            view.SetTexture(splash.Logo);
            view.SetSizeDelta(Fit(splash, view.Rect.Size));
            view.ShowLogo();
            double end = view.World.Clock.Time + config.SplashTime.TotalSeconds;
            // A skip merely ends this wait: HideLogo still runs, then the check at the head of the
            // loop stops the rest.
            yield return Wait.Until(() => Skipped() || view.World.Clock.Time >= end);
            yield return view.HideLogo();
        }
    }

    static Vector2 Fit(SplashItem item, Vector2 screen)
    {
        float ratio = item.Width / item.Height,
            width = Math.Min(item.Width, screen.X),
            height = width / ratio;
        if (height > screen.Y)
            (width, height) = (screen.Y * ratio, screen.Y);
        return new Vector2(width, height) * item.Factor;
    }
}
