/*
 * Builds the screen once and fills it through ShowCards, which replaces the cards, the dots and
 * the scroll's items together, so that an index means the same in all three. After that
 * OnLateUpdate derives size, fade, dots and arrows anew from where the scroll stands, so nothing
 * has to be reported to it when the row moves. The arrow buttons only tell the scroll to move.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The leagues in a row, the chosen one large in the middle, and how many boosters it allows.</summary>
public sealed class LeaguesView : ScreenElementView
{
    public const string Name = "LeaguesView";

    /// <summary>From one card to the next.</summary>
    const float Step = 430;

    /// <summary>Of a card's neighbours.</summary>
    const float MinimumScale = .74f;

    readonly List<LeagueWithBetView> _cards = [];
    SceneObject _dots = null!,
        _disclaimer = null!,
        _wait = null!;
    TileButton _previous = null!,
        _next = null!;

    public ScrollToItem Scroll { get; private set; } = null!;

    /// <summary>Leads to another league.</summary>
    public Selectable Way => Scroll.CurrentItemIndex < _cards.Count - 1 ? _next : _previous;

    public Text GadgetsDisclamer { get; private set; } = null!;

    /// <summary>In place of those that stood there.</summary>
    public IReadOnlyList<LeagueWithBetView> ShowCards(IEnumerable<LeagueViewData> leagues)
    {
        var content = Scroll.Content!;
        content.Object.DestroyChildren();
        _dots.DestroyChildren();
        _cards.Clear();
        foreach (var look in leagues)
        {
            _cards.Add(LeagueWithBetView.Add(content.Object, look));
            Kit.Surface(_dots, new PlateLook(SKColors.White, 100)).Sized(16, 16);
        }
        float width = Scroll.Rect.Width;
        // One view's width plus a step per further card lets the first and the last reach the
        // middle: three cards in a view of 1280 give 2140, with centres at 640, 1070 and 1500.
        content.Size = new(width + Step * Math.Max(0, _cards.Count - 1), content.Height);
        foreach (var (i, card) in _cards.Index())
            card.Rect.At(0, .5f, width / 2 + i * Step, 0, LeagueWithBetView.Width, LeagueWithBetView.Height, new Vector2(.5f));
        _wait.Active = _cards.Count == 0;
        _disclaimer.Active = _cards.Count > 0;
        // Has to come after the cards are added, because the scroll keeps its own list of the
        // content's children.
        Scroll.UpdateItems();
        // The list handed back is the view's own, so the next call clears and refills it.
        return _cards;
    }

    protected override void OnLateUpdate()
    {
        foreach (var (i, card) in _cards.Index())
        {
            // Counted in steps from the middle: at half a step the scale is 1 - .5 * .26 = .87,
            // and from one whole step on it stays at .74. The opacity below is full up to 1.1
            // steps, .5 at 1.3 and 0 from 1.5 on.
            float away = Math.Abs(Scroll.FindDistance(card.Rect)) / Step,
                scale = Math.Clamp(1 - away * (1 - MinimumScale), MinimumScale, 1);
            card.Transform.LocalScale = new Vector3(scale, scale, 1);
            // Nobody sees it cut off at the edge.
            card.Fade.Opacity = Math.Clamp((1.5f - away) / .4f, 0, 1);
        }
        foreach (var (i, dot) in _dots.Children.Index())
            dot.Get<Surface>()!.Opacity = i == Scroll.CurrentItemIndex ? 1 : .4f;
        (_previous.Object.Active, _next.Object.Active) = (Scroll.CurrentItemIndex > 0, Scroll.CurrentItemIndex < _cards.Count - 1);
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<LeaguesView>();
        var cards = root.AddRect("Cards");
        cards.Rect.Place(0, 0, 1280, LeagueWithBetView.Height + 60);
        view.Scroll = cards.Add<ScrollToItem>();
        // Only pointers press a card to bring it to the middle: keys have the buttons beside it.
        cards.Add(new Selectable { TakesFocus = false, Cursor = Cursor.Arrow });
        var content = cards.AddRect("Content");
        content.Rect.Place(0, 0, 1280, LeagueWithBetView.Height + 60);
        view.Scroll.Content = content.Rect;
        view._wait = Kit.Spinner(root, Emoji.GameDie).Place(592, 290).Object;

        // 640 is the middle of the 1280 wide row and 38 is half the button, so its centre lies 244
        // to the left, 18 outside the middle card's edge at 226.
        view._previous = Kit.IconButton(root, Glaze.Shell, Symbol.CaretLeftBold, 76).Place(640 - 244 - 38, 162);
        view._previous.Clicked.Keep(view.Scroll.ScrollToPreviousElement);
        view._next = Kit.IconButton(root, Glaze.Shell, Symbol.CaretRightBold, 76).Place(640 + 244 - 38, 162);
        view._next.Clicked.Keep(view.Scroll.ScrollToNextElement);

        view._dots = root.AddRect("Dots");
        view._dots.Rect.Place(440, 694, 400, 16);
        var row = view._dots.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Small);

        view._disclaimer = Kit.Plate(root).Place(720, 714, 500, 56).Object;
        Kit.Icon(view._disclaimer, Symbol.DiceFiveFill, 32, SKColors.White).At(0, .5f, 24, 0);
        view.GadgetsDisclamer = Kit.Text(view._disclaimer, TextStyle.Strong).Toned(SKColors.White).Fill(70, 0, 24, 0);
    }
}
