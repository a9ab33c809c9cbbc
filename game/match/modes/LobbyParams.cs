namespace Mercavia;

/// <summary>What every lobby opens with.</summary>
/// <param name="IsSlave">The player joined somebody else's room.</param>
public sealed record LobbyParams(RoomSettings RoomSettings, bool IsSlave);
