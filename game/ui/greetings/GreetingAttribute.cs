namespace Mercavia;

/// <summary>What may open by itself in the menu, in this order.</summary>
public enum Greeting
{
    LateArrivals,
    LessonPrize,
    Lesson,
    AskForDailyBonus,
    DailyBonus,
    RateGame,
    CrashLog,
}

/// <summary>
/// Marks the command that opens something by itself in the menu. It looks first whether there is anything to show, and completes when the
/// player has answered: the next one waits for that. Its constructor takes the context. Who must ask the backend first does so in a command
/// before it: by the time of the answer the player may be elsewhere.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GreetingAttribute(Greeting greeting) : Attribute
{
    public Greeting Greeting { get; } = greeting;
}
