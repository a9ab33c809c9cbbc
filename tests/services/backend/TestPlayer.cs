using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

/// <summary>A client that calls the backend as the game does.</summary>
public sealed class TestPlayer(BackendClient client, string id, string sessionKey)
{
    public BackendClient Client => client;

    public string Id => id;

    public string SessionKey => sessionKey;

    /// <param name="name">Who signs in again under it gets the same account.</param>
    public static async Task<TestPlayer> SignIn(IBackendConnection connection, string name)
    {
        var client = new BackendClient(connection);
        var user = await client.Ask(new GetPlatformUser("the device's secret of " + name));
        var account = await client.Ask(new SignInWithPlatform(user.Code, true));
        var player = new TestPlayer(client, account.PlayerId, await StartSession(client));
        await player.Call("processLogin");
        return player;
    }

    /// <summary>The player on another of his devices, as it were.</summary>
    public async Task<TestPlayer> Renew() => new(client, id, await StartSession(client));

    /// <summary>What a cloud function answers, or null. It mustn't refuse.</summary>
    public async Task<JsonNode?> Call(string function, object? argument = null)
    {
        var response = await Run(Request(function, argument));
        Assert.Null((string?)response["error"]);
        return (string?)response["resultJSON"] is { } json ? JsonNode.Parse(json) : null;
    }

    /// <summary>Why a cloud function refuses, or null when it doesn't.</summary>
    public async Task<string?> Refusal(string function, object? argument = null) =>
        (string?)(await Run(Request(function, argument)))["error"];

    public async Task<int> Balance(string currency) => (await client.Ask(new GetInventory())).Balances.GetValueOrDefault(currency);

    /// <summary>A call as it goes to the backend. Sent twice, it's the same call.</summary>
    public RunFunction Request(string function, object? argument = null)
    {
        const string time = "01/02/2030 03:04:05";
        var payload = argument == null ? (JsonElement?)null : JsonSerializer.SerializeToElement(argument, BackendJson.Arguments);
        var data = new CloudScriptData(sessionKey, "google", time, "seed1234", CheckValues.OfTime(time), payload);
        return new RunFunction(function, JsonSerializer.Serialize(data, BackendJson.Arguments));
    }

    /// <summary>Asks until there is an answer.</summary>
    public async Task<BackendResult<T>> Insist<T>(BackendRequest<T> request)
        where T : notnull
    {
        for (var tries = 0; tries < 50; tries++)
        {
            var result = await client.Send(request, TestContext.Current.CancellationToken);
            if (result.Error is not { IsTransport: true })
                return result;
        }
        throw new TimeoutException("The line is never there.");
    }

    async Task<JsonNode> Run(RunFunction request)
    {
        var reply = await client.Ask(request);
        Assert.Null(reply.Failure);
        return JsonNode.Parse(reply.Result!)!;
    }

    static async Task<string> StartSession(BackendClient client)
    {
        var reply = await client.Ask(new RunFunction("login", """{"sproutVersion":false}"""));
        return (string)JsonNode.Parse((string)JsonNode.Parse(reply.Result!)!["resultJSON"]!)!["sessionKey"]!;
    }
}

public static class BackendClientExtensions
{
    /// <summary>The reply to a request that must succeed.</summary>
    public static async Task<T> Ask<T>(this BackendClient client, BackendRequest<T> request)
        where T : notnull
    {
        var result = await client.Send(request, TestContext.Current.CancellationToken);
        Assert.True(result.IsSuccess, result.Error?.ToString());
        return result.Value;
    }

    public static async Task<BackendErrorCode?> Error<T>(this BackendClient client, BackendRequest<T> request)
        where T : notnull => (await client.Send(request, TestContext.Current.CancellationToken)).Error?.Code;
}
