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
            room.GameModeSettings.TakeBoard(World, new CustomMapSerializedData(""), UserGeneratedContentMap.Pack(World, map));
            room.RoomPlayersSettings.SetPlayerProperties(0, RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, UserInfo.MasterId));
            if (room.CreateBot(1) is { } bot)
                room.Dress(bot, CharacterSet.Definitions);
            yield return Wait.Until(() => room.RoomPlayersSettings.RoomPlayerInfos.Count == 2);
            _road = null;
            Start(LogicAtomWindowLobby.WndWithoutBet);
        }
    }
}
