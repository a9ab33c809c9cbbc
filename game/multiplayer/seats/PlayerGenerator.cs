using System.Globalization;

namespace Mercavia;

/// <summary>Makes the seats of a room that have no client of their own: bots, and guests on somebody's machine.</summary>
public sealed class PlayerGenerator(RoomPlayersSettings seats)
{
    /// <summary>No collection has it: so whoever looks for it finds the first one, which everybody has.</summary>
    public const string UsualPawn = "0";

    static readonly DefaultPlayerItemProvider Defaults = new();

    /// <summary>Members of rooms have the numbers below.</summary>
    const int FirstId = 1000;

    int _lastId = FirstId;

    /// <summary>Whether it can be the id of such a seat.</summary>
    public static bool Gives(string? id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out int number) && number > FirstId && RoomMembers.GetId(number) == id;

    /// <param name="ownerId">Whose client plays the seat.</param>
    public RoomPlayerInfo GenerateBot(string ownerId) => Generate("lobby_txt_ai", ownerId, isBot: true);

    /// <inheritdoc cref="GenerateBot"/>
    public RoomPlayerInfo GenerateHotSeat(string ownerId) => Generate("lobby_txt_hotseat", ownerId, isBot: false);

    RoomPlayerInfo Generate(LocaleKey name, string ownerId, bool isBot)
    {
        string id;
        // A former master may have made some too.
        do id = (++_lastId).ToString(CultureInfo.InvariantCulture);
        while (seats.GetRoomPlayerInfo(id) != null);
        return new RoomPlayerInfo
        {
            Id = id,
            NickName = $"{Localization.GetTranslation(name)}_{id}",
            IsBot = isBot,
            OwnerId = ownerId,
            IconId = UsualPawn,
            DiceId = Defaults.GetDefaultDiceSkinID(),
            MoneyType = (BoardDecorationMoney)Defaults.GetDefaultMoneyType(),
            BuildingsType = (BoardDecorationBuilding)Defaults.GetDefaultBuildingType(),
            IsReady = true,
            PlayerPlatform = RoomPlayerInfo.CurrentPlatform,
        };
    }
}
