using Mercavia.Engine;

namespace Mercavia;

/// <summary>The table of a result: how the match was won, and a line for each player, winners first and then by what they had.</summary>
static class ResultScreenTable
{
    const float HeadHeight = 48,
        Gap = 8;

    /// <summary>From the right edge to the last column, and from there to the one before it.</summary>
    public const float End = 36,
        Columns = End + 160;

    /// <summary>Fills a rectangle with the table.</summary>
    public static void Build(SceneObject table, ResultWindowData data, Action<Avatar, Winner> showPlayer)
    {
        var lines = data.Winners.OrderByDescending(line => line.WinType).ThenByDescending(line => line.Wealth).ToArray();
        AddHead(table, data, lines);
        var rows = Kit.Hollow(table, Radius.Button).Fill(0, HeadHeight + Gap, 0, 0).Object.AddRect("Rows");
        rows.Rect.Fill(Gap + 4, Gap + 4, Gap + 4, Gap + 4);
        var column = rows.Add<ColumnLayout>();
        (column.Spacing, column.StretchesWidth, column.Alignment) = (Gap, true, Alignment.Upper);
        var seen = new HashSet<int>();
        foreach (var (index, line) in lines.Index())
        {
            if (data.IsTeamMode && seen.Add(line.TeamId))
                ResultScreenTeamView.Build(rows, [.. lines.Where(other => other.TeamId == line.TeamId)], seen.Count, data.IsPublicTable);
            ResultScreenPlayerView.Build(rows, line, index + 1, data.IsPublicTable, showPlayer, data.IsTeamMode ? 70 : 92);
        }
    }

    static void AddHead(SceneObject table, ResultWindowData data, IReadOnlyList<Winner> lines)
    {
        var head = table.AddRect("Head");
        (head.Rect.AnchorMin, head.Rect.AnchorMax, head.Rect.Pivot) = (new(0, 1), new(1, 1), new(.5f, 1));
        (head.Rect.SizeDelta, head.Rect.AnchoredPosition) = (new(0, HeadHeight), default);
        var (art, words) = (lines.Count > 0 ? lines[0].WinType : WinType.None) switch
        {
            WinType.Last => (Emoji.Trophy, (LocaleKey)"result_hnt_bankrupt"),
            WinType.Line => (Emoji.ChequeredFlag, "result_hnt_line"),
            WinType.Tripple => (Emoji.Crown, "result_hnt_triple"),
            WinType.Resort => (Emoji.BeachWithUmbrella, "result_hnt_resort"),
            _ => (default(Picture), default),
        };
        if (!art.IsNone)
        {
            Kit.Art(head, art, 40).At(0, .5f, 14, 0);
            Kit.Text(head, TextStyle.Label with { Size = 22 }, words).At(0, .5f, 66, 0, 470, 40).KeepsSide = true;
        }
        // Every head stands over its numbers, which keep their side in all languages.
        Kit.Label(head, Locales.GameCommon.ResultTxtTableResult)
            .Aligned(Alignment.Right)
            .At(1, .5f, data.IsPublicTable ? -Columns : -End, 0, 200, 40)
            .KeepsSide = true;
        if (data.IsPublicTable && lines.Count > 0 && RewardName(lines[0].Award_type) is { } reward)
            Kit.Label(head, reward).Aligned(Alignment.Right).At(1, .5f, -End, 0, 140, 40).KeepsSide = true;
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
