using Mercavia.Engine;

namespace Mercavia;

/// <summary>Presents the players to one another before their match. Back does nothing here.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndVersus)]
public sealed class UIVersusController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <param name="args">The <see cref="IRoomSettings"/>. Who opens the screen closes it.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var room = (IRoomSettings)args[0]!;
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
                new AvatarOrPortraitConfig(
                    seat.GameServiceId ?? "",
                    AvatarExtensions.OwnPicture(seat.AvatarUrl),
                    seat.IconId ?? "",
                    color,
                    avatar.Object
                )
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
