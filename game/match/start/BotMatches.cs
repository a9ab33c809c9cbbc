/*
 * Play seats four named bots on the next board and waits for the gameplay to be created. The
 * handler for that then hooks the end of the match, so that it's left without anybody's help once
 * the result has been shown.
 */
namespace Mercavia;

/// <summary>Lets bots play, board after board, for somebody who only watches.</summary>
public sealed class BotMatches(IContext context) : Entity(context)
{
    /// <summary>To see who has won.</summary>
    const float SecondsAfterTheEnd = 10;

    static readonly string[] Names = ["Marina", "Captain Kiko", "Old Tobias", "Sunniva"];

    int _next;

    /// <summary>Starts a match on the next board. It leaves by itself.</summary>
    public void Play()
    {
        // The remainder brings the count back to the first skin after the last: with three skins,
        // the calls give 0, 1, 2, 0.
        var board = (CellSkin)(_next++ % Enum.GetValues<CellSkin>().Length);
        StartupManager.GameplayCreated -= OnGameplayCreated;
        StartupManager.GameplayCreated += OnGameplayCreated;
        StartupManager.StartMatchOfBots(
            new($"{board}Map", $"CardsConfig_{board}", $"RulesConfig_{board}", $"GameViewConfig_{board}"),
            [.. Names.Select(MakeSeat)]
        );
        RoomPlayerInfo MakeSeat(string name, int place) =>
            new()
            {
                NickName = name,
                IconId = CharacterSet.Definitions.ElementAt(place).ItemId,
                BuildingsType = (BoardDecorationBuilding)board,
                MoneyType = (BoardDecorationMoney)place,
            };
    }

    void OnGameplayCreated()
    {
        // The event is static: if this stayed on, a later match, whoever plays it, would be left
        // after its end too.
        StartupManager.GameplayCreated -= OnGameplayCreated;
        var match = StartupManager.GamePlayManager!;
        match.BoardManagerCreated += () =>
            match.BoardManagerEvents!.GameEnded += _ =>
                match.GameView!.WhenShown(() => CoroutineManager.WaitForSeconds(SecondsAfterTheEnd, () => match.LeaveGame(GameState.Exit)));
    }
}
