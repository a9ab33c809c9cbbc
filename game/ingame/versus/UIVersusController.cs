using Mercavia.Engine;

namespace Mercavia;

/// <summary>Who opens the screen closes it.</summary>
public sealed record Versus(IRoomSettings Room) : IWindowRequest<LogicAtomWindowLobby>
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
        {
            var color = room.GetColor(seat.SlotIndex);
            var character = CharactersViewProvider.CreateUiCharacterView(seat.IconId, color, UISource.Previews);
            var dice = ResourceManager.Load<Sprite>(DiceSet.GetDefinitionOrDefault(seat.DiceId).PreviewPath)!;
            var avatar = view.ShowSeat(seat.SlotIndex, seat, color, dice, character);
            this.ShowAvatar(
                AvatarBehaviours.AvatarOrPortrait,
                new AvatarOrPortraitConfig(seat.GameServiceId ?? "", seat.AvatarUrl, seat.IconId ?? "", color, avatar.Object)
            );
        }
        view.UpdateGameMode(room.GameModeSettings);
        view.UpdateByPlayerIndexes([.. seats.Select(seat => seat.SlotIndex)]);
        if (room.GameModeSettings.MapSettings.Definition is { } map)
            view.UpdateMapNameRxLocale(Localization.GetRxLocale(map.NameLocaleKey, map.NameLocaleArgs));
        if (seats.Count < 2)
            Close();
    }

    public override void Escape() { }
}
