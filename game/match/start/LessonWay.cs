namespace Mercavia;

/// <summary>Into the lesson.</summary>
sealed class LessonWay(IContext context) : Entity(context)
{
    /// <summary>What the captain of the lesson plays with, unless his pupil does.</summary>
    const string CaptainsPawn = "character_18_01",
        OtherPawn = "character_01_03";

    /// <summary>Begins the lesson, unless the player is elsewhere. Its board isn't shown yet.</summary>
    /// <param name="script">Decides for both players.</param>
    public GameplayManager? Start(IPlayerDecisionReceiver script)
    {
        if (StartupManager.IsBusy)
            return null;
        var room = StartupManager.OpenPrivateRoom();
        var person = RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, room.MyPlayerId);
        room.RoomPlayersSettings.SetPlayerProperties(0, person);
        room.RoomPlayersSettings.SetPlayerProperties(
            1,
            new RoomPlayerInfo
            {
                SlotIndex = 1,
                Id = "1001",
                IsBot = true,
                OwnerId = room.MyPlayerId,
                NickName = Localization.GetTranslation("tutorial_txt_bot_name"),
                IconId = person.IconId == CaptainsPawn ? OtherPawn : CaptainsPawn,
            }
        );
        var match = StartupManager.InitializeGameplay();
        StartupManager.ShowMatch();
        match.InitializeForTutorial(script);
        return match;
    }
}
