/*
 * Lists days in a scrolling frame, each with its date, its prizes and an action for a click. Build
 * creates the frame and the scroll area, then OnCreate ties Days to it with an empty list. Whoever
 * owns the window fills Days, and each item reaches the screen through Line.UpdateScrollObject.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <param name="Open">Shows them all.</param>
public sealed record RouletteDayLine(DateTime Date, bool IsToday, IReadOnlyList<Thing> Prizes, Action Open);

/// <summary>A line for each day, with its finest prizes.</summary>
public sealed class UIFortuneRouletteRewardsSchedule : UIWindowCommonView
{
    const float Width = 1040;

    DynamicScrollRect _list = null!;

    public DynamicScroll<RouletteDayLine, Line> Days { get; } = new();

    protected override void OnCreate() => Days.Initiate(_list, [], 0, new Template("Day", Line.Build));

    protected override void OnDestroy()
    {
        // The list is let go before the base takes the window down.
        Days.Dispose();
        base.OnDestroy();
    }

    [Template(WindowNames.UIFortuneRouletteRewardsSchedule)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIFortuneRouletteRewardsSchedule>();
        var body = view.Frame(Locales.GameUI.FortuneRouletteTxtSchedule, Width + 64, 900).Body;
        view._list = Kit.Scroll<DynamicScrollRect>(Kit.Hollow(body, Radius.Panel).Fill().Object).Fill(8);
    }

    public sealed class Line : DynamicScrollObject<RouletteDayLine>
    {
        TileButton _tile = null!;
        Text _date = null!;
        PrizeRow _prizes = null!;

        public override void UpdateScrollObject(RouletteDayLine item, int index)
        {
            // Everything that depends on the item is set here, with a value for either case, so a
            // line that showed today can show another day.
            var glaze = item.IsToday ? Glaze.Sun : Glaze.Shell;
            _tile.Glaze = glaze;
            _date.On(glaze).Say(Formatter.FormatDay(item.Date));
            _prizes.Show(item.Prizes);
            _tile.Clicked.Set(item.Open);
        }

        public static void Build(SceneObject root)
        {
            // The line is 1040 - 60 = 980 wide. The date takes 10 to 160 and the prizes 170 to
            // 960, so a change of Width alters only the room for prizes.
            root.Rect.Size = new(Width - 60, 140);
            var line = root.Add<Line>();
            line._tile = Kit.Tile(root, Glaze.Shell).Fill();
            line._date = Kit.Heading(line._tile.Face).Aligned(Alignment.Center).Place(10, 0, 150, 132);
            line._prizes = Kit.PrizeRow(line._tile.Face).Place(170, 12, Width - 250, 108);
        }
    }
}
