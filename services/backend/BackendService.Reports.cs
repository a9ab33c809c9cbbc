namespace Mercavia.Services;

/// <summary>What players report, for whoever runs the server.</summary>
public sealed partial class BackendService
{
    /// <summary>The oldest report that nobody has heard of. Of several servers on one store only one gets it, and only once.</summary>
    public PlayerReport? TakeReport()
    {
        try
        {
            return _store.Change(database =>
            {
                if (database.First<long?>($"select min(report) from report_news") is not { } id)
                    return null;
                database.Run($"delete from report_news where report = {id}");
                return database.First<PlayerReport>($"select id, account, kind, message from report where id = {id}");
            });
        }
        catch (StoreException e)
        {
            Tell("Reports", e);
            return null;
        }
    }

    /// <summary>Nobody could be told of it: it will be taken again.</summary>
    public void ReturnReport(PlayerReport report)
    {
        try
        {
            // The player may have gone, and all that was his.
            Change(call =>
                call.Database.Run(
                    $"insert into report_news (report) select id from report where id = {report.Id} on conflict (report) do nothing"
                )
            );
        }
        catch (StoreException e)
        {
            Tell($"Report {report.Id}", e);
        }
    }
}

/// <param name="Kind">What it's about, such as "Feedback".</param>
public sealed record PlayerReport(long Id, string Account, string Kind, string Message);
