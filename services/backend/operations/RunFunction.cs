using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>Runs a cloud function of the backend by its name.</summary>
/// <param name="Argument">A <see cref="CloudScriptData"/> as JSON.</param>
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
        var envelope = BackendJson.Read<CloudScriptData>(Argument);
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
                    new CloudScriptResponse(
                        SecretHash: envelope.RandomHashSeed is { } seed
                            ? CheckValues.OfReply(seed, envelope.SessionKey ?? "").ToString()
                            : null,
                        PayloadJson: result switch
                        {
                            null => null,
                            IWritten written => written.Json,
                            _ => BackendJson.Write(result),
                        }
                    )
                )
            );
        }
        catch (Exception e) when (e is not (StoreException or ElsewhereException or UnjudgedException))
        {
            call.Database.Undo();
            if (e is FunctionException or BackendException)
                return new(BackendJson.Write(new CloudScriptResponse(Error: e.Message)));
            if (e is JsonException)
                return new(null, new("InvalidArgument", e.Message));
            call.TellFailure($"Cloud function {Name}", e);
            return new(null, new("Crashed", $"The cloud function \"{Name}\" failed."));
        }
    }
}

/// <summary>What goes with every call of a cloud function.</summary>
/// <param name="TimeHash">Proves the time; see <see cref="CheckValues"/>.</param>
/// <param name="RandomHashSeed">Asks for a proof that the answer is the backend's own.</param>
/// <param name="RequestData">The function's argument.</param>
[JsonCamelCase]
public sealed record CloudScriptData(
    string? SessionKey = null,
    string? Platform = null,
    string? ServerTime = null,
    string? RandomHashSeed = null,
    int? TimeHash = null,
    JsonElement? RequestData = null
)
{
    public bool SproutVersion => false;
}

/// <summary>What a cloud function returns.</summary>
/// <param name="Error">The function ran and refused.</param>
/// <param name="PayloadJson">Its reply as JSON; null when it gives none.</param>
[JsonCamelCase]
public sealed record CloudScriptResponse(
    string? Error = null,
    string? SecretHash = null,
    [property: JsonPropertyName("resultJSON")] string? PayloadJson = null
);

/// <summary>How a cloud function ended.</summary>
/// <param name="Result">A <see cref="CloudScriptResponse"/> as JSON.</param>
/// <param name="Failure">Why it couldn't run, or null.</param>
public sealed record FunctionReply(string? Result, FunctionFailure? Failure = null);

/// <summary>Why a cloud function couldn't run.</summary>
public sealed record FunctionFailure(string Error, string Message);
