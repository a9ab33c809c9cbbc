using System.Net;

namespace Mercavia.Services;

/// <summary>One request on its way from a client to the backend.</summary>
/// <param name="Operation">Name of the request's record.</param>
/// <param name="Body">The request as JSON.</param>
/// <param name="Ticket">What the sign-in handed out, or null before it.</param>
/// <param name="RequestId">
/// Tells a repeated request from a new one: asked again under the same id, the backend answers what it answered before, and does
/// nothing twice.
/// </param>
/// <param name="Address">Where it comes from, as far as that matters.</param>
/// <param name="Region">Where the player was last connected to the rooms: that region's server has seen his match.</param>
public sealed record BackendMessage(
    string Operation,
    string Body,
    string? Ticket = null,
    string? RequestId = null,
    IPAddress? Address = null,
    string? Region = null
);

/// <summary>The answer to it.</summary>
/// <param name="Value">The request's reply; a <see cref="System.Text.Json.JsonElement"/> where it is read.</param>
/// <param name="Error">Why there is none.</param>
sealed record BackendReply(object? Value = null, BackendError? Error = null);
