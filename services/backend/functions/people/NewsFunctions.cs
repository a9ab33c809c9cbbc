/*
 * Keeps the ids of the news a player has read as one list in his state.
 */
namespace Mercavia.Services;

/// <summary>Which news a player has seen.</summary>
static class NewsFunctions
{
    const string Key = "NewsRead";

    [CloudFunction("getNewsReaded")]
    static string[] GetRead(BackendCall call) => call.Data.ReadState<string[]>(call.PlayerId, Key) ?? [];

    /// <summary>
    /// Replaces the old list, so ids no longer in the settings drop out.
    /// </summary>
    [CloudFunction("markAllNewsAsRead")]
    static void MarkAllAsRead(BackendCall call) =>
        call.Data.WriteState(call.PlayerId, Key, call.Settings.News.Select(news => news.Id).ToArray());
}
