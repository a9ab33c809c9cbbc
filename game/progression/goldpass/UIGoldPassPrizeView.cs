using Mercavia.Engine;

namespace Mercavia;

/// <summary>A rank of the gold pass: its prize, and below it the way there from the rank before.</summary>
public sealed class UIGoldPassPrizeView : Component
{
    const float TileHeight = 212;

    ProgressBar _way = null!;

    public Item Tile { get; private set; } = null!;

    public TileButton Take { get; private set; } = null!;

    public PrizeStage Stage
    {
        set
        {
            Take.Object.Active = value == PrizeStage.Ready;
            Tile.Mark = value == PrizeStage.Taken ? ItemMark.Taken : ItemMark.None;
        }
    }

    /// <param name="has">Gold spent since the rank before.</param>
    /// <param name="needs">All that leads here from there.</param>
    /// <param name="sum">All that the rank needs.</param>
    public void ShowWay(int has, int needs, int sum)
    {
        _way.Value = needs > 0 ? Math.Max(0, has) / (float)needs : 1;
        _way.Caption.Content = Formatter.FormatInt(sum);
    }

    public static UIGoldPassPrizeView Add(SceneObject parent, float width)
    {
        var prize = parent.AddRect("Prize").Add<UIGoldPassPrizeView>();
        prize.Tile = Kit.Item(prize.Object, Glaze.Shell, default).Place(0, 0, width, TileHeight);
        prize.Take = Kit.Button(prize.Object, Glaze.Sun, Locales.GameUI.NotificationsBtnTake).Place(4, TileHeight - 46, width - 8, 60);
        prize._way = Kit.Progress(prize.Object, Glaze.Sun).Place(0, TileHeight + 32, width, 44);
        return prize;
    }
}
