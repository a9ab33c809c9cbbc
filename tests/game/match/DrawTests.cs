/*
 * Checks when chance is drawn, by replaying one turn with different numbers given to Chance.Renew
 * and counting the distinct outcomes. Play renews once before the command and once before the
 * decision, so varying one number while the other stays fixed shows which of them the draw depends
 * on. Spend does the same for boosters, varying only the number that comes with the booster.
 */
namespace Mercavia.Tests.Match;

/// <summary>What chance decides in a turn is nobody's word, and nobody knows it before he must.</summary>
public class DrawTests
{
    /// <summary>What a player's window shows is drawn as he is asked, all else once he has decided. He always sends the same.</summary>
    [Theory]
    [InlineData(CellType.Chance, false)]
    [InlineData(CellType.Start, false)]
    [InlineData(CellType.City, true)]
    [InlineData(CellType.TravelWonderland, true)]
    public void Draws_follow_from_the_services_last_number(CellType place, bool isAfterDecision)
    {
        int[] numbers = [.. Enumerable.Range(1, 8)];
        // Plays the turn once for each of the eight numbers and counts different outcomes. 1 means
        // that the number has no influence. More than 1 is enough for influence, since two numbers
        // may well draw the same.
        int Count(Func<int, string> play) => numbers.Select(play).Distinct().Count();
        Assert.Equal(isAfterDecision, Count(number => Play(place, 9, number)) > 1);
        Assert.Equal(!isAfterDecision, Count(number => Play(place, number, 9)) > 1);
        // Without numbers the match goes on as it began, and his device draws.
        Assert.Equal(1, Count(_ => Play(place, 0, 0)));
    }

    [Fact]
    public void What_a_booster_brings_nobody_knows_before_it_is_spent() =>
        Assert.All([GadgetID.Odd, GadgetID.Even, GadgetID.Double, GadgetID.ThrowAgain, GadgetID.Chance], booster =>
            Assert.True(Enumerable.Range(1, 8).Select(number => Spend(booster, number)).Distinct().Count() > 1, booster.Value)
        );

    /// <param name="number">The service's, with the booster. All that came before is always the same.</param>
    static string Spend(GadgetID booster, int number)
    {
        // Several different cards are needed, or GadgetID.Chance would bring the same one whatever
        // the number.
        CardType[] cards = [CardType.Shield, CardType.RoadHome, CardType.Fine, CardType.Pardon];
        using var match = TestMatch.Open(cards, out var player, out _, [.. Enumerable.Repeat(CellType.City, 12)]);
        match.Room.GameModeSettings.GadgetsMode = GadgetsMode.Unrestricted;
        // Bots are offered nothing.
        player.NetPlayer.RoomInfo!.IsBot = false;
        string brought = "";
        match.Board.Events.DiceThrown += (_, roll) => brought = string.Join('-', roll.Values);
        match.Do(() =>
        {
            var (board, place) = (match.Board, match.Board.Map.GetAllCells()[0]);
            void Decide(params AppliedGadget[] gadgets) =>
                match.Decisions.Add(
                    player.Id,
                    booster == GadgetID.Chance ? new CardTurnDecision(gadgets, 0) : new ThrowDiceTurnDecision(gadgets, 0)
                );
            // The same 9 in each run keeps all that happens before the booster equal, so a
            // difference in the result can only come from the number renewed later.
            board.Chance.Renew(9);
            player.RollsAllowed = 1;
            ICommand turn = booster == GadgetID.Chance ? new CardTurnCommand(board, place) : new ThrowDiceTurnCommand(board, place);
            turn.Execute();
            // Throwing again needs a throw to repeat, so a decision without gadgets goes first.
            // Even then no result may have been announced before the new number is set.
            if (booster == GadgetID.ThrowAgain)
                Decide();
            Assert.Equal("", brought);
            board.Chance.Renew(number);
            Decide(new AppliedGadget(booster, true));
            // A card booster throws no dice, so its result is read from the card that the next
            // request offers.
            if (match.Decisions.Request?.Config is CardTurnConfig next)
                brought = $"{next.Card.CardType}";
        });
        return brought;
    }

    static string Play(CellType place, int before, int withDecision)
    {
        CardType[] cards = [CardType.Shield, CardType.RoadHome, CardType.Fine];
        // These are cells 1 to 4 of the board, behind a cell 0: the loop below gives cells 1 to 3
        // to the player, and the travel command stands on cell 4.
        CellType[] cells = [CellType.City, CellType.City, CellType.City, CellType.TravelWonderland];
        using var match = TestMatch.Open(cards, out var player, out _, cells);
        string drawn = "";
        match.Board.Events.StartCellEffectDrawn += (_, _, effect) => drawn += effect;
        match.Board.Events.PlayerDrawnCard += (_, card) => drawn += card.CardType;
        match.Do(() =>
        {
            var board = match.Board;
            // The player owns all three cities, so that drawing one to upgrade has more than one
            // possible outcome.
            for (int cell = 1; cell <= 3; cell++)
                board.SetCellLevelAndOwner(cell, 0, player);
            board.Chance.Renew(before);
            // The casts in the last arm give the switch its type, as the tuples of the other arms
            // have no common one.
            var (command, decision) = place switch
            {
                CellType.Chance => (new CardTurnCommand(board, board.Map.GetAllCells()[0]), new CardTurnDecision([], 0)),
                CellType.Start => (
                    new EnterStartCellCommand(board, board.Map.GetAllCells()[0]),
                    new StartCellTurnDecision((int)StartCellEffectType.UpgradeChosenCity, 0)
                ),
                CellType.City => (new UpgradeRandomCityCommand(board), new UpgradeRandomCityTurnDecision(1, 0)),
                _ => (
                    (ICommand)new RandomTravelTurnCommand(board, board.Map.GetAllCells()[4]),
                    (ITurnDecision)new RandomTravelTurnDecision(true, 1, 0)
                ),
            };
            // The command asks for the decision while the first number is in force. The second is
            // set before the decision is added, so draws made on deciding use that one.
            command.Execute();
            board.Chance.Renew(withDecision);
            match.Decisions.Add(player.Id, decision);
            // Gathers outcomes that no event reports: the city offered next, if the next request
            // is for buying one, and for travel the cell where the player has ended up. A request
            // of another kind adds nothing.
            drawn += (match.Decisions.Request?.Config as BuyCityTurnConfig)?.Cell.Id;
            drawn += place == CellType.TravelWonderland ? player.CurrentCellId : "";
        });
        return drawn;
    }
}
