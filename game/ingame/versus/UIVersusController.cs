/*
 * Opens the versus screen for a room and fills it from the room's settings. A Versus request
 * carries the room and, if wanted, a time; Open makes the view, shows each player in his seat,
 * applies the rules and the map's name, and closes at once when fewer than two players are there.
 */
namespace Mercavia;

/// <param name="Seconds">After which it closes by itself; with 0 whoever opens it closes it.</param>
public sealed record Versus(IRoomSettings Room, float Seconds = 0) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndVersus;
}

/// <summary>Presents the players to one another before their match. Back does nothing here.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndVersus)]
public sealed class UIVersusController(IContext context) : RequestWindow<Versus>(context)
{
    protected override void Open(IUIBinder binder, Versus request)
    {
        var room = request.Room;
        var seats = room.RoomPlayersSettings.RoomPlayerInfos;
        var view = CreateView<UIVersus>(binder, WindowNames.UIVersus, GUILayer.TopWindows);
        foreach (var seat in seats)
            view.ShowSeat(this, seat, room.GetColor(seat.SlotIndex));
        view.UpdateGameMode(room.GameModeSettings);
        // Must follow UpdateGameMode, which can switch on marks between seats; in the other order,
        // marks beside empty slots would come back.
        view.UpdateByPlayerIndexes([.. seats.Select(seat => seat.SlotIndex)]);
        if (room.GameModeSettings.MapSettings.Definition is { } map)
            view.UpdateMapNameRxLocale(Localization.GetRxLocale(map.NameLocaleKey, map.NameLocaleArgs));
        if (seats.Count < 2)
            Close();
        else if (request.Seconds > 0)
            CoroutineManager.WaitForSeconds(request.Seconds, WhileOpen(() => Close(WindowResult.Back)));
    }

    public override void Escape() { }
}
