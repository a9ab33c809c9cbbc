/*
 * Builds the coloured strip above a team's players: its place, its name, and the sums of wealth
 * and award in the same columns as the rows. The list must hold at least one player, because the
 * colour of the first decides for the team.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Heads the players of a team in the table of a result, with what they had together.</summary>
static class ResultScreenTeamView
{
    public const float Height = 50;

    public static void Build(SceneObject rows, IReadOnlyList<Winner> team, int place, ResultColumns columns)
    {
        // Any colour but the two reds counts as blue.
        bool isRed = team[0].PlayerColor is PlayerColor.Red or PlayerColor.Red2;
        var glaze = (isRed ? PlayerColor.Red : PlayerColor.Blue).Glaze();
        var row = Kit.Surface(rows, new TileLook(glaze, Radius.Field, Edge.Small, Gloss: false, Shadow: false, Ornament: .12f))
            .Sized(0, Height)
            .Object;
        Kit.Text(row, TextStyle.Strong, $"{place}").On(glaze).Place(16, 0, 40, 46);
        Kit.Text(row, TextStyle.Strong)
            .On(glaze)
            .Translate((isRed ? Team.RedTeam : Team.BlueTeam).NameKey)
            .Place(50, 0, 400, 46)
            .KeepsSide = true;
        void Write(string sum, float end) =>
            Kit.Text(row, TextStyle.Strong with { Weight = Weight.Black }, sum)
                .On(glaze)
                .Aligned(Alignment.Right)
                .At(1, .5f, -end, -2, ResultColumns.Width, 46);
        // Each figure is widened before adding, so the total may exceed the range of a single one.
        Write(Formatter.FormatDouble(team.Sum(line => (double)line.Wealth)), columns.Fortune);
        // A team in which nobody has a kind of award shows no sum; one whose awards add up to zero
        // still does.
        if (columns.Reward is { } reward && team.Any(line => line.Award_type != AwardType.None))
            Write(Formatter.FormatChange(team.Sum(line => (long)line.Award_count)), reward);
    }
}
