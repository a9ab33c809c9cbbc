/*
 * Moves a device to another account by a short-lived code. RequestLinkKey, on the device that
 * holds the account, stores an expiry time in the account's data and then links the code to it as
 * a custom id. Link, on the other device, runs Take: it signs in with the code on a second client,
 * checks the expiry, asks Confirm, links its own identity there and unlinks the code. Take reads
 * and asks before it changes a link, so a failure up to that point moves no identity.
 */
using System.Globalization;
using System.Security.Cryptography;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The code is a secret that opens the account for three minutes. Whoever types it is signed in to that account, adds his own identity
/// to it, and takes the code away.
/// </summary>
public class PlayfabLinkCode(IContext context) : Entity(context), ILinkCode
{
    const string LinkKeyExpirationTime = "LinkKeyExpirationTime",
        Signs = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>How long a code works.</summary>
    public static readonly TimeSpan DefaultAvailabilityTime = TimeSpan.FromSeconds(180);

    BackendClient Client => Context.Get<BackendClient>()!;

    /// <summary>
    /// Take sets it just before it answers AlreadyInUse, so it has a meaning in onFailure for that
    /// error alone.
    /// </summary>
    public string AlreadyLinkedAccountName { get; private set; } = "";

    public async void Link(string linkKey, Action onComplete, Action<LinkCodeError> onFailure)
    {
        if (await Take(linkKey) is not { } error)
        {
            onComplete();
            return;
        }
        Log.Error("#PlayfabLinkCode; OnChainGenerated onChainFailure error " + error);
        onFailure(error);
    }

    public async void RequestLinkKey(int linkKeyLenght, Action<(string Key, DateTime Expiry)> onComplete, Action onFailure)
    {
        // Capitals and digits only: LinkCodeFormat.Read drops other signs and raises typed
        // letters, so another sign here would make codes that can't be typed.
        string key = RandomNumberGenerator.GetString(Signs, linkKeyLenght);
        var expiry = await GetTime() + DefaultAvailabilityTime;
        // The expiry goes first. If the code were linked before it, a quick taker could meet a
        // missing or outdated time, and IsStillValid would refuse him.
        var written = await Client.Send(
            new UpdateUserData(
                new Dictionary<string, string?> { [LinkKeyExpirationTime] = expiry.ToString("O", CultureInfo.InvariantCulture) },
                Public: false
            )
        );
        var linked = written.IsSuccess ? await Client.Send(new LinkCustomId(key, false, (int)DefaultAvailabilityTime.TotalSeconds)) : null;
        if (linked is { IsSuccess: true })
        {
            onComplete((key, expiry));
            return;
        }
        Log.Error($"#PlayfabLinkCode; no code was made: {written.Error ?? linked?.Error}");
        onFailure();
    }

    /// <summary>Whether the player really wants the other account.</summary>
    protected virtual Task<bool> Confirm(IAccountTransfer transfer) => Task.FromResult(true);

    /// <summary>Null when the account belongs to this device now.</summary>
    async Task<LinkCodeError?> Take(string linkKey)
    {
        // The login by code runs on this client, apart from Client, because both accounts are read
        // below.
        var client = Client.Beside();
        var auth = new CustomPlayfabAuth(Context, new PlayFabAuth(Context, BackendAuth.TitleId), linkKey, client);
        if (await ReadAccount(Client) is not { } current)
            return LinkCodeError.NetworkProblems;
        // A wrong code must not make an account of its own.
        if (!await auth.LoginAsync(false))
        {
            Log.Info("#PlayfabLinkCode; CheckIfCanLogin OnFailure");
            return GetReason(auth.Error);
        }
        var data = await client.Send(new GetUserData([LinkKeyExpirationTime], UserDataStore.Writable));
        if (!await IsStillValid(data))
            return GetReason(data.Error);
        if (auth.LoginResult!.PlayerId == UserInfo.MasterId)
        {
            AlreadyLinkedAccountName = UserInfo.Name;
            Log.Info("OnAlreadyLinked: " + AlreadyLinkedAccountName);
            Log.Info("#PlayfabLinkCode; CheckIfCanPerfomLink AlreadyInUse");
            return LinkCodeError.AlreadyInUse;
        }
        if (await ReadAccount(client) is not { } other)
            return LinkCodeError.NetworkProblems;
        if (!await Confirm(new AccountTransfer(current, other, linkKey)))
            return LinkCodeError.CanceledByUser;
        // True asks to relink an identity that may already belong to another account, such as the
        // one being left. A refusal by the player keeps its meaning; other errors count as
        // NetworkProblems.
        if (await AccountManagement.Link.For(client).LinkAsync(true) is { } error)
            return error == LinkingError.CanceledByUser ? LinkCodeError.CanceledByUser : LinkCodeError.NetworkProblems;
        // Only now, since the code is what opened this account: were it taken away earlier and the
        // link then failed, the player couldn't try again with it.
        await new CustomPlayFabLink(Context, linkKey).For(client).UnlinkAsync();
        // By this the game knows, when it starts anew, that somebody else has to sign in.
        BackendAuth.LoginResult = auth.LoginResult;
        return null;
    }

    /// <summary>A code isn't wrong because nobody answers.</summary>
    static LinkCodeError GetReason(BackendError? error) =>
        error is { IsTransport: true } or { Code: BackendErrorCode.Unavailable }
            ? LinkCodeError.NetworkProblems
            : LinkCodeError.IncorrectCode;

    static async Task<IAccountData?> ReadAccount(BackendClient client) =>
        await client.Send(new GetInventory()) is { IsSuccess: true } owned ? new AccountData(owned.Value.Balances) : null;

    /// <summary>
    /// Turns the callback into a task that can be awaited; SetResult throws if the callback comes
    /// twice.
    /// </summary>
    Task<DateTime> GetTime()
    {
        var answer = new TaskCompletionSource<DateTime>();
        GameService.GetServerTime(answer.SetResult);
        return answer.Task;
    }

    /// <summary>
    /// When the data arrived but the time in it is missing, unreadable or past, there is no error
    /// for GetReason to go by, so Take calls the code incorrect. With an expiry of 12:03:00,
    /// 12:03:00 itself still passes and a moment later doesn't.
    /// </summary>
    async Task<bool> IsStillValid(BackendResult<Dictionary<string, string>> data)
    {
        var now = await GetTime();
        string? fault =
            !data.IsSuccess ? "callback"
            : !data.Value.TryGetValue(LinkKeyExpirationTime, out string? time) ? "LinkKeyExpirationTime not found"
            : DateTime.TryParse(time, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var expiry)
            && now.ToUniversalTime() <= expiry.ToUniversalTime()
                ? null
            : "code expired";
        if (fault != null)
            Log.Error("#PlayfabLinkCode; CheckLinkKeyExpirationTime error " + fault);
        return fault == null;
    }
}
