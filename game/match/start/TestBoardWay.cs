/*
 * Seats the player and one bot in a private room on the board he is making, then hands over to
 * StartWay. It is all one routine, in which the room, its board and its seats come in that order
 * before Begin.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Into a match against a bot on a board that the player is making, in a room inside this program.</summary>
sealed class TestBoardWay(IContext context) : Entity(context)
{
    public void Start(UserMapData map)
    {
        // A busy player stays where he is: SetOut drops the iterator, whose body, with
        // OpenPrivateRoom in it, has not begun to run.
        StartupManager.SetOut(Run());

        IEnumerator Run()
        {
            var room = StartupManager.OpenPrivateRoom();
            room.GameModeSettings.IsTrial = true;
            room.GameModeSettings.TakeBoard(World, new CustomMapSerializedData(""), UserGeneratedContentMap.Pack(World, map));
            room.SitDown(RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, UserInfo.MasterId));
            if (room.CreateBot(1) is { } bot)
            {
                room.Dress(bot, CharacterSet.Definitions);
                room.UpdatePlayerProperties(bot.Id!, nameof(RoomPlayerInfo.NickName), Residents.All.GetRandom()!.Name);
            }
            yield return Wait.Until(() => room.RoomPlayersSettings.RoomPlayerInfos.Count == 2);
            yield return new StartWay(Context).Begin(LogicAtomWindowLobby.WndWithoutBet);
        }
    }
}
