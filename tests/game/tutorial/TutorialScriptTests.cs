/*
 * Tests the tutorial's script without its windows. The first test loads the steps and replays them
 * on a board in a routine of the world, where one TutorialModelReConstructor serves both the board
 * and the replay. The second reads scripts with one wrong step and expects the JSON reader to
 * refuse them with a message that helps to find the step.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Tests.Match;

namespace Mercavia.Tests.Tutorial;

public sealed class TutorialScriptTests
{
    /// <summary>Plays the script on the real board with the real prices. Whoever changes those learns here which step they break.</summary>
    [Fact]
    public void The_script_leads_to_the_players_victory()
    {
        using var game = new TestGame();
        // Makes an exception that is only logged fail the test, with its message.
        game.World.Log.Written += line => Assert.False(line.Kind == LogKind.Exception, line.Message);
        TutorialBoardManager board = null!;
        Routine lesson = null!;
        game.Do(() =>
        {
            var room = new TestRoom(game.World.Log);
            // The learner takes place 0 and the bot place 1; the check for bankruptcy at the end
            // relies on this order.
            room.RoomPlayersSettings.SetPlayerProperties(0, new RoomPlayerInfo { Id = room.MyPlayerId });
            room.RoomPlayersSettings.SetPlayerProperties(
                1,
                new RoomPlayerInfo
                {
                    Id = "1001",
                    IsBot = true,
                    SlotIndex = 1,
                }
            );
            var script = new TutorialModelReConstructor();
            board = new TutorialBoardManager(game.Context, room, MatchContentLoader.Load(game.World, new GameModeSettings()), script);
            board.BoardCommandsFacade.IsHurrying = true;
            board.Begin();
            lesson = game.World.Routines.Start(Play(script));
        });
        // Bounds the whole lesson: a step that never finishes leaves the routine running, and the
        // next check fails.
        game.Step(200);
        Assert.True(lesson.Ended);
        Assert.Equal([false, true], board.PlayersHolder.Players.Select(player => player.IsBankrupt));

        IEnumerator Play(TutorialModelReConstructor script)
        {
            foreach (var step in game.World.Assets.Load<TutorialConfig>(TutorialConfig.AssetPath)!.Steps)
                yield return script.Replay(step, board);
        }
    }

    /// <summary>
    /// The second value is a piece of the expected message. Unknown names of types, cards, elements
    /// and even properties must be refused, as must a die of 7, a cell 32 and an Id used twice.
    /// </summary>
    [Theory]
    [InlineData("""{ "Id": 7, "Type": "Introductory", "Says": ["tutorial_dlg_stepp1"] }""", "there is no text")]
    [InlineData("""{ "Id": 7, "Type": "ThrowDice", "Dice": [4, 7] }""", "two dice")]
    [InlineData("""{ "Id": 7, "Type": "ThrowDices", "Dice": [4, 6] }""", "ThrowDices")]
    [InlineData("""{ "Id": 7, "Type": "GetCard", "Cards": ["Shild"] }""", "Shild")]
    [InlineData("""{ "Id": 7, "Type": "ArrowToUIElement", "Says": ["gui_btn_ok"], "Window": "WndGameHud", "Element": "Purse" }""", "Purse")]
    [InlineData("""{ "Id": 7, "Type": "SelectCell", "Cel": 3 }""", "Cel")]
    [InlineData("""{ "Id": 7, "Type": "ArrowToCell", "Says": ["gui_btn_ok"], "Cell": 32 }""", "no such cell")]
    [InlineData("""{ "Id": 1, "Type": "ThrowDice", "Dice": [4, 6] }""", "taken")]
    public void A_wrong_step_is_an_error_with_its_number(string step, string fault)
    {
        using var game = new TestGame();
        // The first step is correct, so the error must come from the second. With two dollar
        // signs, single braces belong to the JSON and only {{step}} is filled in.
        string script = $$"""{ "_steps": [{ "Id": 1, "Type": "ThrowDice", "Dice": [1, 1] }, {{step}}] }""";
        game.Do(() =>
        {
            var error = Assert.ThrowsAny<Exception>(() => game.World.Assets.Json.Read<TutorialConfig>(script));
            Assert.Contains(fault, error.Message);
            // The message names the step by its Id, which is 1 only in the case where that number
            // is taken twice.
            Assert.Contains(fault == "taken" ? "Step 1 " : "Step 7 ", error.Message);
        });
    }
}
