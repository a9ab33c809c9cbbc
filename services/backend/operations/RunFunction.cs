using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>Runs a cloud function of the backend by its name.</summary>
/// <param name="Argument">The call's envelope, a JSON object.</param>
public sealed record RunFunction(string Name, string Argument) : BackendRequest<FunctionReply>
{
    /// <summary>The revision that the client was made for: "Live", "Latest" or "Specific". This backend runs the only one it has.</summary>
    public string? RevisionSelection { get; init; }

    public int? SpecificRevision { get; init; }

    internal override bool IsSecret => CloudFunctions.Find(Name)?.IsSecret ?? false;

    internal override FunctionReply Answer(BackendCall call)
    {
        _ = call.PlayerId;
        if (CloudFunctions.Find(Name) is not { } function)
            return new(null, new("UnknownFunction", $"There is no cloud function \"{Name}\"."));
        var envelope = BackendJson.Read<Envelope>(Argument);
        call.SessionKey = envelope.SessionKey ?? "";
        try
        {
            if (function.NeedsSession && !call.IsSession(call.SessionKey))
                throw new FunctionException("Invalid session key");
            if (envelope.ServerTime != null && envelope.TimeHash != CheckValues.OfTime(envelope.ServerTime))
                throw new FunctionException("Invalid server time");
            var result = function.Run(call, envelope.RequestData);
            return new(
                BackendJson.Write(
                    new Response(
                        SecretHash: envelope.RandomHashSeed is { } seed
                            ? CheckValues.OfReply(seed, envelope.SessionKey ?? "").ToString()
                            : null,
                        ResultJson: result == null ? null : BackendJson.Write(result)
                    )
                )
            );
        }
        catch (Exception e) when (e is not StoreException)
        {
            call.Database.Undo();
            if (e is FunctionException or BackendException)
                return new(BackendJson.Write(new Response(Error: e.Message)));
            if (e is JsonException)
                return new(null, new("InvalidArgument", e.Message));
            call.Log($"Cloud function {Name} failed: {e}");
            return new(null, new("Crashed", $"The cloud function \"{Name}\" failed."));
        }
    }

    sealed record Envelope(
        [property: JsonPropertyName("sessionKey")] string? SessionKey = null,
        [property: JsonPropertyName("serverTime")] string? ServerTime = null,
        [property: JsonPropertyName("timeHash")] int? TimeHash = null,
        [property: JsonPropertyName("randomHashSeed")] string? RandomHashSeed = null,
        [property: JsonPropertyName("requestData")] JsonElement? RequestData = null
    );

    sealed record Response(
        [property: JsonPropertyName("error")] string? Error = null,
        [property: JsonPropertyName("secretHash")] string? SecretHash = null,
        [property: JsonPropertyName("resultJSON")] string? ResultJson = null
    );
}

/// <summary>How a cloud function ended.</summary>
/// <param name="Result">What it returned, as JSON text: an object of "error", "secretHash" and "resultJSON".</param>
/// <param name="Failure">Why it couldn't run, or null.</param>
public sealed record FunctionReply(string? Result, FunctionFailure? Failure = null);

/// <summary>Why a cloud function couldn't run.</summary>
public sealed record FunctionFailure(string Error, string Message);
