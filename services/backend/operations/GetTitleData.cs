namespace Mercavia.Services;

/// <summary>Reads settings that hold for the whole game, as JSON texts. Keys that the backend doesn't hold are missing in the reply.</summary>
public sealed record GetTitleData(IReadOnlyCollection<string> Keys) : BackendRequest<Dictionary<string, string>>
{
    /// <summary>The key of <see cref="IMatches.Version"/>.</summary>
    public const string MatchVersion = "MatchVersion";

    /// <summary>The keys of what <see cref="ServerSettings"/> calls so, told where it isn't as usual.</summary>
    public const string HasResidents = "HasResidents",
        Pace = "Pace",
        PacedSince = "PacedSince";

    internal override Dictionary<string, string> Answer(BackendCall call)
    {
        _ = call.PlayerId;
        var found = new Dictionary<string, string>();
        // Some take a while to write, and others wait meanwhile.
        foreach (var key in Keys.Distinct())
            if ((Content.FindTitle(key) ?? Leagues.FindTitle(call, key)) is { } value)
                found[key] = value;
        if (Keys.Contains(RoomRegions.TitleKey) && call.Settings.RoomServers is { Count: > 0 } servers)
            found[RoomRegions.TitleKey] = BackendJson.Write(servers);
        if (Keys.Contains(MatchVersion) && call.MatchVersion is { } version)
            found[MatchVersion] = BackendJson.Write(version);
        if (Keys.Contains(HasResidents) && !call.Settings.HasResidents)
            found[HasResidents] = BackendJson.Write(false);
        if (Keys.Contains(Pace) && call.Settings.Pace != 1)
            (found[Pace], found[PacedSince]) = (BackendJson.Write(call.Settings.Pace), BackendJson.Write(call.Settings.PacedSince));
        return found;
    }
}
