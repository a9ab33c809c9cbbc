namespace Mercavia;

/// <summary>What every lobby opens with.</summary>
/// <param name="Window">The lobby.</param>
/// <param name="IsSlave">The player joined somebody else's room.</param>
/// <param name="AwaitsServer">The room is inside this program because no server has answered. One that has, and opened no table, would do so again.</param>
public sealed record LobbyParams(LogicAtomWindowLobby Window, RoomSettings RoomSettings, bool IsSlave, bool AwaitsServer = false)
    : IWindowRequest<LogicAtomWindowLobby>;
