namespace Mercavia;

/// <summary>A trap that a player laid on a cell: whoever of another team lands there goes to jail.</summary>
/// <param name="card">Shown on the cell.</param>
public class Trap(Player owner, CardData card)
{
    public Player Owner { get; } = owner;
    public CardData Card { get; } = card;
}
