using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

// Trying out boards that players make.
public sealed partial class StartupManager
{
    /// <summary>Plays on a board under construction against a bot, in a room inside this program.</summary>
    public void StartTestGame(UserMapData map)
    {
        if (IsBusy)
            return;
        Travel(Run());

        IEnumerator Run()
        {
            var room = OpenPrivateRoom();
            var (mode, usual) = (room.GameModeSettings, map.RulesConfig.DefaultGameModeSettings);
            mode.MapSettings.UpdateMapSettings(
                ModificationConstants.CustomTableName,
                ModificationConstants.CustomDeckName,
                ModificationConstants.CustomRulesName,
                ModificationConstants.DefaultGameViewName
            );
            mode.MadeBoard = UserGeneratedContentMap.Pack(World, map);
            (mode.TimeMode, mode.GadgetsMode) = (usual.TimeMode, usual.GadgetsMode);
            room.RoomPlayersSettings.SetPlayerProperties(0, RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, UserInfo.MasterId));
            room.CreateBot(1);
            yield return Wait.Until(() => room.RoomPlayersSettings.RoomPlayerInfos.Count == 2);
            _road = null;
            Start(LogicAtomWindowLobby.WndWithoutBet);
        }
    }
}
