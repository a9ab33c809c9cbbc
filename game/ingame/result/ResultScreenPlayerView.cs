using System.Globalization;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A player's line in the table of a result, in his colour.</summary>
static class ResultScreenPlayerView
{
    /// <summary>Of the rows within the table.</summary>
    public const float RowMargin = 12;

    public static void Build(SceneObject rows, Winner line, int place, bool showsReward, Action<Avatar, Winner> showPlayer, float height)
    {
        var glaze = line.PlayerColor.Glaze();
        var row = Kit.Surface(rows, new PlateLook(place % 2 == 1 ? SKColors.White : SKColors.White.Faint(.55f), Radius.Field))
            .Sized(0, height)
            .Object;
        var tape = Kit.Surface(row, new TileLook(glaze, Radius.Field, Edge.Small, Gloss: false, Shadow: false, Ornament: .1f))
            .At(0, .5f, 0, 0, 78, height)
            .Object;
        Kit.Text(tape, TextStyle.Name with { Weight = Weight.Black }, place.ToString(CultureInfo.InvariantCulture))
            .On(glaze)
            .Aligned(Alignment.Center)
            .Place(6, 0, 32, height - 4);
        Kit.Icon(tape, line.PlayerColor.Sign(), 26, glaze.Text).At(1, .5f, -10, -2);
        float size = height - 14;
        var avatar = Kit.Avatar(row, glaze, default, size).At(0, .5f, 92, 0);
        showPlayer(avatar, line);
        if (line.WinType != WinType.None)
            Kit.Art(avatar.Object, Emoji.Crown, size * .5f).At(.5f, 0, 0, -size * .3f);

        float end = (showsReward ? ResultScreenTable.Columns : ResultScreenTable.End) - RowMargin;
        var name = Kit.Text(row, TextStyle.Name, line.NickName ?? "").Fill(106 + size, 0, end + 214, 0);
        (name.Tags, name.KeepsSide) = (false, true);
        if (line.IsBot)
            Kit.Icon(row, Symbol.RobotFill, 26, Ink.Idle).At(1, .5f, -end - 186, 0);
        Kit.Text(row, TextStyle.Name with { Weight = Weight.Black }, Formatter.FormatUint(line.Wealth))
            .Aligned(Alignment.Right)
            .At(1, .5f, -end, 0, 190, 44);
        if (showsReward)
            Kit.Text(
                    row,
                    TextStyle.Name with
                    {
                        Weight = Weight.Black,
                        Color = line.Award_count < 0 ? Glaze.Coral.Edge : Glaze.Leaf.Edge,
                    },
                    (line.Award_count > 0 ? "+" : "") + Formatter.FormatInt(line.Award_count)
                )
                .Aligned(Alignment.Right)
                .At(1, .5f, RowMargin - ResultScreenTable.End, 0, 140, 44);
    }
}
