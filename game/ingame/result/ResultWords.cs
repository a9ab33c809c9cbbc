namespace Mercavia;

/// <summary>Says why a match was won.</summary>
public static class ResultWords
{
    /// <summary>In one line beside the winner.</summary>
    public static LocaleKey GetReason(this ResultWindowData result) =>
        result.GetWinType() switch
        {
            WinType.Line => "finish_type_line_description_m",
            WinType.Tripple => "finish_type_triple_description_m",
            WinType.Resort => "finish_type_resort_description_m",
            _ when result.IsTimeOver => "finish_type_time_richest",
            _ when result.HaveOthersLeft => "finish_type_left",
            _ => "finish_type_bankrupt",
        };

    /// <summary>Over a table, also long afterwards.</summary>
    public static LocaleKey GetHint(this ResultWindowData result) =>
        result.GetWinType() switch
        {
            WinType.Line => "result_hnt_line",
            WinType.Tripple => "result_hnt_triple",
            WinType.Resort => "result_hnt_resort",
            _ when result.IsTimeOver => "result_hnt_time",
            _ when result.HaveOthersLeft => "result_hnt_left",
            _ => "result_hnt_bankrupt",
        };

    /// <summary>Why the match brings this player less than others of its kind; null when it doesn't.</summary>
    public static LocaleKey? FindFlaw(this ResultWindowData result) =>
        result.Winners.FirstOrDefault(line => line.IsMine) switch
        {
            { IsUncounted: true, Award_type: AwardType.Chips, Award_count: > 0 } => "result_txt_uncounted_chips",
            { IsUncounted: true } => "result_txt_uncounted",
            // Between people chips pass in every match that somebody wins.
            { Award_type: AwardType.Chips, Award_count: 0 } when result.GetWinType() != WinType.None => "lobby_txt_for_honour",
            _ => null,
        };

    /// <summary>None when nobody has won.</summary>
    public static WinType GetWinType(this ResultWindowData result) =>
        result.Winners.Select(line => line.WinType).FirstOrDefault(type => type != WinType.None);

    extension(ResultWindowData result)
    {
        /// <summary>Nobody was ruined. Where one was and another has left, the table tells them apart.</summary>
        bool HaveOthersLeft =>
            result.Winners.FirstOrDefault(line => line.WinType != WinType.None) is { } winner
            && result.Winners.All(line => line.TeamId == winner.TeamId || line.HasLeft);
    }
}
