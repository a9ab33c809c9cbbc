/*
 * Sits between a player and the real sender, and swaps a share of decisions for made-up ones of
 * the same type. For those, the decision's constructor is read by reflection and each parameter
 * gets a random value by its type. The random source is the caller's, so each draw here shifts
 * what he draws later.
 */
using System.Reflection;

namespace Mercavia.Tests.Match;

/// <summary>Players who now and then decide anything that the form of a decision has room for, allowed or not.</summary>
/// <param name="share">How often, from 0 to 1.</param>
public sealed class CarelessPlayers(BoardManager board, IPlayerDecisionSender sender, double share, Random random) : IPlayerDecisionSender
{
    static readonly GadgetID[] Gadgets = [GadgetID.Odd, GadgetID.Even, GadgetID.Double, GadgetID.ThrowAgain, GadgetID.Chance];

    public void ConfirmPlayerDecision(Player player, ITurnDecision decision) =>
        sender.ConfirmPlayerDecision(player, random.NextDouble() < share ? Invent(decision) : decision);

    ITurnDecision Invent(ITurnDecision decision)
    {
        // Takes the first public constructor, so its parameters decide what gets made up. The time
        // stamp alone is carried over from the real decision.
        var constructor = decision.GetType().GetConstructors().First();
        var parameters = constructor.GetParameters();
        return (ITurnDecision)
            constructor.Invoke([.. parameters.Select(each => each.Name == "TimeStamp" ? decision.TimeStamp : Invent(each))]);
    }

    object Invent(ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        // The upper bound is exclusive: a cell runs from -1 to the last index, any other number
        // from -1 to 4. A type without a case throws, so a new kind of parameter needs one here.
        return type == typeof(int) ? random.Next(-1, parameter.Name == "CellId" ? board.Map.GetAllCells().Count : 5)
            : type == typeof(bool) ? random.Next(2) == 0
            : type == typeof(float) ? random.NextSingle() * 10
            : type == typeof(string) ? board.PlayersHolder.Players[random.Next(board.PlayersHolder.Players.Count)].Id
            : type == typeof(IReadOnlyList<int>) ? Several(() => random.Next(board.Map.GetAllCells().Count))
            : type == typeof(IReadOnlyList<AppliedGadget>)
                ? Several(() => new AppliedGadget(random.GetItems(Gadgets, 1)[0], random.Next(2) == 0))
            : type.IsEnum ? Enum.GetValues(type).GetValue(random.Next(Enum.GetValues(type).Length))!
            : throw new NotSupportedException($"What is {parameter}?");
    }

    /// <summary>
    /// None to three items, repeats allowed.
    /// </summary>
    T[] Several<T>(Func<T> make) => [.. Enumerable.Range(0, random.Next(4)).Select(_ => make())];
}
