using System.Security.Authentication;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>
/// The game's way to the backend: <c>await client.Send(new GetTitleData(keys))</c>. What can go wrong at run time comes back as a
/// result, never as an exception. After a lost answer, send the same record again: what it asks for happens once.
/// </summary>
public sealed class BackendClient(IBackendConnection connection)
{
    /// <summary>A server's own have 16 letters.</summary>
    const int LongestId = 100;

    readonly Lock _lock = new();
    Task<BackendResult<SignedIn>>? _renewal;

    /// <summary>Proves to the services who is signed in; null when nobody is.</summary>
    internal string? Ticket { get; private set; }

    /// <inheritdoc cref="BackendMessage.Region"/>
    internal string? Region { get; set; }

    public bool IsSignedIn => Ticket != null;

    /// <summary>
    /// Signs the same player in again, and signs out when it finds another one. Called once for all requests that find the ticket lost, on
    /// whatever thread hears of it first.
    /// </summary>
    public Func<Task<BackendResult<SignedIn>>>? Renew
    {
        get;
        set => (field, Renewal) = (value, null);
    }

    /// <summary>
    /// What the server said when it was asked for a player whose ticket it had lost: his account, that there is none, or that he may not play there any
    /// more. Null while it hasn't lost any.
    /// </summary>
    public BackendResult<SignedIn>? Renewal { get; private set; }

    /// <summary>Forgets who is signed in.</summary>
    public void SignOut() => Ticket = null;

    /// <summary>Another client of the same server, with which somebody else can sign in while this one's player stays who he is.</summary>
    public BackendClient Beside() => new(connection) { Region = Region };

    public async Task<BackendResult<TReply>> Send<TReply>(BackendRequest<TReply> request, CancellationToken cancel = default)
        where TReply : notnull
    {
        var result = await Try(request, cancel).ConfigureAwait(false);
        return result.IsSuccess ? result : new(result.Error with { ApiEndpoint = request.GetType().Name });
    }

    async Task<BackendResult<TReply>> Try<TReply>(BackendRequest<TReply> request, CancellationToken cancel)
        where TReply : notnull
    {
        var body = JsonSerializer.Serialize(request, request.GetType(), BackendJson.Options);
        if (body.Length > BackendService.MaxRequestLength)
            return new(new BackendError(BackendErrorCode.InvalidRequest, "The request is too long."));
        try
        {
            cancel.ThrowIfCancellationRequested();
            var ticket = Ticket;
            var reply = await Exchange(request, body, cancel).ConfigureAwait(false);
            if (reply.Error?.Code == BackendErrorCode.NotSignedIn && ticket != null && await IsRenewed(ticket).ConfigureAwait(false))
                reply = await Exchange(request, body, cancel).ConfigureAwait(false);
            if (reply.Error?.Code == BackendErrorCode.NotSignedIn && Renewal != null && !(Renewal.IsSuccess && IsSignedIn))
                return new(
                    Renewal.Error is { Code: BackendErrorCode.ShutOut } shutOut
                        ? shutOut
                        : new BackendError(BackendErrorCode.SignedOut, "The server doesn't know the player any more.")
                );
            if (reply.Error != null)
                return new(reply.Error);
            if (reply.Value is not JsonElement json || json.Deserialize<TReply>(BackendJson.Options) is not { } value)
                return new(new BackendError(BackendErrorCode.NotUnderstood, "The reply is empty."));
            if (value is SignedIn signedIn)
            {
                // It goes into names of files and settings, and into each line of the log.
                if (signedIn.PlayerId.Length > LongestId)
                    return new(new BackendError(BackendErrorCode.NotUnderstood, "The player's id is none."));
                Ticket = signedIn.Ticket;
            }
            return new(value);
        }
        catch (OperationCanceledException) when (cancel.IsCancellationRequested)
        {
            return new(new BackendError(BackendErrorCode.Cancelled, "The request was cancelled."));
        }
        catch (JsonException e)
        {
            return new(new BackendError(BackendErrorCode.NotUnderstood, e.Message));
        }
        catch (TimeoutException e)
        {
            return new(new BackendError(BackendErrorCode.TimedOut, e.Message));
        }
        catch (OutgrownException e)
        {
            return new(new BackendError(BackendErrorCode.Outgrown, e.Message));
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException)
        {
            bool isUntrusted = e is HttpRequestException { InnerException: AuthenticationException };
            return new(new BackendError(BackendErrorCode.Unreachable, e.Message) { IsUntrusted = isUntrusted });
        }
    }

    async Task<BackendReply> Exchange(BackendRequest request, string body, CancellationToken cancel)
    {
        var message = new BackendMessage(request.GetType().Name, body, Ticket, request.IsSecret ? null : request.Id, Region: Region);
        return BackendJson.Read<BackendReply>(await connection.Exchange(message, cancel).ConfigureAwait(false));
    }

    async Task<bool> IsRenewed(string lost)
    {
        Task<BackendResult<SignedIn>>? renewal = null;
        lock (_lock)
            if (Ticket == lost && Renew != null)
                renewal = _renewal is { IsCompleted: false } ? _renewal : _renewal = Renew();
        if (renewal == null)
            return Ticket != null && Ticket != lost;
        var account = await renewal.ConfigureAwait(false);
        if (account.IsSuccess || account.Error.Code is BackendErrorCode.UnknownAccount or BackendErrorCode.ShutOut)
            Renewal = account;
        return account.IsSuccess && IsSignedIn;
    }
}
