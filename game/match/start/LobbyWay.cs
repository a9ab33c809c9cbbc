using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>From the menus to a lobby where a match is prepared.</summary>
sealed class LobbyWay(IContext context) : Entity(context)
{
    /// <summary>
    /// Seconds after which a private table stands inside this program, where no friends can come: sooner when nobody has answered since the start.
    /// </summary>
    const double PatienceForPrivateTable = 8,
        PatienceAlone = 3;

    /// <summary>
    /// Opens the lobby of a private match without a bet, on the board that the player chose. He has the first seat. Where nobody answers he
    /// plays with bots and guests.
    /// </summary>
    /// <param name="condition">An event whose rules the match gets.</param>
    /// <param name="former">What he has already chosen at another table; null for nothing.</param>
    public void OpenWithoutBet(string condition, GameModeSettings? former = null)
    {
        StartupManager.Travel(Run());

        IEnumerator Run()
        {
            double due = World.Clock.RealTime + (GameService.IsLoggedIn ? PatienceForPrivateTable : PatienceAlone);
            using var connecting = new ConnectToMultiplayerBackendCommand(Context, StartupManager.SelectedRegion, forceDisconnect: false);
            connecting.Execute();
            yield return Wait.Until(() => connecting.IsCompleted || World.Clock.RealTime > due);
            var room = connecting.IsCompleted ? StartupManager.OpenSharedRoom() : StartupManager.OpenPrivateRoom();
            bool awaitsServer = !connecting.IsCompleted;
            Choose(room);
            if (connecting.IsCompleted)
            {
                using var creating = new CreateRoomCommand(Context, room.GameModeSettings, MatchmakingConst.MaxPlayersInGameRoom);
                creating.Execute();
                yield return Wait.Until(() => creating.IsCompleted || World.Clock.RealTime > due);
                if (!creating.IsCompleted)
                {
                    awaitsServer = !creating.IsRefused;
                    // An answer that comes later mustn't take him there.
                    creating.Dispose();
                    RealtimeMultiplayerBackend.Disconnect();
                    Choose(room = StartupManager.OpenPrivateRoom());
                }
            }
            if (StartupManager.IsPrivate)
                room.SitDown(RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, UserInfo.MasterId));
            Show(LogicAtomWindowLobby.WndWithoutBet, isSlave: false, awaitsServer);
        }

        void Choose(RoomSettings room)
        {
            Prepare(room.GameModeSettings, condition);
            if (former != null)
                room.GameModeSettings.Read(former.ToTable());
        }
    }

    /// <summary>What a private table plays until its host changes it: the board that he chose last.</summary>
    /// <inheritdoc cref="OpenWithoutBet"/>
    public void Prepare(GameModeSettings mode, string condition = "")
    {
        StartupManager.Modify(mode, condition);
        // One that a player made comes when it's read, if it's still there.
        mode.TakeBoard(World, MapSet.GetDefinitionOrDefault(Context.Get<ISelectedItemsProvider>("SelectedMapProvider")?.Selection[0]));
    }

    /// <summary>Opens a lobby for bets: one for a player alone, who has no room yet, or for two friends, who have one of their own.</summary>
    public void OpenWithBet(LogicAtomWindowLobby lobby) => Open(lobby, "", mode =>
        {
            mode.ModeWithBet = true;
            mode.ModeWithFriend = lobby == LogicAtomWindowLobby.WndWithBetAndFriend;
        });

    /// <summary>Opens the lobby where a player finds three others for a match of the tournament.</summary>
    /// <param name="tournamentId">It may have rules of its own.</param>
    public void OpenTournament(string tournamentId) =>
        Open(LogicAtomWindowLobby.WndTournamentMatch, tournamentId, static mode => mode.Tournament = true);

    /// <summary>Opens the lobby where a player finds a rival in the league that he chooses there.</summary>
    public void OpenLeague() => Open(LogicAtomWindowLobby.WndLeaguesLobby, "", static mode => mode.League = true);

    /// <summary>Shows the lobby of the present room. Who closes it leaves the table.</summary>
    /// <param name="awaitsServer">As in <see cref="LobbyParams"/>.</param>
    public void Show(LogicAtomWindowLobby lobby, bool isSlave, bool awaitsServer = false)
    {
        // Whoever comes straight back to a table has passed no menu.
        if (!LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTopPanel))
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTopPanel);
        LobbyUIManager
            .Show(new LobbyParams(lobby, StartupManager.CurrentRoomSettings!, isSlave, awaitsServer))
            ?.OnBeforeClosed(result =>
            {
                if (result == WindowResult.Back)
                    StartupManager.LeaveGame(GameState.MainMenu);
            });
    }

    /// <param name="condition">An event whose rules the match gets; empty for any other match.</param>
    /// <param name="choose">Says what is played.</param>
    void Open(LogicAtomWindowLobby lobby, string condition, Action<GameModeSettings> choose)
    {
        StartupManager.Travel(Run());

        IEnumerator Run()
        {
            using var connecting = StartupManager.Connect(StartupManager.SelectedRegion);
            yield return Wait.Until(() => connecting.IsCompleted);
            var mode = StartupManager.OpenSharedRoom().GameModeSettings;
            StartupManager.Modify(mode, condition);
            choose(mode);
            if (mode.ModeWithFriend)
            {
                using var creating = new CreateRoomCommand(Context, mode, MatchmakingConst.MaxPlayersInWaitingRoomWithFriend);
                creating.Execute();
                yield return Wait.Until(() => creating.IsCompleted);
            }
            Show(lobby, isSlave: false);
        }
    }
}
