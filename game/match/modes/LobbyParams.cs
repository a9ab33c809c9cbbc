namespace Mercavia;

/// <summary>What every lobby opens with.</summary>
/// <param name="Window">The lobby.</param>
/// <param name="IsSlave">The player joined somebody else's room.</param>
public sealed record LobbyParams(LogicAtomWindowLobby Window, RoomSettings RoomSettings, bool IsSlave)
    : IWindowRequest<LogicAtomWindowLobby>;
