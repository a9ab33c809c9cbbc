using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the logos one after another, unless the configuration skips them.</summary>
public sealed class UISplashDisplayer(SplashView view, IReadOnlyList<SplashItem> splashes, Config config)
{
    public IEnumerator Show()
    {
        if (!config.AlwaysSkipSplashes)
            foreach (var splash in splashes)
            {
                yield return view.Blend(splash.BackgroundColor);
                view.Show(splash);
                yield return Wait.Seconds(config.SplashTime.TotalSeconds);
                yield return view.Hide();
            }
    }
}
