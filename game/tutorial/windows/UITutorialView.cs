using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The captain of the lesson over the match: what he says, and the arrow and the light with which he shows what he means.</summary>
public sealed partial class UITutorialView : BaseView
{
    const float SheetWidth = 888,
        SheetHeight = 172,
        ParrotSize = 180,
        WordsStart = 152,
        HourglassSize = 40;

    /// <summary>
    /// From the upper edge of the screen: in the basin of the board, where the sheet covers no cell, and where it makes way for what is
    /// spoken of.
    /// </summary>
    static readonly float[] SheetPlaces = [473, 728, 40, 900];

    /// <summary>Seconds and units in which the arrow goes up and down.</summary>
    const float BobTime = .9f,
        Bob = 14;

    /// <summary>Of the arrow, and how near it comes to what it points at.</summary>
    const float ArrowLength = 116,
        ArrowGap = 34;

    TutorialVeil _veil = null!;
    Surface _sheet = null!;
    Text _words = null!;
    TileButton _next = null!,
        _skip = null!;
    Art _arrow = null!,
        _parrot = null!;
    Icon _hourglass = null!;
    TutorialFocus _focus = new();

    /// <summary>For what the sheet has its present size.</summary>
    (string Words, bool IsRead, bool IsWatched, bool IsMirrored) _fitted;

    /// <summary>Only the "next" button leads on.</summary>
    bool IsRead => _next.Object.Active;

    /// <summary>There is nothing to press.</summary>
    bool IsWatched => !IsRead && _focus.Place == null;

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
        string before = _words.Content;
        _words.Say(words);
        if (!words.IsEmpty && (isNew || _words.Content != before))
            World.PlayFx(Sounds.Parrot);
        _next.Object.Active = waits;
        Fit();
        if (isNew && !words.IsEmpty)
            Nudge(_sheet, .94f);
    }

    /// <summary>Short words have a short sheet. Long ones get smaller letters. The captain stands where one begins to read.</summary>
    void Fit()
    {
        var fitted = (_words.Content, IsRead, IsWatched, World.Fonts.RightToLeft);
        if (_fitted == fitted)
            return;
        _fitted = fitted;
        bool isMirrored = World.Fonts.RightToLeft;
        float end =
                Space.Gutter
                + (
                    IsRead ? 232
                    : IsWatched ? HourglassSize + Space.Normal
                    : 28
                ),
            most = SheetWidth - WordsStart - end,
            needed = World.Fonts.Measure(_words.Content, TextStyle.Name.Size, _words.Weight) + 2;
        _sheet.Rect.Size = new Vector2(SheetWidth - Math.Max(0, most - needed), SheetHeight);
        _words.Fill(isMirrored ? end : WordsStart, 16, isMirrored ? WordsStart : end, 20);
        _words.Size = TextStyle.Name.Size;
        if (_words.LineCount > 3)
            _words.Size = TextStyle.Strong.Size;
        var (first, last, way) = isMirrored ? (1, 0, -1) : (0, 1, 1);
        _parrot.Rect.At(first, 1, way * 44, -8 - ParrotSize / 2, ParrotSize, ParrotSize, new Vector2(.5f));
        _parrot.Rect.LocalScale = new Vector3(way, 1, 1);
        _next.At(last, .5f, way * -28, -4);
        _hourglass.At(last, .5f, way * -Space.Gutter, -4);
        _hourglass.Object.Active = IsWatched;
    }

    public void Point(TutorialFocus focus)
    {
        _focus = focus;
        Fit();
        Arrange();
    }

    /// <summary>Shows again where to look.</summary>
    public void Remind()
    {
        if (_focus.Place != null)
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
        Fit();
        Arrange();
    }

    // Windows change their size, and boards come nearer.
    void Arrange()
    {
        var (target, light) = (ToLocal(_focus.Place), ToLocal(_focus.Light));
        _veil.Lit = _focus.IsOpen ? target : null;
        _veil.Spot = _focus.IsDark ? light ?? target : null;
        _arrow.Object.Active = target != null;
        var screen = Rect.Picture;
        SKRect? arrow = null;
        if (target is { } place)
        {
            // Its tip is near the middle of the picture.
            float away = ArrowGap + MathF.Abs(MathF.Sin((float)World.Clock.RealTime * MathF.PI / BobTime)) * Bob;
            bool isLeft = place.MidX < screen.MidX - 50;
            var (x, y, turn) = _focus.Side switch
            {
                ArrowSide.Above => (place.MidX, (light ?? place).Top - away, 0),
                ArrowSide.Below => (place.MidX, place.Bottom + away, 180),
                _ when isLeft => (place.Left - away, place.MidY, 90),
                _ => (place.Right + away, place.MidY, -90),
            };
            _arrow.Rect.LocalRotation = turn;
            _arrow.Rect.At(.5f, .5f, x - screen.MidX, y - screen.MidY, 260, 260, new Vector2(.5f));
            if (_focus.Side == ArrowSide.Above)
                arrow = SKRect.Create(x - ArrowLength / 2, y + away - ArrowGap - Bob - ArrowLength, ArrowLength, ArrowLength);
        }
        // The captain stands out of his sheet.
        const float Stands = 56;
        float width = _sheet.Rect.Width,
            left = screen.MidX - width / 2 + (World.Fonts.RightToLeft ? -Stands : Stands) / 2;
        SKRect?[] kept = [target, light, arrow, .. _focus.Kept.Select(ToLocal)];
        float top = SheetPlaces
            .Skip(_focus.IsMiddleTaken ? 1 : 0)
            .FirstOrDefault(
                top =>
                {
                    var sheet = SKRect.Create(left - Stands, screen.Top + top - 40, width + 2 * Stands, SheetHeight + 44);
                    return !kept.Any(part => part is { } area && area.IntersectsWith(sheet));
                },
                SheetPlaces[^1]
            );
        _sheet.Place(left - screen.Left, top);
    }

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
        view._parrot = Kit.Art(sheet, Emoji.Parrot, ParrotSize);
        view._words = Kit.Text(sheet, TextStyle.Strong).Aligned(Alignment.Left);
        view._words.Wrap = true;
        view._next = Kit.Button(sheet, Glaze.Sun, Locales.GameTutorial.TutorialBtnNext).Sized(212, 96);
        view._hourglass = Kit.Icon(sheet, Symbol.HourglassMediumFill, HourglassSize, Ink.Soft);
        view._skip = Kit.Button(root, Glaze.Shell, Locales.GameTutorial.TutorialBtnSkip).At(0, 0, 28, 28, 260, 60);
        // Back and the pause lead out, too. The focus belongs to what the lesson is about.
        view._skip.TakesFocus = false;
        view._sheet.Object.Active = view._arrow.Object.Active = false;
    }
}
