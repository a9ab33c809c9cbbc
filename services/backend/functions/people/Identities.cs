namespace Mercavia.Services;

/// <summary>The ways into a player's account. He can have several, some of them only for a while.</summary>
static class Identities
{
    /// <summary>Nobody has more devices than that.</summary>
    const int Most = 50;

    /// <summary>Adds a way into the caller's account.</summary>
    /// <param name="force">Takes it away from another account.</param>
    /// <param name="life">How long it leads there; a newer one of that kind ends it sooner. Null is for ever.</param>
    public static void Link(BackendCall call, string kind, string key, bool force, TimeSpan? life = null)
    {
        var owner = call.Database.First<string>(
            $"select account from identity where kind = {kind} and key = {key} and coalesce(expires, {call.Now}) >= {call.Now}"
        );
        if (!force && owner != null && owner != call.PlayerId)
            throw new BackendException(BackendErrorCode.LinkedIdentifierAlreadyClaimed, "This leads to another account.");
        if (life != null)
            call.Database.Run($"delete from identity where account = {call.PlayerId} and kind = {kind} and expires is not null");
        call.Database.Run(
            $"""
            insert into identity (kind, key, account, expires) values ({kind}, {key}, {call.PlayerId}, {call.Now + life})
            on conflict (kind, key) do update set account = excluded.account, expires = excluded.expires
            """
        );
        if (call.Database.First<int>($"select count(*) from identity where account = {call.PlayerId}") > Most)
            throw new BackendException(BackendErrorCode.TooMany, "Too many ways lead to this account.");
    }

    public static void Unlink(BackendCall call, string kind, string key) =>
        call.Database.Run($"delete from identity where account = {call.PlayerId} and kind = {kind} and key = {key}");

    [DueWork("forgetPeople", Every = 60)]
    static void Forget(BackendCall call, string key)
    {
        call.Database.Run($"delete from identity where expires < {call.Now}");
        call.Database.Run($"delete from invitation where expires < {call.Now}");
        call.Database.Run($"delete from letter where expires < {call.Now}");
    }
}
