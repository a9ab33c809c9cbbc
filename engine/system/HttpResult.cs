using System.Text;

namespace Mercavia.Engine;

/// <summary>How a request ended: with a status and a body, or with the error that kept it from an answer.</summary>
public sealed record HttpResult(int Status, byte[] Body, string? Error)
{
    /// <summary>No server was reached: nothing of the request has arrived anywhere.</summary>
    public bool IsUnsent { get; init; }

    /// <summary>The server answered, and with success.</summary>
    public bool Ok => Error == null && Status is >= 200 and < 300;

    public string Text => Encoding.UTF8.GetString(Body);
}
