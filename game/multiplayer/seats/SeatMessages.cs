namespace Mercavia;

/// <summary>Two seats change places.</summary>
[WireRecord]
public sealed record SwapData(int From, int To);

/// <summary>Changed properties, as texts by name, of players by id.</summary>
[WireRecord("data")]
public sealed record UpdatePlayerData(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string?>> Data);
