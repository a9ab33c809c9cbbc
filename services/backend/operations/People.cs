namespace Mercavia.Services;

/// <summary>Stores the name of the signed-in player, tidied up.</summary>
public sealed record SetDisplayName(string Name) : BackendRequest<Profile>
{
    const int Shortest = 3,
        Longest = 20;

    internal override Profile Answer(BackendCall call)
    {
        var name = PlainText.Tidy(Name, Shortest, Longest)
            ?? throw new BackendException(BackendErrorCode.InvalidRequest, $"A name has {Shortest} to {Longest} letters.");
        if (HouseNames.Include(name))
            throw new BackendException(BackendErrorCode.InvalidRequest, "This is what those are called who run the game.");
        call.Database.Run($"update account set name = {name} where id = {call.PlayerId}");
        return call.Accounts.Profile(call.PlayerId)!;
    }
}

/// <summary>Stores where the signed-in player's picture lies; an empty text removes it.</summary>
public sealed record SetAvatarUrl(string Address) : BackendRequest<Profile>
{
    const int Longest = 1000;

    internal override Profile Answer(BackendCall call)
    {
        if (Address.Length > Longest || Address.Length > 0 && !Wardrobe.IsFace(call.Settings, Address))
            throw new BackendException(BackendErrorCode.InvalidRequest, "This is no address of a picture.");
        if (!Wardrobe.Open(call, call.PlayerId)(Address))
            throw new BackendException(BackendErrorCode.InvalidRequest, "The player hasn't got this pawn.");
        call.Database.Run($"update account set avatar = {(Address.Length == 0 ? null : Address)} where id = {call.PlayerId}");
        return call.Accounts.Profile(call.PlayerId)!;
    }
}

/// <summary>Reads the friends of the signed-in player, in the order in which they became so.</summary>
public sealed record GetFriends : BackendRequest<List<Profile>>
{
    internal override List<Profile> Answer(BackendCall call) =>
        [.. Friendship.Friends(call, call.PlayerId).Select(friend => call.Accounts.Profile(friend)!)];
}

/// <summary>Reads what is new in the game.</summary>
public sealed record GetTitleNews : BackendRequest<List<TitleNews>>
{
    internal override List<TitleNews> Answer(BackendCall call) =>
        [.. call.Settings.News.Select(news => news with { Body = Page(news.Body) })];

    /// <summary>Clients show nothing but pages of one line. Whoever writes plain words gets a page for each of theirs.</summary>
    static string Page(string body) =>
        body.Contains("[page", StringComparison.Ordinal)
            ? body
            : string.Concat(
                body.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                    .Select((line, i) => $"[page{i + 1}]{line}[/page{i + 1}]")
            );
}

/// <summary>One piece of news.</summary>
/// <param name="Body">Pages, each between [page1] and [/page1] with its own number.</param>
public sealed record TitleNews(string Id, string Title, string Body, DateTime Time);
