using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the logos one after another, unless the configuration skips them.</summary>
public sealed class UISplashDisplayer(UISplash view, IReadOnlyList<SplashItem> splashes, Config config)
{
    public IEnumerator Show()
    {
        if (config.AlwaysSkipSplashes)
            yield break;
        foreach (var splash in splashes)
        {
            if (view.NeedToChangeBackground(splash.BackgroundColor))
                yield return view.ChangeBackgroundColors(splash.BackgroundColor);
            view.SetTexture(splash.Logo);
            view.SetSizeDelta(Fit(splash, view.Rect.Size));
            view.ShowLogo();
            yield return Wait.Seconds(config.SplashTime.TotalSeconds);
            yield return view.HideLogo();
        }
    }

    static Vector2 Fit(SplashItem item, Vector2 screen)
    {
        float ratio = item.Width / item.Height, width = Math.Min(item.Width, screen.X), height = width / ratio;
        if (height > screen.Y)
            (width, height) = (screen.Y * ratio, screen.Y);
        return new Vector2(width, height) * item.Factor;
    }
}
