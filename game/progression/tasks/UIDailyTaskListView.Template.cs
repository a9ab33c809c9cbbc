/*
 * Builds the window's scene and hands the parts that change later to the view's fields. Build is
 * registered under the window name that the controller passes to CreateView. It lays out a row of
 * prize cards with the schedule tile at its right, the scrolling task list below and the match
 * note at the bottom. Places and sizes are fixed numbers that depend on each other, so a change to
 * one row means moving the next.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIDailyTaskListView
{
    const float Height = 900,
        NoteHeight = 56;

    [Template(WindowNames.UIDailyTaskList)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIDailyTaskListView>();
        var window = view._window = view.Frame(Locales.GameUI.DailyTasksTxtHeader, 1400, Height);
        view._timer = TimerView.Bare(window.Object, Locales.GameUI.DailyTasksTxtTimer(""), Glaze.Sea).Place(32, 20, 0, 54);
        var body = window.Body;
        foreach (var (i, type) in Order.Index())
        {
            // Cards stand 280 apart, from 0, 280, 560 and so on. The schedule begins at 1120 = 4 *
            // 280, so the row has room for four.
            var card = view._prizes[type] = Kit.PrizeCard(
                    body,
                    GlazeOf(type),
                    Emoji.WrappedGift,
                    NameOf(type),
                    Locales.GameUI.DailyTasksBtnCollect,
                    Locales.GameUI.DailyTasksBtnCollectDone
                )
                .Place(i * 280, 0);
            view._counts[type] = AddCount(card.Corner);
        }
        // Ends at 1120 + 216 = 1336, flush with the list's right edge.
        view._schedule = AddSchedule(body).Place(1120, 0, 216, 340);
        // Ends at 360 + 392 = 752, which leaves 14 above the match note at 766.
        var list = Kit.Hollow(body, Radius.Button).Place(0, 360, 1336, 392).Object;
        view._list = Kit.Scroll(list, 5).Fill().Content!.Object;
        view._placeholder = Kit.Placeholder(list);
        view._matchNote = Kit.Text(body, TextStyle.Strong, (LocaleKey)"daily_tasks_txt_match_open")
            .Aligned(Alignment.Center)
            .Place(0, 766, 1336, 40)
            .Object;
    }

    /// <summary>
    /// Types without an arm of their own, IndividualTasks among them, are coral.
    /// </summary>
    static Glaze GlazeOf(DailyRewardType type) =>
        type switch
        {
            DailyRewardType.ThreeTasksReward => Glaze.Leaf,
            DailyRewardType.BonusTasksReward => Glaze.Iris,
            DailyRewardType.FiveTasksReward => Glaze.Sun,
            _ => Glaze.Coral,
        };

    static Text AddCount(SceneObject corner)
    {
        // Placed with no width of its own: the fitter below widens the plate to its text and
        // padding, so a longer count still fits.
        var plate = Kit.Plate(corner).Place(10, 10, 0, 36).Object;
        var row = plate.Add<RowLayout>();
        (row.Alignment, row.Padding) = (Alignment.Center, new Padding(14, 0, 14, 0));
        plate.Add<SizeFitter>().FitsWidth = true;
        return Kit.Text(plate, TextStyle.Strong).Toned(SKColors.White);
    }

    static TileButton AddSchedule(SceneObject body)
    {
        var tile = Kit.Tile(body, Glaze.Sea);
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Ornament) = (Radius.Panel, Edge.Large, .09f);
        // The glow lies on the tile's face and takes no hits, so presses reach the tile.
        Kit.Surface(tile.Face, new GlowLook(SKColors.White.Faint(.45f))).At(.5f, 0, 0, 0, 230, 230).TakesHits = false;
        Kit.Art(tile.Face, Emoji.SpiralCalendar, 150).At(.5f, 0, 0, 40);
        Kit.Text(tile.Face, TextStyle.Name with { Wraps = true }, Locales.GameUI.DailyTasksTxtScheduleHeader)
            .On(Glaze.Sea)
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -24, 180, 84);
        return tile;
    }
}
