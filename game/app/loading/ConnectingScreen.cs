/*
 * Build lays out the screen once and then ties it to two events: Progress moves the bar, and
 * LoadingNotifier changes the line below it. The cleanup is tied to the step's text, so handlers
 * and words are let go together with it.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The name of the game on quiet water, a bar that fills as loading goes on, and what is being loaded.</summary>
sealed class ConnectingScreen(IContext context) : Entity(context)
{
    const float BarWidth = 720, BarHeight = 36, BarTop = 800;

    public void Build(SceneObject root)
    {
        var water = root.AddRect("Water").Add<Surface>();
        water.Rect.Fill();
        water.Look = new PlateLook(Lagoon.Shallow, 0, Lower: Lagoon.Deep);

        var name = root.AddRect("Name").Add<Text>();
        name.Rect.Place(460, 360, 1000, 200);
        (name.Content, name.Size, name.Weight, name.Alignment, name.Color) = ("Mercavia", 150, Weight.Black, Alignment.Center, Paper.White);
        name.Relief = new TextRelief(Lagoon.Night, 8);

        var track = root.AddRect("Track").Add<Surface>();
        track.Rect.Place((Canvas.ReferenceWidth - BarWidth) / 2, BarTop, BarWidth, BarHeight);
        track.Look = new PlateLook(Ink.Dark.WithAlpha(120), BarHeight / 2);
        var bar = track.Object.AddRect("Bar").Add<Surface>();
        bar.Look = new PlateLook(Glaze.Sun.Light, BarHeight / 2, Lower: Glaze.Sun.Base);
        // Never narrower than it is high, which leaves room for the round ends: a part of 0 gives
        // a width of 36, 0.5 gives 360 and 1 the full 720.
        void Fill(float part) => bar.Rect.Place(0, 0, Math.Max(BarHeight, BarWidth * part), BarHeight);
        Fill(0);

        var step = root.AddRect("Step").Add<Text>();
        step.Rect.Place(460, BarTop + 56, 1000, 40);
        (step.Size, step.Alignment, step.Color) = (26, Alignment.Center, Paper.White);
        IRxLocale? words = null;
        void Say(LocaleKey key)
        {
            // The variable keeps the latest words, for the next step to replace and for the
            // cleanup to dispose of.
            words = Localization.ReplaceRxLocale(key, words);
            words.Subscribe(content => step.Content = content);
        }
        Say("loading_txt_load");

        // Named functions and not lambdas, since the cleanup must remove the very handlers that
        // were added.
        void OnProgress(object? sender, float part) => Fill(part);
        void OnStep(object? sender, LocaleKey key) => Say(key);
        Progress.ProgressChanged += OnProgress;
        LoadingNotifier.NotifyEvent += OnStep;
        Disposable
            .Create(() =>
            {
                Progress.ProgressChanged -= OnProgress;
                LoadingNotifier.NotifyEvent -= OnStep;
                words?.Dispose();
            })
            .AddTo(step);
    }
}
