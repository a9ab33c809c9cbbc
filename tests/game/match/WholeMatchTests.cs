/*
 * Plays sixteen bot matches per board through BotTable and gathers, over the whole series, the
 * cells landed on, the card types drawn and the kinds of ending. A fault fails the test at once,
 * while coverage is judged after the loop, so one match alone may miss cells or cards.
 */
namespace Mercavia.Tests.Match;

public sealed class WholeMatchTests
{
    /// <summary>With two to four players and in teams, short and long, played well and at random.</summary>
    [Theory, InlineData("Classic"), InlineData("Fantasy"), InlineData("Wonderland")]
    public void All_matches_end_and_use_the_whole_board(string board)
    {
        using var table = new BotTable();
        var (cells, cards, wins) = (new HashSet<int>(), new HashSet<CardType>(), new HashSet<string>());
        IReadOnlyList<CardData> deck = [];
        for (int i = 0; i < 16; i++)
        {
            var mode = BotTable.ModeOf(board);
            mode.TimeMode = Enum.GetValues<GameTimeMode>()[i % 3];
            mode.GadgetsMode = (GadgetsMode)(i % 4);
            mode.ModeTwoWithTwo = i % 4 == 3;
            // The player count runs 2, 3, 4, 4: the cap keeps the team round, i % 4 == 3, at four
            // instead of five.
            var match = table.Play(mode, Math.Min(4, 2 + i % 4), 1000 * i, carelessness: i % 2 * .3, playing =>
            {
                deck = playing.ChanceCardProvider.Deck;
                // A cell counts when a move ends there, not when a pawn passes over it.
                playing.Events.PlayerMoved += (_, _, path) => cells.Add(path[^1].Id);
                playing.Events.PlayerDrawnCard += (_, card) => cards.Add(card.CardType);
            });
            Assert.Null(match.Fault);
            wins.Add(match.Kind!);
        }
        Assert.Equal(32, cells.Count);
        Assert.Equal(deck.Select(card => card.CardType).Distinct().Order(), cards.Order());
        Assert.True(wins.Count > 1, string.Join(", ", wins));
    }
}
