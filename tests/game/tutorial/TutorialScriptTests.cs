using Mercavia.Tests.Match;

namespace Mercavia.Tests.Tutorial;

public sealed class TutorialScriptTests
{
    /// <summary>Plays the script on the real board with the real prices. Whoever changes those learns here which step they break.</summary>
    [Fact]
    public void The_script_leads_to_the_players_victory()
    {
        using var game = new TestGame();
        TutorialBoardManager board = null!;
        var diary = new List<string>();
        game.Do(() =>
        {
            var config = game.World.Assets.Load<TutorialConfig>(TutorialConfig.AssetPath)!;
            var room = new TestRoom(game.World.Log);
            room.RoomPlayersSettings.SetPlayerProperties(0, new RoomPlayerInfo { Id = room.MyPlayerId });
            room.RoomPlayersSettings.SetPlayerProperties(1, new RoomPlayerInfo { Id = "1001", IsBot = true, SlotIndex = 1 });
            var script = new TutorialModelReConstructor();
            board = new TutorialBoardManager(game.Context, room, MatchContentLoader.Load(game.World, new GameModeSettings()), script);
            board.BoardCommandsFacade.IsHurrying = true;
            board.Begin();
            game.World.Routines.Start(Play());

            System.Collections.IEnumerator Play()
            {
                foreach (var step in config.Steps)
                {
                    yield return script.Replay(step, board);
                    diary.Add($"{step.Id}: {string.Join(" / ", board.PlayersHolder.Players.Select(p => $"{p.CurrentCellId} {p.PlayerInventory.Money / 1000}"))}");
                }
            }
        });
        game.Step(100);
        Assert.Fail(string.Join("\n", diary) + "\n" + string.Join("\n", game.Lines.TakeLast(5)));
    }
}
