using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The captain of the lesson over the match: what he says, and the arrow and the light with which he shows what he means.</summary>
public sealed partial class UITutorialView : BaseView
{
    const float SheetWidth = 920,
        SheetHeight = 172,
        WordsLeft = 190;

    /// <summary>From the upper edge of the screen: where the sheet lies by preference, and where it makes way for what is spoken of.</summary>
    static readonly float[] SheetPlaces = [728, 40, 892];

    /// <summary>Seconds and units in which the arrow goes up and down.</summary>
    const float BobTime = .9f,
        Bob = 14;

    TutorialVeil _veil = null!;
    Surface _sheet = null!;
    Text _words = null!;
    TileButton _next = null!,
        _skip = null!;
    Art _arrow = null!;
    Func<SKRect?>? _target,
        _kept;
    bool _isOpen,
        _fromSide;
    string _fitted = "";

    /// <summary>Only the "next" button leads on.</summary>
    bool IsRead => _next.Object.Active;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _next.BindSource(binder, EventSource.TutorialInfoConfirm);
        _skip.BindSource(binder, EventSource.TutorialSkipBtn);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.TutorialInfoConfirm, 0)] = _next.Object;
        elements[(EventSource.TutorialSkipBtn, 0)] = _skip.Object;
    }

    /// <summary>Lets something answer whatever the captain says.</summary>
    public void Spare(SceneObject control) => _veil.Exempt = control.Rect;

    /// <param name="words">Nothing takes the sheet away.</param>
    /// <param name="waits">Until they have been read.</param>
    public void Say(Phrase words, bool waits)
    {
        bool isNew = !_sheet.Object.Active;
        _sheet.Object.Active = !words.IsEmpty;
        _words.Say(words);
        _next.Object.Active = waits;
        Fit();
        if (isNew && !words.IsEmpty)
            Nudge(_sheet, .94f);
    }

    /// <summary>Short words have a short sheet. Long ones get smaller letters.</summary>
    void Fit()
    {
        float button = IsRead ? 204 : 28,
            most = SheetWidth - WordsLeft - Space.Gutter - button,
            needed = World.Fonts.Measure(_words.Content, TextStyle.Name.Size, _words.Weight) + 2;
        _sheet.Rect.Size = new Vector2(SheetWidth - Math.Max(0, most - needed), SheetHeight);
        _words.Fill(WordsLeft, 16, Space.Gutter + button, 20);
        _words.Size = TextStyle.Name.Size;
        if (_words.LineCount > 3)
            _words.Size = TextStyle.Strong.Size;
        _fitted = _words.Content;
    }

    /// <summary>Points at something, which may move.</summary>
    /// <param name="target">Where it is in the world; null for nothing.</param>
    /// <param name="kept">What the sheet mustn't cover either.</param>
    /// <param name="isOpen">It can be pressed.</param>
    /// <param name="isDark">All else lies in the shade.</param>
    /// <param name="fromSide">The arrow comes from the side, not from above.</param>
    public void Point(Func<SKRect?>? target, Func<SKRect?>? kept, bool isOpen = false, bool isDark = false, bool fromSide = false)
    {
        (_target, _kept, _isOpen, _fromSide, _veil.IsDark) = (target, kept, isOpen, fromSide, isDark);
        Arrange();
    }

    /// <summary>Shows again where to look.</summary>
    public void Remind()
    {
        if (_target != null)
            Nudge(_arrow, 1.3f);
        if (IsRead)
            Nudge(_next, 1.12f);
    }

    void Nudge(Component part, float from)
    {
        World.Tweens.Kill(part.Rect);
        part.Rect.LocalScale = new Vector3(from, from, 1);
        part.Rect.ScaleTo(1, Pace.WindowIn).By(Eases.Back);
    }

    protected override void OnLateUpdate()
    {
        // The language changes.
        if (_fitted != _words.Content)
            Fit();
        Arrange();
    }

    // Windows change their size, and boards come nearer.
    void Arrange()
    {
        var (target, kept) = (ToLocal(_target), ToLocal(_kept));
        _veil.Lit = _isOpen ? target : null;
        _arrow.Object.Active = target != null;
        var screen = Rect.Picture;
        if (target is { } lit)
        {
            // Its tip is near the middle of the picture.
            float away = 34 + MathF.Abs(MathF.Sin((float)World.Clock.RealTime * MathF.PI / BobTime)) * Bob;
            bool isLeft = lit.MidX < screen.MidX - 50;
            var (x, y, turn) =
                !_fromSide ? (lit.MidX, lit.Top - away, 0)
                : isLeft ? (lit.Left - away, lit.MidY, 90)
                : (lit.Right + away, lit.MidY, -90);
            _arrow.Rect.LocalRotation = turn;
            _arrow.Rect.At(.5f, .5f, x - screen.MidX, y - screen.MidY, 260, 260, new Vector2(.5f));
        }
        float width = _sheet.Rect.Width,
            left = screen.MidX - width / 2;
        float place = SheetPlaces.FirstOrDefault(
            top =>
            {
                var sheet = SKRect.Create(left - 60, screen.Top + top - 40, width + 80, SheetHeight + 44);
                return !IsCovered(target, sheet) && !IsCovered(kept, sheet);
            },
            SheetPlaces[^1]
        );
        _sheet.Place(left - screen.Left, place);
    }

    static bool IsCovered(SKRect? part, SKRect sheet) => part is { } area && area.IntersectsWith(sheet);

    SKRect? ToLocal(Func<SKRect?>? find)
    {
        if (find?.Invoke() is not { } world)
            return null;
        if (
            !Rect.TryToLocal(new Vector2(world.Left, world.Top), out var a)
            || !Rect.TryToLocal(new Vector2(world.Right, world.Bottom), out var b)
        )
            return null;
        return new SKRect(MathF.Min(a.X, b.X), -MathF.Max(a.Y, b.Y), MathF.Max(a.X, b.X), -MathF.Min(a.Y, b.Y));
    }

    [Template(WindowNames.UITutorialView)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UITutorialView>();
        view._veil = root.AddRect("Veil").Add<TutorialVeil>().Fill();
        view._veil.Missed += view.Remind;
        view._arrow = Kit.Art(root, root.World.Assets.Load<Sprite>("board/marks/Arrow_Color5"), 260);
        view._arrow.TakesHits = false;
        view._sheet = Kit.Panel(root).Sized(SheetWidth, SheetHeight);
        var sheet = view._sheet.Object;
        Kit.Art(sheet, Emoji.Parrot, 210).At(0, 1, -56, -8);
        view._words = Kit.Text(sheet, TextStyle.Strong).Aligned(Alignment.Left);
        view._words.Wrap = true;
        view._next = Kit.Button(sheet, Glaze.Sun, Locales.GameTutorial.TutorialBtnNext).At(1, .5f, -28, -4, 184, 96);
        view._skip = Kit.Button(root, Glaze.Shell, Locales.GameTutorial.TutorialBtnSkip).At(0, 0, 28, 28, 260, 60);
        // Back and the pause lead out, too. The focus belongs to what the lesson is about.
        view._skip.TakesFocus = false;
        view._sheet.Object.Active = view._arrow.Object.Active = false;
    }
}
