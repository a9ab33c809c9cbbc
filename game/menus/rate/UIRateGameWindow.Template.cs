/*
 * Builds the window that asks for a rating: a night harbour with a town and piers, a rope of stars
 * above it, then the question and two buttons. Build calls AddHarbour before AddStars, so the rope
 * and its stars are added after the scene they hang over. On the way it fills the fields on which
 * the rest of the class works: _shore and _town receive the pawns, _stars are animated in turn,
 * and the buttons are bound to events.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIRateGameWindow
{
    const float Width = 1116,
        Height = 520,
        Rim = 5,
        TownSize = .8f,
        PierFoot = 422;

    /// <summary>How many keep the player company.</summary>
    public static int Guests => Piers.Length + Square.Length - 1;

    /// <summary>
    /// X is the middle of a pier, counted inside the harbour: the pier is 240 wide and starts at x
    /// - 120, so 132 spans 12 to 252.
    /// </summary>
    static readonly (PlayerColor Color, float X)[] Piers = [(PlayerColor.Blue, 132), (PlayerColor.Green, 974)];

    /// <summary>On the square before the town, the farthest first.</summary>
    static readonly (PlayerColor Color, float A, float B)[] Square =
    [
        (PlayerColor.Red, 326, 138),
        (PlayerColor.Yellow, 214, 36),
        (PlayerColor.Red2, 300, 58),
    ];

    [Template(WindowNames.UIRateGameWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIRateGameWindow>();
        var body = view.Frame(Locales.GameUI.RateUsTxtHeader, Width + 64, 908).Body;
        var night = Kit.Surface(body, new PlateLook(SKColors.White, Radius.Panel, Shadow: Shadow.Pill)).Place(0, 0, Width, Height).Object;
        view.AddHarbour(night);
        view.AddStars(night);
        view._question = Kit.Heading(body, Locales.GameUI.RateUsTxtNewNew).Aligned(Alignment.Center).Place(0, Height + 20, Width, 60);
        view._rateWithFeedbackButton = Kit.Button(body, Glaze.Sea, Locales.GameUI.RateUsBtnFeedback, Symbol.EnvelopeSimpleFill)
            .Place(0, 624, 420, 112);
        // 444 + 672 = 1116, which is Width, and leaves a gap of 24 after the other button's 420.
        view._rateInStoreButton = Kit.Button(body, Glaze.Sun, Locales.GameUI.RateUsBtnStore).Place(444, 614, 672, 128);
    }

    void AddHarbour(SceneObject night)
    {
        var harbour = _shore = night.AddRect("Harbour");
        // The rim stays free on both sides, so the harbour is 1116 - 10 = 1106 wide inside.
        harbour.Rect.Place(Rim, Rim, Width - 2 * Rim, Height - 2 * Rim);
        harbour.Add<RectClip>().Radius = Radius.Panel - Rim;
        Kit.Surface(harbour, new NightLook()).Fill();
        _town = Kit.Surface(harbour, new TownLook())
            .Place((Width - 2 * Rim - TownLook.Width * TownSize) / 2, 116, TownLook.Width * TownSize, TownLook.Height * TownSize)
            .Object;
        // The town sleeps.
        Kit.Surface(harbour, new PlateLook(Lagoon.Night.Faint(.06f), 0, Lower: Lagoon.Night.Faint(.42f))).Fill();
        foreach (var (_, x) in Piers)
            Kit.Surface(harbour, new PierLook()).Place(x - 120, PierFoot - 120 * PierLook.Foot, 240, 120);
        for (int i = 0; i < RopeLook.Stars; i++)
        {
            // Uses the inner width, because the glows are children of the harbour and not of the
            // night around it.
            var place = RopeLook.At(Width - 2 * Rim, i);
            Kit.Surface(harbour, new GlowLook(Glaze.Sun.Light.Faint(.65f))).Place(place.X - 170, place.Y - 110, 340, 340);
        }
    }

    void AddStars(SceneObject night)
    {
        Kit.Surface(night, new RopeLook()).Place(0, 0, Width, 200);
        for (int i = 0; i < RopeLook.Stars; i++)
        {
            var place = RopeLook.At(Width, i);
            // Distance from the middle star. With five stars it runs from -2 to 2, which gives
            // sizes 136, 146, 156, 146, 136 and turns from -10 to 10.
            int fromMiddle = i - RopeLook.Stars / 2;
            float size = 156 - Math.Abs(fromMiddle) * 10;
            var star = Kit.Art(night, Emoji.Star, size);
            star.Rect.At(0, 0, place.X, place.Y - 10 + size / 2, size, size, new(.5f));
            star.Rect.LocalRotation = fromMiddle * 5;
            _stars.Add(star);
        }
    }
}
