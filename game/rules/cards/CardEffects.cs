using System.Reflection;

namespace Mercavia;

/// <summary>What the cards do, found by their <see cref="CardAttribute"/> and <see cref="HeldCardAttribute"/>.</summary>
static class CardEffects
{
    static readonly Dictionary<CardType, Action<CardPlay>> Drawn = new();
    static readonly Dictionary<CardType, Action<IBoardManager, Player>> Held = new();

    static CardEffects()
    {
        const BindingFlags All = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var method in typeof(CardEffects).Assembly.GetTypes().Where(CanRegister).SelectMany(type => type.GetMethods(All)))
        {
            foreach (var registration in method.GetCustomAttributes<CardAttribute>())
                Drawn.Add(registration.Card, method.CreateDelegate<Action<CardPlay>>());
            if (method.GetCustomAttribute<HeldCardAttribute>() is { } held)
                Held.Add(held.Card, method.CreateDelegate<Action<IBoardManager, Player>>());
        }
    }

    // Looking at every method of the game would take a while.
    static bool CanRegister(Type type) => type is { IsAbstract: true, IsSealed: true } || typeof(GameplayCommand).IsAssignableFrom(type);

    /// <summary>Null for a card that does nothing.</summary>
    public static Action<CardPlay>? OfDrawn(CardType card) => Drawn.GetValueOrDefault(card);

    /// <summary>Null for a card that waits for something else than a turn.</summary>
    public static Action<IBoardManager, Player>? OfHeld(CardType card) => Held.GetValueOrDefault(card);
}
