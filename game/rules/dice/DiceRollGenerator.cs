using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Throws two dice. Each attempt draws two numbers, refused ones too, so all clients must throw with the same conditions.
/// </summary>
/// <param name="source">Names the stream in the log.</param>
public sealed class DiceRollGenerator(DeterminatedRandom random, string source, Log log)
{
    const int MIN_VALUE = 1;
    const int MAX_VALUE = 6;

    public IDiceRollResult Generate(Func<IDiceRollResult, bool>? condition = null)
    {
        while (true)
        {
            var roll = Show("#dice.roll.generator", random.Next(MIN_VALUE, MAX_VALUE + 1), random.Next(MIN_VALUE, MAX_VALUE + 1));
            if (condition == null || condition(roll))
                return roll;
        }
    }

    /// <summary>The throw that will come after so many others, as long as none of them has a condition. Draws nothing.</summary>
    public IDiceRollResult GeneratePrediction(int throwsBefore)
    {
        int Peek(int drawsBefore) => random.PeekNext(MIN_VALUE, MAX_VALUE + 1, drawsBefore);
        return Show("#Predictions;", Peek(2 * throwsBefore), Peek(2 * throwsBefore + 1));
    }

    /// <summary>A copy that goes on with the same throws and leaves this one alone.</summary>
    public DiceRollGenerator Clone(string name) => new(random.Clone(), name, log);

    DiceRollResult Show(string tag, int first, int second)
    {
        log.Info($"{tag.Highlight("magenta")}.{source}: {first}-{second}");
        return new DiceRollResult(first, second);
    }
}
