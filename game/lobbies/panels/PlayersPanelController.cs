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
    /// <summary>For how many the player's next table is, while he has none.</summary>
    public int Seats
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refresh();
        }
    }

    protected override string ViewPrefabName => PlayersPanelView.Name;

    protected override void AfterShow()
    {
        lobby.PlayersChanged += OnPlayersChanged;
        Refresh();
    }

    public void Refresh() => OnPlayersChanged(room.RoomPlayersSettings.RoomPlayerInfos);

    protected override void AfterHide() => lobby.PlayersChanged -= OnPlayersChanged;

    void OnPlayersChanged(IReadOnlyList<RoomPlayerInfo> seats)
    {
        // For a moment somebody who comes back may have two seats.
        var others = seats
            .Where(seat => seat.IsIntroduced && seat.GameServiceId != UserInfo.MasterId)
            .DistinctBy(seat => seat.GameServiceId)
            .ToArray();
        int places = (RoomManagement.CurrentRoom?.MaxPlayers ?? Seats) - 1;
        foreach (var (i, panel) in View.Panels.Index())
        {
            panel.Object.Active = i < Math.Max(places, others.Length);
            if (i >= others.Length)
            {
                panel.ShowFree(isSearching: RoomManagement.CurrentRoom != null);
                continue;
            }
            panel.Show(this, others[i], room.GetColor(others[i].SlotIndex));
        }
    }
}
