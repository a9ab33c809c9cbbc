using System.Text.Json;
using System.Text.Json.Nodes;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A player with an account of his own.</summary>
sealed class OnlinePlayer
{
    readonly BackendClient _backend;
    readonly string _sessionKey;

    public OnlinePlayer(OnlineServer server, HttpConnection connection)
    {
        _backend = new BackendClient(connection);
        var signedIn = _backend.Send(new SignInWithCustomId(Guid.NewGuid().ToString(), true)).GetAwaiter().GetResult();
        Id = signedIn.Value?.PlayerId ?? throw new InvalidOperationException(signedIn.Error?.ToString());
        Rooms = new NetworkRooms(_ => Task.FromResult(server.Address), _backend);
        _sessionKey = "";
        _sessionKey = (string)Call("login")!["sessionKey"]!;
        Call("processLogin");
    }

    public string Id { get; }

    public NetworkRooms Rooms { get; }

    public int Chips => _backend.Send(new GetInventory()).GetAwaiter().GetResult().Value!.Balances["ch"];

    /// <summary>Runs a cloud function. Null when it returns nothing, or refuses.</summary>
    public JsonNode? Call(string function, object? argument = null) =>
        TryCall(function, argument, out string? error) ?? Report(function, error);

    public JsonNode? TryCall(string function, object? argument, out string? error)
    {
        string envelope = JsonSerializer.Serialize(new { sessionKey = _sessionKey, requestData = argument });
        var reply = _backend.Send(new RunFunction(function, envelope)).GetAwaiter().GetResult();
        var response = reply.Value?.Result is { } result ? JsonNode.Parse(result) : null;
        error = reply.Error?.ToString() ?? reply.Value?.Failure?.Message ?? (string?)response?["error"];
        return response?["resultJSON"] is { } json ? JsonNode.Parse((string)json!) : null;
    }

    static JsonNode? Report(string function, string? error)
    {
        if (error != null)
            Console.WriteLine($"{function}: {error}");
        return null;
    }
}
