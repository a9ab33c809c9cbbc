namespace Mercavia;

/// <summary>What the others at a table are to know of the signed-in player, by name.</summary>
public interface IPlayerPropertyProvider
{
    /// <summary>Gathered anew with each call. What isn't known is null.</summary>
    IReadOnlyDictionary<string, string?> GetPlayerProperties();
}

public sealed class PlayerPropertyProvider(IContext context) : Entity(context), IPlayerPropertyProvider
{
    public IReadOnlyDictionary<string, string?> GetPlayerProperties() =>
        new Dictionary<string, string?>
        {
            ["AvatarUrl"] = this.GetChosenAvatar(),
            ["Chips"] = Formatter.FormatInt(UserResources?.GetSubtractableResource(VirtualCurrency.Chips.ID).Value ?? 0),
            ["Dice"] = SelectedDiceProvider.Selection.FirstOrDefault(),
            ["IconId"] = CharacterIconIdProvider.GetCurrentIconId(),
            ["Name"] = UserInfo.Name,
            ["PlayerId"] = UserInfo.MasterId,
            ["PlayerPlatform"] = $"{RoomPlayerInfo.CurrentPlatform}",
            ["WinCount"] = $"{UserStatistics.GetStatistics(MercaviaStatistics.WinCount)?.Value ?? 0}",
            ["XBoxGameTag"] = UserInfo.XBoxGameTag,
            ["XboxLiveId"] = UserInfo.XboxLiveId,
            ["Smile3D"] = SelectedSmile3DProvider.Selection.FirstOrDefault(),
        };
}

/// <summary>Makes the seat with which the signed-in player comes to a table.</summary>
public interface IRoomPlayerInfoProvider
{
    /// <param name="id">His number in the room.</param>
    /// <param name="userId">The user of his client at the room service.</param>
    RoomPlayerInfo GetPlayerInfo(string id, string? userId);
}

/// <summary>Dresses him as he chose.</summary>
public sealed class RoomPlayerInfoProvider(IContext context) : Entity(context), IRoomPlayerInfoProvider
{
    public RoomPlayerInfo GetPlayerInfo(string id, string? userId)
    {
        var properties = PlayerPropertyProvider.GetPlayerProperties();
        return new RoomPlayerInfo
        {
            Id = id,
            RTMultiplayerUserID = userId,
            GameServiceId = properties["PlayerId"],
            NickName = properties["Name"],
            AvatarUrl = properties["AvatarUrl"],
            IconId = properties["IconId"],
            DiceId = properties["Dice"],
            Chips = properties["Chips"],
            WinCount = properties["WinCount"],
            League = BetChecker.FindHighestIndex(BetMode.ModeTeam),
            XBoxGameTag = properties["XBoxGameTag"],
            XboxLiveId = properties["XboxLiveId"],
            PlayerPlatform = RoomPlayerInfo.CurrentPlatform,
            MoneyType = MoneySkinsSet.GetDefinitionOrDefault(SelectedMoneySkinProvider.Selection.FirstOrDefault()).MoneyType,
            BuildingsType = BuildingsSkinsSet
                .GetDefinitionOrDefault(SelectedBuildingsSkinsProvider.Selection.FirstOrDefault())
                .BuildingType,
        };
    }
}
