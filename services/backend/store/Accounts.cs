using System.Security.Cryptography;

namespace Mercavia.Services;

/// <summary>Players and the ways in which they sign in.</summary>
sealed class Accounts(BackendCall call)
{
    /// <summary>Answers kept for a player. Only the last few can still be on their way.</summary>
    const int Answers = 100;

    /// <summary>Letters of an answer that needs much room. Of those only so many are kept.</summary>
    const int LargeAnswer = 4096,
        LargeAnswers = 10;

    /// <summary>Kept for a player: he has fewer devices.</summary>
    const int Tickets = 50;

    static readonly TimeSpan AnswerLife = TimeSpan.FromHours(1);
    static readonly TimeSpan TicketLife = TimeSpan.FromDays(30);

    Database Database => call.Database;

    /// <summary>Signs in the account that holds an identity, making it when it's wanted and missing.</summary>
    public SignedIn SignIn(string kind, string key, bool createAccount)
    {
        var id = Database.First<string>(
            $"select account from identity where kind = {kind} and key = {key} and coalesce(expires, {call.Now}) >= {call.Now}"
        );
        var isNew = id == null;
        if (id == null)
        {
            if (!createAccount)
                throw new BackendException(BackendErrorCode.UnknownAccount, "No account is known by this identity.");
            CountSignUp();
            id = CreateId();
            Database.Run($"insert into account (id, entity, created) values ({id}, {CreateId()}, {call.Now})");
            Database.Run($"delete from identity where kind = {kind} and key = {key}");
            Database.Run($"insert into identity (kind, key, account) values ({kind}, {key}, {id})");
        }
        if (call.Settings.ShutOut.Contains(id))
            throw new BackendException(BackendErrorCode.ShutOut, "Whoever runs this server has shut the player out.");
        var ticket = Secret.Create();
        Database.Run($"insert into ticket (hash, account, expires) values ({Secret.Hash(ticket)}, {id}, {call.Now + TicketLife})");
        if (Random.Shared.Next(16) == 0)
            Database.Run(
                $"""
                delete from ticket where account = {id}
                and expires < (select expires from ticket where account = {id} order by expires desc limit 1 offset {Tickets})
                """
            );
        return new SignedIn(
            id,
            Database.First<string>($"select entity from account where id = {id}")!,
            isNew,
            ticket,
            Database.First<string>($"select key from identity where account = {id} and kind = {SignInWithPlatform.Kind}"),
            Profile(id)!,
            FindMishap(id)
        );
    }

    /// <summary>How often something came into the purse that an identity opens, or left it: 0 where there is none.</summary>
    public int CountPlay(string kind, string key) =>
        Database.First<int>(
            $"""
            select count(*) from balance_change join identity on identity.account = balance_change.account
            where identity.kind = {kind} and identity.key = {key}
            """
        );

    public BackendCall.Caller? FindCaller(string ticket) =>
        Database.First<BackendCall.Caller>(
            $"""
            select account.id, account.session from ticket join account on account.id = ticket.account
            where ticket.hash = {Secret.Hash(ticket)} and ticket.expires >= {call.Now}
            """
        )
            is { } caller
        && !call.Settings.ShutOut.Contains(caller.PlayerId)
            ? caller
            : null;

    public string? FindAnswer(string player, string request) =>
        Database.First<string>($"select body from answer where account = {player} and request = {request}");

    /// <summary>Keeps an answer for a while, in case it gets lost and the player asks again.</summary>
    public void KeepAnswer(string player, string request, string answer)
    {
        Database.Note($"insert into answer (account, request, body, time) values ({player}, {request}, {answer}, {call.Now})");
        if (answer.Length >= LargeAnswer)
            Database.Run(
                $"""
                delete from answer where account = {player} and length(body) >= {LargeAnswer} and time < (
                    select time from answer where account = {player} and length(body) >= {LargeAnswer}
                    order by time desc limit 1 offset {LargeAnswers - 1}
                )
                """
            );
        if (Random.Shared.Next(16) == 0)
            Database.Run(
                $"""
                delete from answer where account = {player}
                and time < (select time from answer where account = {player} order by time desc limit 1 offset {Answers})
                """
            );
    }

