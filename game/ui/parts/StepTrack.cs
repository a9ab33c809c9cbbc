using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A prize on a track, and whether it can be taken.</summary>
public sealed record TrackPrize(Thing Thing, PrizeStage Stage);

/// <summary>A step with what it brings on either side of the line.</summary>
/// <param name="Name">On its mark; without one it is numbered.</param>
/// <param name="Hint">Explains the mark while a pointer rests there, and when it is pressed until the track moves.</param>
public sealed record TrackStep(TrackPrize? Above, TrackPrize? Below = null, string Name = "", Func<string>? Hint = null);

/// <summary>What stands at the head of a row of prizes, and the ground below them.</summary>
public sealed record TrackRow(Picture Art, Phrase Name, Glaze? Ground = null);

/// <summary>
/// Steps along a line, with prizes above and below it: ranks of a pass, days of a bonus. It begins where the player stands, and has only as
/// many steps as can be seen, however long it is.
/// </summary>
public sealed class StepTrack : Component
{
    internal const float LineHeight = 92,
        ColumnWidth = 196;

    const float HeadWidth = 172,
        Margin = 12,
        ArrowSize = 76;

    readonly DynamicScroll<TrackStep, StepColumn> _list = new() { Spacing = 0 };
    DynamicScrollRect _scroll = null!;
    TileButton _back = null!,
        _on = null!;
    Hint? _explained;
    bool _isFilled;

    public StepTrack() => (Taken, Asked) = (new Signal<TrackPrize>(this), new Signal<TrackPrize>(this));

    /// <summary>Somebody wants a prize that is ready.</summary>
    public Signal<TrackPrize> Taken { get; }

    /// <summary>Somebody presses a prize that isn't ready. Its tile is a button only where this was listened to before the steps came.</summary>
    public Signal<TrackPrize> Asked { get; }

    /// <summary>Where the player stands, counted in steps from 0: at 3.4 he has four of them, and 40 % of the way to the next one.</summary>
    internal float Place { get; private set; }

    internal int Count { get; private set; }

    internal bool HasAbove { get; private set; }

    internal bool HasBelow { get; private set; }

    /// <summary>Shows steps, at first where the player stands; later ones stay where he has scrolled.</summary>
    /// <param name="place">Where he stands, counted in steps from 0; below 0 before the first.</param>
    public void Show(IReadOnlyList<TrackStep> steps, float place)
    {
        (Place, Count) = (place, steps.Count);
        if (_isFilled)
        {
            _list.ChangeList(steps, -1);
            return;
        }
        _isFilled = true;
        // What he has reached last stays in view with what comes next.
        int before = (int)(_scroll.Rect.Width / ColumnWidth / 2);
        _list.Initiate(
            _scroll,
            steps,
            Math.Clamp((int)place - before, 0, Math.Max(0, steps.Count - 1)),
            new Template("Step", StepColumn.Build)
        );
        ShowArrows();
    }

    /// <summary>Where a prize lies now, for its flight home; null when it isn't in view.</summary>
    public Item? Find(TrackPrize prize) =>
        _list
            .ObjectPool.Where(column => column.IsUsing)
            .SelectMany(column => column.Tiles)
            .FirstOrDefault(tile => tile.Thing == prize.Thing);

    internal void Explain(Hint mark)
    {
        _explained?.Unpin();
        (_explained = mark).Pin();
    }

    /// <summary>Without a row on one side the line runs along that edge.</summary>
    public static StepTrack Add(SceneObject parent, float width, float height, TrackRow? above, TrackRow? below)
    {
        var track = Kit.Hollow(parent, Radius.Panel).Sized(width, height).Object.Add<StepTrack>();
        (track.HasAbove, track.HasBelow) = (above != null, below != null);
        if (above != null)
            track.AddRow(above).Fill(Margin, Margin, Margin, below == null ? LineHeight : (height + LineHeight) / 2);
        if (below != null)
            track.AddRow(below).Fill(Margin, above == null ? LineHeight : (height + LineHeight) / 2, Margin, Margin);
        track.AddList();
        return track;
    }

    Surface AddRow(TrackRow row)
    {
        var ground = Kit.Surface(
            Object,
            row.Ground == null
                ? new PlateLook(SKColors.White, Radius.Button)
                : new TileLook(row.Ground, Radius.Button, Edge.Button, Gloss: false, Shadow: false, Ornament: .12f)
        );
        var head = ground.Object.AddRect("Head");
        (head.Rect.AnchorMin, head.Rect.AnchorMax, head.Rect.OffsetMin, head.Rect.OffsetMax) = (
            Vector2.Zero,
            new(0, 1),
            new(Space.Small, 0),
            new(HeadWidth, 0)
        );
        Kit.Art(head, row.Art, 100).At(.5f, .5f, 0, -22);
        var name = Kit.Text(head, TextStyle.Name, row.Name).Aligned(Alignment.Center).At(.5f, .5f, 0, 54, HeadWidth - 20, 40);
        if (row.Ground != null)
            name.On(row.Ground);
        return ground;
    }

    void AddList()
    {
        var list = Object.AddRect("Steps");
        list.Rect.Fill(Margin + HeadWidth, 0, Margin + 4, 0);
        _scroll = list.Add<DynamicScrollRect>();
        _scroll.Vertical = false;
        _scroll.WheelStep = ColumnWidth;
        var viewport = list.AddRect("Viewport");
        _scroll.Viewport = viewport.Rect.Fill();
        viewport.Add<RectClip>();
        _scroll.Content = viewport.AddRect("Content").Rect;
        _scroll.Changed.Keep(_ =>
        {
            _explained?.Unpin();
            ShowArrows();
        });
        (_back, _on) = (AddArrow(0, Symbol.CaretLeftBold), AddArrow(1, Symbol.CaretRightBold));
    }

    TileButton AddArrow(int end, Picture sign)
    {
        var arrow = Kit.IconButton(Object, Glaze.Shell, sign, ArrowSize).At(end, .5f, (end * 2 - 1) * ArrowSize * .74f, 0);
        // Whole steps, so that none is cut in two.
        arrow.Clicked.Keep(() =>
            _scroll.GoOn(
                new Vector2(end * 2 - 1, 0),
                Math.Max(1, MathF.Floor(.8f * _scroll.Rect.Width / ColumnWidth)) * ColumnWidth / _scroll.Rect.Width
            )
        );
        return arrow;
    }

    void ShowArrows()
    {
        bool isLong = _scroll.Content!.Width > _scroll.Rect.Width + 1;
        float place = _scroll.HorizontalPosition;
        (_back.Object.Active, _on.Object.Active) = (isLong && place > .001f, isLong && place < .999f);
    }

    protected override void OnDestroy() => _list.Dispose();
}
