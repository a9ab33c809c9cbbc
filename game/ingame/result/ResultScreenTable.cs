/*
 * Lays out the result table from the top down and returns its height, from which the window sizes
 * its sheet. Order sorts the lines first, and the rest relies on that: a solo winner is the first
 * line and gets a large row of his own, and each team is one unbroken run, so its heading can be
 * built when its first member comes up. One ResultColumns is shared by the head, the team headings
 * and the rows.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The table of a result: how the match was won, who did it, and a list of the others, by what they had, as their cups go. Teams stay together in it.
/// </summary>
public static class ResultScreenTable
{
    const float HeadHeight = 48,
        Gap = 8,
        Margin = 10;

    /// <summary>Fills the upper part of a rectangle with the table, and tells how high it became.</summary>
    public static float Build(SceneObject table, ResultWindowData data, ResultActions actions)
    {
        var lines = Order(data);
        var columns = new ResultColumns(data.IsPublicTable, actions.Report != null);
        AddHead(table, data, lines, columns);
        float top = HeadHeight + Gap;
        // An empty table, or one without a winner, fails this pattern, and then every line goes
        // into the list.
        bool isSolo = !data.IsTeamMode && lines is [{ WinType: not WinType.None }, ..];
        if (isSolo)
        {
            var winner = ResultScreenPlayerView.Build(table, lines[0], 1, ResultScreenPlayerView.WinnerHeight, actions, columns);
            Stretch(winner.Rect, top, ResultScreenPlayerView.WinnerHeight, Margin);
            top += ResultScreenPlayerView.WinnerHeight + Gap + 4;
        }
        var list = Kit.Hollow(table, Radius.Button).Object;
        var rows = list.AddRect("Rows");
        rows.Rect.Fill(Margin, Margin, Margin, Margin);
        var column = rows.Add<ColumnLayout>();
        (column.Spacing, column.StretchesWidth, column.Alignment) = (Gap, true, Alignment.Upper);
        // Each line adds a gap of its own, one more than lies between them, so one is taken off at
        // the start: three rows of 88 give 12 + 3 * 96 = 300, which is 20 of margins, 264 of rows
        // and 16 of gaps.
        float height = 2 * Margin - Gap;
        // Counts as well: its size just after a team was added is that team's place.
        var seen = new HashSet<int>();
        // The index is given before the winner is skipped, so the first line under him has index 1
        // and shows place 2.
        foreach (var (index, line) in lines.Index().Skip(isSolo ? 1 : 0))
        {
            if (data.IsTeamMode && seen.Add(line.TeamId))
            {
                ResultScreenTeamView.Build(rows, [.. lines.Where(other => other.TeamId == line.TeamId)], seen.Count, columns);
                height += ResultScreenTeamView.Height + Gap;
            }
            float lineHeight = data.IsTeamMode ? ResultScreenPlayerView.TeamHeight : ResultScreenPlayerView.Height;
            ResultScreenPlayerView.Build(rows, line, index + 1, lineHeight, actions, columns);
            height += lineHeight + Gap;
        }
        Stretch(list.Rect, top, height, 0);
        return top + height;
    }

    /// <summary>A winner's partner may have won nothing, and stands with him all the same.</summary>
    public static Winner[] Order(ResultWindowData data) =>
        [
            .. data
                .Winners.OrderByDescending(line => line.WinType)
                .ThenBy(line => line.Disconnected && !data.IsTeamMode)
                .ThenByDescending(line => line.Wealth)
                .GroupBy(line => data.IsTeamMode ? line.TeamId : 0)
                .SelectMany(team => team),
        ];

    /// <summary>
    /// Hangs a part from the upper edge of its parent, as wide as that less the margin on both
    /// sides. The top is measured downwards while positions grow upwards, hence the minus.
    /// </summary>
    static void Stretch(RectTransform part, float top, float height, float margin)
    {
        (part.AnchorMin, part.AnchorMax, part.Pivot) = (new(0, 1), new(1, 1), new(.5f, 1));
        (part.SizeDelta, part.AnchoredPosition) = (new(-2 * margin, height), new(0, -top));
    }

    static void AddHead(SceneObject table, ResultWindowData data, IReadOnlyList<Winner> lines, ResultColumns columns)
    {
        var head = table.AddRect("Head");
        Stretch(head.Rect, 0, HeadHeight, Margin);
        // Without a winner no picture is chosen, and that leaves out the hint below as well.
        var art = data.GetWinType() switch
        {
            WinType.Last => data.IsTimeOver ? Emoji.AlarmClock : Emoji.Trophy,
            WinType.Line => Emoji.ChequeredFlag,
            WinType.Tripple => Emoji.Crown,
            WinType.Resort => Emoji.BeachWithUmbrella,
            _ => default(Picture),
        };
        if (!art.IsNone)
        {
            Kit.Art(head, art, 40).At(0, .5f, 8, 0);
            Kit.Text(head, TextStyle.Strong, data.GetHint()).At(0, .5f, 60, 0, 470, 40).KeepsSide = true;
        }
        // Every head stands over its numbers, which keep their side in all languages.
        void Add(LocaleKey name, float end) =>
            Kit.Label(head, name).Aligned(Alignment.Right).At(1, .5f, -end, 0, ResultColumns.Width, 40).KeepsSide = true;
        Add("result_txt_table_result", columns.Fortune);
        // The award of the first line names the column for all; a kind that has no name here
        // leaves the column without a heading.
        if (columns.Reward is { } place && lines.Count > 0 && RewardName(lines[0].Award_type) is { } reward)
            Add(reward, place);
    }

    static LocaleKey? RewardName(AwardType award) =>
        award switch
        {
            AwardType.TournamentPoints or AwardType.TournamentPointsV22 => "result_txt_table_cups",
            AwardType.Chips => "result_txt_table_chips",
            AwardType.Hearts => "hearts",
            _ => null,
        };
}
