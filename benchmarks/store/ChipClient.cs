/*
 * Talks to a backend service in the same process and blocks until each answer is there. The
 * constructor signs in and fetches a session key, which Call then puts into the envelope of its
 * requests; both go through Ask, which turns a failed result into an exception.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A client that waits for each answer.</summary>
sealed class ChipClient
{
    readonly BackendClient _client;
    readonly string _session;

    public ChipClient(BackendService service, int number)
    {
        _client = new BackendClient(new InProcessConnection(service));
        Ask(new SignInWithCustomId(SecretOf(number), true));
        // Must follow the sign-in. During this call _session is still null, so the login itself
        // goes out without a key.
        _session = Call<JsonObject>("login")!["sessionKey"]!.GetValue<string>();
    }

    /// <summary>Whoever knows it has the account.</summary>
    public static string SecretOf(int number) => $"the secret of client {number}";

    /// <summary>
    /// Throws when the reply has no result or its response carries an error; a response without
    /// resultJSON gives default.
    /// </summary>
    public T? Call<T>(string function, object? argument = null)
    {
        var envelope = JsonSerializer.Serialize(new { sessionKey = _session, requestData = argument });
        var reply = Ask(new RunFunction(function, envelope));
        var response = JsonNode.Parse(reply.Result ?? throw new InvalidOperationException(reply.Failure?.Message))!;
        if ((string?)response["error"] is { } error)
            throw new InvalidOperationException(error);
        return (string?)response["resultJSON"] is { } json ? JsonSerializer.Deserialize<T>(json) : default;
    }

    public TReply Ask<TReply>(BackendRequest<TReply> request)
        where TReply : notnull
    {
        var result = _client.Send(request).GetAwaiter().GetResult();
        return result.IsSuccess ? result.Value : throw new InvalidOperationException(result.Error.ToString());
    }
}
