using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows who else sits at the player's table, and how many more can come.</summary>
public sealed class PlayersPanelController(
    IInRoomPlayersLobbyEvent lobby,
    RoomSettings room,
    IUIBinder binder,
    SceneObject placeholder,
    IContext context
) : ScreenElement<PlayersPanelView>(binder, placeholder, context)
{
    protected override string ViewPrefabName => PlayersPanelView.Name;

    protected override void AfterShow()
    {
        lobby.PlayersChanged += OnPlayersChanged;
        OnPlayersChanged(room.RoomPlayersSettings.RoomPlayerInfos);
    }

    protected override void AfterHide() => lobby.PlayersChanged -= OnPlayersChanged;

    void OnPlayersChanged(IReadOnlyList<RoomPlayerInfo> seats)
    {
        // For a moment somebody who comes back may have two seats.
        var others = seats.DistinctBy(seat => seat.GameServiceId).Where(seat => seat.GameServiceId != UserInfo.MasterId).ToArray();
        int places = (RoomManagement.CurrentRoom?.MaxPlayers ?? View.Panels.Count + 1) - 1;
        foreach (var (i, panel) in View.Panels.Index())
        {
            panel.Object.Active = i < Math.Max(places, others.Length);
            if (i >= others.Length)
            {
                panel.Reset();
                continue;
            }
            var (seat, color) = (others[i], room.GetColor(others[i].SlotIndex));
            panel.Show(seat, color, () => CharactersViewProvider.CreateUiCharacterView(seat.IconId, color, UISource.None));
        }
    }
}
