/*
 * Writes the state of a board as labelled lines of text, so that two clients can check that they
 * play the same match. The constructor reads everything at once, in a fixed order: match, players,
 * cells, tournaments, deck and coming draws. Hash shrinks the text to one number that is cheap to
 * compare; CompareWith goes through the lines to name the first one that differs. A digest keeps
 * text only, so later moves on the board don't change it.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Mercavia;

/// <summary>
/// Everything that the boards of all clients must agree on, taken between two decisions. Players are named by their seats: ids change when
/// somebody comes back.
/// </summary>
public sealed class BoardDigest
{
    /// <summary>
    /// The order counts: CompareWith pairs lines by their index and Hash covers the text as a
    /// whole, so moving or adding a line changes the hash.
    /// </summary>
    readonly List<(string What, string Value)> _lines = [];

    public BoardDigest(IBoardManager board)
    {
        Add(
            "match",
            "round",
            board.BoardTurnCounter.CurrentTurn,
            "turn of",
            Seat(board.CurrentActivePlayer),
            "played",
            board.PlayedTime.Played
        );
        foreach (var player in board.PlayersHolder.Players)
            AddPlayer(player);
        foreach (var cell in board.Map.GetAllCells())
            AddCell(cell);
        var tournaments = board.TournamentController;
        Add("tournaments", "multiplier", tournaments.CurrentMultiplier, tournaments.CanBeIncreased ? "rising" : "at its top");
        var deck = board.ChanceCardProvider;
        // The same cards in another order make another line.
        Add("deck", [.. deck.Deck.Select(card => (object)card.CardType), "with", deck.Left, "to come"]);
        foreach (var (name, next) in board.Chance.Peek())
            Add($"next draw ({name})", next);
    }

    /// <summary>Alike for like boards, on every machine.</summary>
    public int Hash => BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(ToString())));

    /// <summary>What differs first, with both values; null when nothing does.</summary>
    public string? CompareWith(BoardDigest other)
    {
        for (int i = 0; i < Math.Max(_lines.Count, other._lines.Count); i++)
        {
            // Past the end of the shorter list this gives a pair of nulls, so an extra line on one
            // side is told as its value against "nothing".
            var (own, others) = (_lines.ElementAtOrDefault(i), other._lines.ElementAtOrDefault(i));
            if (own != others)
                return $"{own.What ?? others.What}: {own.Value ?? "nothing"} / {others.Value ?? "nothing"}";
        }
        return null;
    }

    public override string ToString() => string.Join('\n', _lines.Select(line => $"{line.What}: {line.Value}"));

    void AddPlayer(Player player)
    {
        void AddOwn(string what, params object?[] values) => Add($"{Seat(player)} {what}", values);

        AddOwn("is", player.PlayerState);
        AddOwn("money", player.PlayerInventory.Money);
        AddOwn("cards", [.. player.PlayerInventory.Cards.Select(card => (object)card.CardType)]);
        AddOwn("cell", player.CurrentCellId);
        AddOwn("laps", player.LapsCount);
        AddOwn("throws", player.RollsAllowed, "left", player.EqualRollsInARow, "doubles");
        AddOwn("arrest", player.RemainingTurnsArrested);
        AddOwn("boosters", player.SpendGadgets, "used", player.ExtraGadgets, "free, double in", player.BoosterDoubleCooldown);
        AddOwn("hotels", player.HotelsBuilt);
        // A bankrupt player's TurnOrder is -1, so the order in which he went out is told instead.
        AddOwn("place in the round", player.IsBankrupt ? $"bankrupt {player.ExitNumber}" : player.TurnOrder);
        AddOwn("bonuses", [.. player.BonusesHolder.Bonuses]);
    }

    void AddCell(Cell cell)
    {
        void AddOwn(string what, params object?[] values) => Add($"cell {cell.Id} {what}", values);

        // Without a building the level is null, which Add turns into empty text.
        AddOwn("building", "level", cell.Building?.Level, "of", Seat(cell.GetOwner()));
        AddOwn("multipliers", [.. Enum.GetValues<CellMultiplier>().Select(type => (object)cell.GetMultiplier(type))]);
        AddOwn("shield", cell.HasShield);
        AddOwn("blackout", cell.BlackoutDuration);
        object?[] Tell(Trap trap) => [trap.Card.CardType, "of", Seat(trap.Owner), (trap as CourtTrap)?.PaymentPercentage];
        AddOwn("traps", [.. cell.Traps.SelectMany(Tell)]);
    }

    /// <summary>
    /// The invariant culture writes 1.5 alike everywhere; a machine's own could write 1,5 and so
    /// change the hash.
    /// </summary>
    void Add(string what, params object?[] values) =>
        _lines.Add((what, string.Join(' ', values.Select(value => Convert.ToString(value, CultureInfo.InvariantCulture)))));

    static string Seat(Player? player) => player == null ? "nobody" : $"seat {player.NetPlayer.SlotIndex}";
}