    public Profile? Profile(string player) =>
        Database.First<Profile>($"select id, name, avatar from account where id = {player}") is { } found
            ? Describe(found.PlayerId, found.DisplayName, found.AvatarUrl)
            : null;

    /// <summary>What others are shown of a row. Its picture may be from a time when any would do.</summary>
    public Profile Describe(string id, string? name, string? avatar) =>
        new(id, name, Wardrobe.IsFace(call.Settings, avatar) ? avatar : null);

    public void SetLanguage(string player, string language) =>
        Database.Run($"update account set language = {language} where id = {player}");

    /// <summary>Opens a new session of a player, which ends the one on his other device.</summary>
    public string StartSession(string player)
    {
        var key = Secret.Create();
        Database.Run($"update account set session = {Secret.Hash(key)} where id = {player}");
        return key;
    }

    /// <summary>Hands out a code that signs a platform's user in once, within minutes.</summary>
    public string CreateSignInCode(string user)
    {
        ForgetCodes(call, 10);
        var code = Secret.Create();
        Database.Run(
            $"insert into sign_in_code (hash, platform_user, expires) values ({Secret.Hash(code)}, {user}, {call.Now.AddMinutes(5)})"
        );
        return code;
    }

    public string? SpendSignInCode(string code) =>
        Database.First<string>(
            $"delete from sign_in_code where hash = {Secret.Hash(code)} and expires >= {call.Now} returning platform_user"
        );

    [DueWork("forget", Every = 10)]
    static void Forget(BackendCall call, string key)
    {
        call.Database.Run($"delete from answer where time < {call.Now - AnswerLife}");
        call.Database.Run($"delete from sign_up where time < {call.Now.AddDays(-1)}");
        ForgetCodes(call, 1000);
        call.Database.Run($"delete from ticket where expires < {call.Now}");
    }

    /// <summary>Anybody gets as many as he wants. While a million are taken away at once, nobody else gets an answer.</summary>
    static void ForgetCodes(BackendCall call, int most) =>
        call.Database.Run(
            $"""
            delete from sign_in_code where hash in (
                select hash from sign_in_code where expires < {call.Now} order by expires limit {most})
            """
        );

    /// <summary>
    /// Lets nobody fill the store with accounts, nor bring the chips of hundreds of newcomers to one of them. Players of one machine are their own affair.
    /// </summary>
    void CountSignUp()
    {
        if (AddressName.Of(call.Address) is not { } name)
            return;
        var today = call.Calendar.StartOf(Period.Day, call.Today());
        if (
            Database.First<int>(
                $"select count(*) from sign_up where address = {name} and time >= {today} and time < {call.Now.AddHours(1)}"
            ) >= call.Settings.SignUpsPerDay
        )
        {
            call.Limits.Note(nameof(ServerSettings.SignUpsPerDay), name);
            throw new BackendException(BackendErrorCode.TooMany, "Too many new players come from this address. Try again tomorrow.");
        }
        Database.Run($"insert into sign_up (address, time) values ({name}, {call.Now})");
    }

    /// <summary>The last damage of the store, unless the player has been told of it or it's long ago.</summary>
    Mishap? FindMishap(string player)
    {
        var mishap = Database.First<Mishap>(
            $"""
            select time, copied from mishap where time > {call.Now.AddDays(-30)}
            and time > (select seen from account where id = {player}) order by time desc limit 1
            """
        );
        if (mishap != null)
            Database.Run($"update account set seen = {call.Now} where id = {player}");
        return mishap;
    }

    /// <summary>Players type these ids in, so they are upper-case letters and digits.</summary>
    static string CreateId() => Convert.ToHexString(RandomNumberGenerator.GetBytes(8));
}
