using System.Numerics;

namespace Mercavia.Engine;

// Where the tabs stand: side by side in equal parts; where a word is too long for that, by their words, in letters of one size; and where
// these would get too small, in a line that scrolls between two arrows.
partial class Tabs
{
    const float Margin = 6,
        /// <summary>Beside the contents of a tab.</summary>
        Air = 10,
        /// <summary>From this height on pictures stand over their names.</summary>
        High = 104,
        /// <summary>Letters get no smaller than this share to save the scrolling.</summary>
        LeastLetters = .7f,
        /// <summary>What reaches out of the line, focus and badges, is seen that far.</summary>
        Reach = 14;

    SceneObject _view = null!,
        _line = null!;
    ScrollView? _scroll;
    TileButton? _back,
        _on;

    /// <summary>There are more tabs than fit.</summary>
    public bool Scrolls => _scroll != null;

    void BuildView()
    {
        _view = Object.AddRect("View");
        _view.Rect.Fill(Margin, Margin, Margin, Margin);
        _line = _view.AddRect("Line");
        (_line.Rect.AnchorMin, _line.Rect.AnchorMax, _line.Rect.Pivot) = (Vector2.Zero, new(0, 1), new(0, .5f));
    }

    void Arrange(bool moving)
    {
        if (_tabs.Count == 0)
            return;
        float room = Rect.Width - 2 * Margin,
            height = Rect.Height - 2 * Margin;
        foreach (var tab in _tabs)
            Compose(tab, height);
        bool equal = _tabs.TrueForAll(tab => Need(tab, 1) <= room / _tabs.Count);
        float letters = 1;
        while (!equal && letters >= LeastLetters && _tabs.Sum(tab => Need(tab, letters)) > room)
            letters -= .05f;
        SetScrolling(letters < LeastLetters);
        if (Scrolls)
            (letters, room) = (1, _view.Rect.Width);
        float spare = Scrolls ? 2 * Space.Small : (room - _tabs.Sum(tab => Need(tab, letters))) / _tabs.Count,
            left = 0;
        foreach (var tab in _tabs)
        {
            float width = equal ? room / _tabs.Count : Math.Min(room, Need(tab, letters) + spare);
            tab.Text.Size = TextStyle.Strong.Size * letters;
            tab.Toggle.Rect.Place(left, 0, width, height);
            tab.Page?.Active = tab.Toggle.IsOn;
            left += width;
        }
        _line.Rect.SizeDelta = new Vector2(left, 0);
        if (moving && ActiveAndEnabled)
            // The letters change while the tile passes under them.
            World.Tweens.Sequence(this).Call(Pace.Change / 2, Color);
        else
            Color();
        Mark(moving && ActiveAndEnabled);
    }

    /// <summary>Puts the marker under the chosen tab, and that into view.</summary>
    void Mark(bool moving)
    {
        int selected = Selected;
        _marker.Active = selected >= 0;
        if (selected < 0)
            return;
        var chosen = _tabs[selected].Toggle.Rect;
        var place = chosen.AnchoredPosition;
        _marker.Rect.Place(moving ? _marker.Rect.AnchoredPosition.X : place.X, 0, chosen.Width, chosen.Height);
        if (moving)
            _marker.Rect.SlideTo(place, Pace.Change).Alone();
        _scroll?.Reveal(chosen, moving ? Pace.Change : 0);
    }

    /// <summary>The picture of a tab stands before its name, or over it.</summary>
    void Compose(Tab tab, float height)
    {
        var face = tab.Text.Object.Parent!;
        bool over = tab.Art != null && height + 2 * Margin >= High;
        if (face.Get<LineLayout>() is not { } layout || layout is ColumnLayout != over)
        {
            face.Get<LineLayout>()?.Destroy();
            layout = over ? face.Add<ColumnLayout>() : face.Add<RowLayout>();
            (layout.Alignment, layout.Spacing) = (Alignment.Center, over ? 0 : Space.Small);
        }
        if (tab.Art is { } art)
            art.Rect.Size = new Vector2(
                over ? height - Edge.Small - TextStyle.Strong.Size * 1.6f - Space.Tight : Math.Min(52, height - 10)
            );
    }

    /// <param name="letters">Their size, as a share of the usual one.</param>
    float Need(Tab tab, float letters)
    {
        float words = World.Fonts.Measure(tab.Text.Content, TextStyle.Strong.Size * letters, tab.Text.Weight) + 1,
            art = tab.Art?.Rect.Width ?? 0;
        bool over = tab.Text.Object.Parent!.Get<ColumnLayout>() != null;
        return (over ? Math.Max(words, art) : words + (art > 0 ? art + Space.Small : 0)) + 2 * Air;
    }

    void SetScrolling(bool on)
    {
        if (on == Scrolls)
            return;
        float size = Math.Min(64, Rect.Height - 2 * Margin),
            ends = on ? size + Reach : 0;
        _view.Rect.Fill(Margin + ends, Margin, Margin + ends, Margin);
        _line.Rect.AnchoredPosition = Vector2.Zero;
        _back ??= AddArrow(Symbol.CaretLeftBold, 0, size);
        _on ??= AddArrow(Symbol.CaretRightBold, 1, size);
        _back.Object.Active = _on.Object.Active = on;
        if (on)
        {
            _view.Add<RectClip>().Padding = new Padding(-Reach, -Reach * 2, -Reach, -Reach * 2);
            _scroll = _view.Add<ScrollView>();
            (_scroll.Content, _scroll.Vertical) = (_line.Rect, false);
            _scroll.Changed.Keep(_ => ShowEnds());
            return;
        }
        _view.Get<RectClip>()!.Destroy();
        _scroll!.Destroy();
        _scroll = null;
    }

    /// <param name="end">0 for the left one, 1 for the right one.</param>
    TileButton AddArrow(Picture sign, int end, float size)
    {
        var arrow = Kit.IconButton(Object, Glaze.Shell, sign, size).At(end, .5f, Margin * (1 - 2 * end), 0);
        // Who has no pointer gets there from tab to tab.
        arrow.TakesFocus = false;
        arrow.Clicked.Keep(() => _scroll!.GoOn(new Vector2(2 * end - 1, 0), .7f));
        return arrow;
    }

    void ShowEnds()
    {
        float place = _scroll!.HorizontalPosition;
        (_back!.Interactable, _on!.Interactable) = (place > .001f, place < .999f);
    }
}
