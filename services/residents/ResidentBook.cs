namespace Mercavia.Services;

/// <summary>
/// Where the residents are, and their purses. A resident owns nothing: before each match he gets just his stake, and what was left of the last
/// one goes. Both stand in the history of his balance; what people have won from him is counted beside it.
/// </summary>
sealed class ResidentBook(BackendCall call)
{
    const string Reason = "resident";

    /// <summary>Who isn't heard of for so long has ended with his server.</summary>
    static readonly TimeSpan Life = TimeSpan.FromMinutes(5);

    /// <summary>Sends somebody who is at home to a table. Null when nobody is.</summary>
    /// <param name="unwanted">Ids of those who only come if nobody else is at home, and of anybody else.</param>
    public Resident? Send(IReadOnlyCollection<string> unwanted)
    {
        var away = call.Database.Rows<string>($"select account from resident where until > {call.Now}");
        Resident[] free = [.. Residents.All.Where(resident => !away.Contains(resident.Id))];
        if (free.Length == 0)
            return null;
        Random.Shared.Shuffle(free);
        var chosen = free.MinBy(resident => unwanted.Contains(resident.Id))!;
        MoveIn(chosen);
        call.Database.Run(
            $"""
            insert into resident (account, lost, until) values ({chosen.Id}, 0, {call.Now + Life})
            on conflict (account) do update set until = excluded.until
            """
        );
        return chosen;
    }

    /// <summary>They are on the lists of the best, where people look them up, before they have sat at any table.</summary>
    [DueWork("moveIn", Every = 24 * 60)]
    static void MoveIn(BackendCall call, string key)
    {
        foreach (var resident in Residents.All)
            new ResidentBook(call).MoveIn(resident);
    }

    void MoveIn(Resident resident) =>
        call.Database.Note(
            $"""
            insert into account (id, entity, name, avatar, created)
            values ({resident.Id}, {resident.Id}, {resident.Name}, {resident.AvatarUrl}, {call.Now})
            on conflict (id) do update set name = excluded.name, avatar = excluded.avatar
            """
        );

    /// <summary>Sets a purse to the stake of the match that begins.</summary>
    public void Fill(string resident, int stake)
    {
        int change = stake - call.Inventory.Balance(resident, Currencies.Chips);
        if (change > 0)
            call.Inventory.Grant(resident, new Dictionary<string, int> { [Currencies.Chips] = change }, Reason);
        else
            call.Inventory.Pay(resident, Currencies.Chips, -change, Reason);
    }

    /// <summary>They are still away.</summary>
    public void Keep(IReadOnlyCollection<string> residents) =>
        call.Database.Run($"update resident set until = {call.Now + Life} where account in {residents}");

    public void TakeHome(string resident) => call.Database.Run($"update resident set until = {call.Now} where account = {resident}");

    /// <summary>Those whom an earlier process has left somewhere.</summary>
    public void TakeAllHome() => call.Database.Run($"update resident set until = {call.Now} where until > {call.Now}");

    /// <summary>Counts what a match has cost the residents who played in it.</summary>
    public void Settle(NotedMatch match, IReadOnlyDictionary<string, int> rewards)
    {
        foreach (var player in match.Players.Where(player => match.Stake > 0 && Residents.Find(player) != null))
            call.Database.Run(
                $"update resident set lost = lost + {match.Stake - rewards.GetValueOrDefault(player)} where account = {player}"
            );
    }
}
