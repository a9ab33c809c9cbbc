namespace Mercavia.Services;

/// <summary>Reads all statistics of the signed-in player.</summary>
public sealed record GetStatistics : BackendRequest<List<Statistic>>
{
    internal override List<Statistic> Answer(BackendCall call)
    {
        // The game asks when a match is over. Nobody else may have asked how it ended.
        new MatchBook(call).CloseEnded(call.PlayerId);
        return call.Statistics.Read(call.PlayerId);
    }
}

/// <summary>A number by which players are ranked.</summary>
public sealed record Statistic(string Name, int Value);
