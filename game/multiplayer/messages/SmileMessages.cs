namespace Mercavia;

/// <summary>An emoji that a player shows beside his panel.</summary>
[WireRecord]
public sealed record SmileMessage(Smile Smile, string SenderId);

/// <summary>An emoji that a player throws at another.</summary>
/// <param name="Smile">Its item.</param>
[WireRecord]
public sealed record ThrowSmileMessage(string Smile, string SenderId, string TargetId);
