namespace Mercavia;

/// <summary>
/// Registers what a drawn card does, on a static method of a gameplay command or a static class that takes the <see cref="CardPlay"/>. A
/// card without one passes the turn on.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class CardAttribute(CardType card) : Attribute
{
    public CardType Card { get; } = card;
}

/// <summary>
/// Registers what a held card does when its holder's turn begins, on such a method that takes the board and the player. The card is used up
/// before.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HeldCardAttribute(CardType card) : Attribute
{
    public CardType Card { get; } = card;
}
