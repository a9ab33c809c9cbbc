using System.Security.Cryptography;

namespace Mercavia.Services;

/// <summary>Players and the ways in which they sign in.</summary>
sealed class Accounts(Database database, DateTime now)
{
    static readonly TimeSpan TicketLife = TimeSpan.FromDays(30);

    readonly long _now = new DateTimeOffset(now).ToUnixTimeMilliseconds();

    /// <summary>Signs in the account that holds an identity, making it when it's wanted and missing.</summary>
    public SignedIn SignIn(string kind, string key, bool createAccount)
    {
        var id = database.Text($"select account from identity where kind = {kind} and key = {key}");
        var isNew = id == null;
        if (id == null)
        {
            if (!createAccount)
                throw new BackendException(BackendErrorCode.UnknownAccount, "No account is known by this identity.");
            id = CreateId();
            database.Run($"insert into account (id, entity, created) values ({id}, {CreateId()}, {_now})");
            database.Run($"insert into identity (kind, key, account) values ({kind}, {key}, {id})");
        }
        var ticket = Secret.Create();
        database.Run($"delete from ticket where expires < {_now}");
        database.Run(
            $"insert into ticket (hash, account, expires) values ({Secret.Hash(ticket)}, {id}, {_now + (long)TicketLife.TotalMilliseconds})"
        );
        var platformUser = database.Text($"select key from identity where account = {id} and kind = {SignInWithPlatform.Kind}");
        return new SignedIn(id, database.Text($"select entity from account where id = {id}")!, isNew, ticket, platformUser, Profile(id)!);
    }

    public string? FindByTicket(string ticket) =>
        database.Text($"select account from ticket where hash = {Secret.Hash(ticket)} and expires >= {_now}");

    public Profile? Profile(string player) =>
        database
            .Rows($"select name, avatar from account where id = {player}", row => new Profile(
                player,
                row.IsDBNull(0) ? null : row.GetString(0),
                row.IsDBNull(1) ? null : row.GetString(1)
            ))
            .FirstOrDefault();

    public void SetLanguage(string player, string language) =>
        database.Run($"update account set language = {language} where id = {player}");

    /// <summary>Opens a new session of a player, which ends the one on his other device.</summary>
    public string StartSession(string player)
    {
        var key = Secret.Create();
        database.Run($"update account set session = {Secret.Hash(key)} where id = {player}");
        return key;
    }

    public bool IsCurrentSession(string player, string key) =>
        database.Number($"select count(*) from account where id = {player} and session = {Secret.Hash(key)}") == 1;

    /// <summary>Hands out a code that signs a platform's user in once, within minutes.</summary>
    public string CreateSignInCode(string user)
    {
        var code = Secret.Create();
        database.Run($"delete from sign_in_code where expires < {_now}");
        database.Run($"insert into sign_in_code (hash, user, expires) values ({Secret.Hash(code)}, {user}, {_now + 5 * 60_000})");
        return code;
    }

    public string? SpendSignInCode(string code) =>
        database.Text($"delete from sign_in_code where hash = {Secret.Hash(code)} and expires >= {_now} returning user");

    /// <summary>Players type these ids in, so they are upper-case letters and digits.</summary>
    static string CreateId() => Convert.ToHexString(RandomNumberGenerator.GetBytes(8));
}
