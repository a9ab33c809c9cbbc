using System.Text.Json;
using System.Text.Json.Nodes;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A player with an account of his own.</summary>
sealed class OnlinePlayer
{
    const int MostAttempts = 120;

    string _sessionKey = "";

    OnlinePlayer(Uri server, BackendClient backend, string id)
    {
        (Backend, Id) = (backend, id);
        Rooms = new NetworkRooms(_ => Task.FromResult(server), backend);
    }

    /// <summary>Makes new accounts.</summary>
    public static OnlinePlayer[] SignIn(int count, OnlineServer server, IBackendConnection connection) =>
        SignIn(count, server.Address, connection);

    /// <param name="server">Where their rooms are.</param>
    public static OnlinePlayer[] SignIn(int count, Uri server, IBackendConnection connection)
    {
        var players = new OnlinePlayer[count];
        async ValueTask Add(int i, CancellationToken cancel)
        {
            var backend = new BackendClient(connection);
            var signedIn = await backend.Send(new SignInWithCustomId(Guid.NewGuid().ToString(), true), cancel);
            players[i] = new(server, backend, signedIn.Value?.PlayerId ?? throw new InvalidOperationException(signedIn.Error?.ToString()));
        }
        Parallel.ForAsync(0, count, Add).GetAwaiter().GetResult();
        return players;
    }

    /// <summary>Begins a session, and gets a new player's chips.</summary>
    public void Begin()
    {
        _sessionKey = (string)Call("login")!["sessionKey"]!;
        Call("processLogin");
    }

    public string Id { get; }

    /// <summary>It asks once, and tells how that went.</summary>
    public BackendClient Backend { get; }

    public NetworkRooms Rooms { get; }

    public int Chips => Ask(new GetInventory()).Value!.Balances["ch"];

    /// <summary>The number of the day, by the server's calendar.</summary>
    public int Today => Ask(new GetCalendar()).Value!.Day.Number;

    /// <summary>Runs a cloud function. Null when it returns nothing, or refuses.</summary>
    /// <param name="argument">The record that the function takes.</param>
    public JsonNode? Call(string function, object? argument = null) =>
        TryCall(function, argument, out string? error) ?? Report(function, error);

    public JsonNode? TryCall(string function, object? argument, out string? error)
    {
        var reply = Ask(Wrap(function, argument));
        var response = reply.Value?.Result is { } result ? JsonNode.Parse(result) : null;
        error = reply.Error?.ToString() ?? reply.Value?.Failure?.Message ?? (string?)response?["error"];
        return response?["resultJSON"] is { } json ? JsonNode.Parse((string)json!) : null;
    }

    /// <summary>The request that runs a function.</summary>
    public RunFunction Wrap(string function, object? argument = null)
    {
        var data = argument == null ? (JsonElement?)null : JsonSerializer.SerializeToElement(argument, BackendJson.Arguments);
        return new(function, JsonSerializer.Serialize(new CloudScriptData(_sessionKey, RequestData: data), BackendJson.Arguments));
    }

    /// <summary>As the game does, he asks again while the server or its store is away.</summary>
    BackendResult<T> Ask<T>(BackendRequest<T> request)
        where T : notnull
    {
        for (int attempt = 1; ; attempt++)
        {
            var reply = Backend.Send(request).GetAwaiter().GetResult();
            if (
                attempt == MostAttempts
                || reply.Error?.Code is not (BackendErrorCode.Unreachable or BackendErrorCode.TimedOut or BackendErrorCode.Unavailable)
            )
                return reply;
            Thread.Sleep(500);
        }
    }

    static JsonNode? Report(string function, string? error)
    {
        if (error != null)
            Console.WriteLine($"{function}: {error}");
        return null;
    }
}
