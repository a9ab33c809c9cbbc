/*
 * Shows one step of a track inside a scrolling list: its piece of the line, its mark, and a cell
 * for a prize on either side. The pieces are put together first, without any step; each update
 * then fills them from the step and index it is given, so nothing of the former step may remain.
 * The first update also finds the track above, lays the pieces out by its height and wires the
 * presses, which go back to the track. Place and count are read from the track at each update, so
 * they must be set before the steps reach the list.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>One step of a <see cref="StepTrack"/>: its mark on the line, and its prizes.</summary>
sealed class StepColumn : DynamicScrollObject<TrackStep>
{
    const float MarkSize = 64,
        TileWidth = 160,
        LineWidth = 16;

    StepTrack? _track;
    SceneObject _line = null!;
    RectTransform _way = null!,
        _done = null!;
    Surface _mark = null!;
    Button _explain = null!;
    Text _name = null!;
    Cell _above = null!,
        _below = null!;

    /// <summary>
    /// An emptied cell keeps the thing of its last prize on its hidden tile, so the filter keeps a
    /// search by thing from finding it.
    /// </summary>
    public IEnumerable<Item> Tiles => new[] { _above, _below }.Where(cell => cell.Prize != null).Select(cell => cell.Tile);

    public override void UpdateScrollObject(TrackStep item, int index)
    {
        if (_track == null)
            Arrange(_track = Object.GetInParents<StepTrack>()!);
        _above.Show(item.Above);
        _below.Show(item.Below);
        // Rounds down, not towards zero: at -0.5 this gives -1 and no mark is lit, where a plain
        // cast would light the first. At 3.4, steps 0 to 2 are Iris, 3 is Sun, later ones Shell.
        int at = (int)MathF.Floor(_track.Place);
        var glaze =
            index < at ? Glaze.Iris
            : index == at ? Glaze.Sun
            : Glaze.Shell;
        _mark.Look = new TileLook(glaze, MarkSize / 2, Edge.Button, Gloss: false);
        _mark.Hinted(item.Hint ?? (static () => ""));
        _explain.Enabled = item.Hint != null;
        _name.On(glaze).Content = item.Name.Length > 0 ? item.Name : $"{index + 1}";
        // The line begins and ends in the middle of a mark.
        float from = index == 0 ? .5f : 0,
            to = index == _track.Count - 1 ? .5f : 1,
            done = Math.Clamp(_track.Place - index + .5f, from, to);
        (_way.AnchorMin, _way.AnchorMax) = (new(from, .5f), new(to, .5f));
        (_done.AnchorMin, _done.AnchorMax) = (new(from, .5f), new(done, .5f));
        // At place 3.4, step 3 is done up to .9 of its width and step 4 is clamped to 0. Without
        // hiding, its extra width would still show as a stub.
        _done.Object.Active = done > from;
    }

    /// <summary>The line lies between the rows, or along the edge where there is no row.</summary>
    void Arrange(StepTrack track)
    {
        // Distance of the line from the upper edge: with a height of 500 it is 204 between two
        // rows, 408 with only the upper one.
        float height = track.Rect.Height,
            line = !track.HasAbove ? 0
            : track.HasBelow ? (height - StepTrack.LineHeight) / 2
            : height - StepTrack.LineHeight;
        _line.Rect.Fill(0, line, 0, height - line - StepTrack.LineHeight);
        _above.Rect.Fill(0, 12, 0, height - line);
        _below.Rect.Fill(0, line + StepTrack.LineHeight, 0, 12);
        // The hint is looked up at the press, because the first update arranges the column before
        // it sets the hint.
        _explain.Clicked.Keep(() => track.Explain(_mark.Object.Get<Hint>()!));
        foreach (var cell in new[] { _above, _below })
            cell.Listen(track);
    }

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(StepTrack.ColumnWidth, 0);
        var column = root.Add<StepColumn>();
        column._line = root.AddRect("Line");
        column._way = AddLine(column._line, Paper.Line, 2);
        column._done = AddLine(column._line, Glaze.Iris.Base, 6);
        column._mark = Kit.Surface(column._line, new PlateLook(Paper.White, MarkSize)).At(.5f, .5f, 0, 0, MarkSize, MarkSize + 4);
        column._explain = column._mark.Object.Add<Button>();
        column._mark.Object.Add<FocusMark>().Radius = MarkSize / 2;
        column._name = Kit.Text(column._mark.Object, TextStyle.Name with { Weight = Weight.Black })
            .Aligned(Alignment.Center)
            .Fill(4, 0, 4, Edge.Button);
        (column._above, column._below) = (Cell.Add(root), Cell.Add(root));
    }

    /// <param name="more">How much longer it is than its column: otherwise a seam shows between two.</param>
    static RectTransform AddLine(SceneObject parent, SKColor color, float more)
    {
        var line = Kit.Surface(parent, new PlateLook(color, 0));
        line.TakesHits = false;
        (line.Rect.SizeDelta, line.Rect.AnchoredPosition) = (new(more, LineWidth), Vector2.Zero);
        return line.Rect;
    }

    /// <summary>Room for a prize, with a button while it can be taken.</summary>
    sealed class Cell : Component
    {
        Surface _light = null!;
        TileButton _take = null!;

        public TrackPrize? Prize { get; private set; }

        public Item Tile { get; private set; } = null!;

        public void Listen(StepTrack track)
        {
            // Reads the prize when pressed, so one handler serves whichever step the cell shows by
            // then.
            _take.Clicked.Keep(() => track.Taken.Raise(Prize!));
            if (track.Asked.IsHeard)
                Tile.Clicked.Keep(() => (Prize!.Stage == PrizeStage.Ready ? track.Taken : track.Asked).Raise(Prize));
        }

        public void Show(TrackPrize? prize)
        {
            Prize = prize;
            Object.Active = prize != null;
            if (prize == null)
                return;
            // A change of stage alone leaves the tile's thing as it is; mark, light and button
            // below are still renewed.
            if (Tile.Thing != prize.Thing)
                Tile.Show(prize.Thing);
            Tile.Mark = prize.Stage == PrizeStage.Taken ? ItemMark.Taken : ItemMark.None;
            _take.Object.Active = _light.Object.Active = prize.Stage == PrizeStage.Ready;
        }

        public static Cell Add(SceneObject parent)
        {
            var cell = parent.AddRect("Prize").Add<Cell>();
            // Wider than the column's 196, the glow reaches 36 into each neighbour, so it must not
            // catch presses.
            cell._light = Kit.Surface(cell.Object, new GlowLook(SKColors.White.Faint(.9f))).At(.5f, .5f, 0, 0, 268, 290);
            cell._light.TakesHits = false;
            cell.Tile = Kit.Item(cell.Object, Glaze.Shell, default);
            (cell.Tile.Rect.AnchorMin, cell.Tile.Rect.AnchorMax) = (new(.5f, 0), new(.5f, 1));
            (cell.Tile.Rect.OffsetMin, cell.Tile.Rect.OffsetMax) = (new(-TileWidth / 2, 24), new(TileWidth / 2, -18));
            cell._take = Kit.Button(cell.Object, Glaze.Sun, Locales.GameUI.NotificationsBtnTake).At(.5f, 1, 0, -8, 152, 60);
            return cell;
        }
    }
}
