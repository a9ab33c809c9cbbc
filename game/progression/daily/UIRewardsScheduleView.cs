/*
 * Lays out coming prizes as a grid that scrolls sideways, with the names of the rows fixed beside
 * it. Build makes the frame, the scroll view and its bar once; Show fills them and builds the grid
 * anew when the dates differ from the last ones. Names and prizes hang from different parents and
 * line up because both use Top and RowPitch.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A prize of some day, and what a press on it does.</summary>
/// <param name="Thing">Null for what this version of the game doesn't know.</param>
public sealed record SchedulePrize(Thing? Thing, Action LookCloser);

/// <summary>Prizes of one kind, one for each date.</summary>
public sealed record ScheduleRow(Phrase Name, IReadOnlyList<SchedulePrize> Prizes);

/// <summary>Coming prizes: a column for each date, a row for each kind. The first column is the present one.</summary>
public sealed class UIRewardsScheduleView : UIWindowCommonView
{
    /// <summary>
    /// A column of 216 and a gap of 8 make the pitch, a row of 206 and a gap of 12 the row pitch.
    /// </summary>
    const float Left = 216,
        Pitch = 224,
        Top = 56,
        RowPitch = 218;

    TileButton _back = null!;
    SceneObject _names = null!;
    ScrollView _scroll = null!;
    /// <summary>
    /// The dates on display. Show compares only these, so other prizes under the same dates don't
    /// rebuild the grid.
    /// </summary>
    IReadOnlyList<string> _dates = [];

    /// <summary>Stands in their place until they are known.</summary>
    public Placeholder Note { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _back.BindSource(binder, EventSource.WndRewardScheduleBackButton, id);
    }

    public void Show(IReadOnlyList<string> dates, IReadOnlyList<ScheduleRow> rows)
    {
        // Goes before the early return, so that the note disappears even when the grid stays as it
        // is.
        Note.ShowEmpty(false);
        // What he looks at stays, unless a day has begun.
        if (dates.SequenceEqual(_dates))
            return;
        _dates = dates;
        var grid = _scroll.Content!;
        // Copied into an array first, because destroying children would change the lists being
        // walked.
        foreach (var old in grid.Object.Children.Concat(_names.Children).ToArray())
            old.Destroy();
        // The last column needs no gap. Seven dates take 7 * 224 - 8 = 1560 and scroll; three
        // would take 664, so the width of the view is used instead.
        grid.Size = new(Math.Max(dates.Count * Pitch - 8, _scroll.Rect.Width), 0);
        // Marks the first column. It is 712 high, as the third row ends at 56 + 2 * 218 + 206 =
        // 698.
        Kit.Surface(grid.Object, new PlateLook(Glaze.Sea.Base.Faint(.14f), Radius.Button)).Place(0, 0, 216, 712);
        foreach (var (i, date) in dates.Index())
            Kit.Text(grid.Object, TextStyle.Strong, date)
                .Toned(i == 0 ? Glaze.Sea.Edge : Ink.Soft)
                .Aligned(Alignment.Center)
                .Place(i * Pitch, 8, 216, 40);
        foreach (var (i, row) in rows.Index())
        {
            Kit.Text(_names, TextStyle.Name with { Wraps = true }, row.Name).Beside().Place(4, Top + i * RowPitch, Left - 12, 206);
            // An unknown prize leaves its cell empty, and j still counts it, so later ones stay
            // under their dates.
            foreach (var (j, prize) in row.Prizes.Index())
                if (prize.Thing != null)
                    Kit.Item(grid.Object, prize.Thing).Place(8 + j * Pitch, Top + i * RowPitch, 200, 206).Clicked.Set(prize.LookCloser);
        }
    }

    [Template(WindowNames.UIDailyRewardsSchedule)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIRewardsScheduleView>();
        var window = view.Frame(Locales.GameUI.DailyTasksTxtScheduleHeader, 1400, 900);
        view._back = Kit.IconButton(window.Object, Glaze.Shell, Symbol.ArrowLeftBold, 68).Place(-18, -18);
        view._names = window.Body.AddRect("Names");
        view._names.Rect.Fill();
        var list = window.Body.AddRect("Days");
        // The width is five pitches, so five dates are seen at once.
        list.Rect.Place(Left, 0, 1120, 752);
        view._scroll = list.Add<ScrollView>();
        view._scroll.Vertical = false;
        // One step of the wheel moves by one column.
        view._scroll.WheelStep = Pitch;
        var viewport = list.AddRect("Viewport");
        // The 30 units left free hold the scrollbar, which is 14 high.
        view._scroll.Viewport = viewport.Rect.Fill(0, 0, 0, 30);
        viewport.Add<RectClip>();
        // Stretched over the viewport's height and held at its left, so Show has only a width to
        // set and it grows to the right.
        var content = viewport.AddRect("Content").Rect;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 0), new(0, 1), new(0, 1));
        view._scroll.Content = content;
        view._scroll.HorizontalScrollbar = AddBar(list);
        view._scroll.HorizontalVisibility = ScrollbarVisibility.AutoHide;
        view.Note = Kit.Placeholder(window.Body);
    }

    static Scrollbar AddBar(SceneObject list)
    {
        var bar = Kit.Hollow(list, 7).Object.Add<Scrollbar>();
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax, bar.Rect.Pivot) = (new(0, 0), new(1, 0), new(.5f, 0));
        (bar.Rect.SizeDelta, bar.Rect.AnchoredPosition) = (new(0, 14), new(0, 2));
        bar.Handle = bar.Object.AddRect("Handle").Rect.Fill();
        // The states are flags, so the mask darkens the handle for hover, press or both.
        StateSkin.On(bar.Handle.Object, static state => new PlateLook(
            (state & (ControlState.Hover | ControlState.Pressed)) != 0 ? Ink.Text : Ink.Soft,
            7
        ));
        return bar;
    }
}
