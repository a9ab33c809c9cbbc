using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Small things to do with collections that LINQ lacks. What is picked here is picked for show: no match depends on it.</summary>
public static class CollectionsExctensions
{
    public static SequenceCommand ToSequenceCommand(this IEnumerable<ICommand?> commands)
    {
        var sequence = new SequenceCommand();
        foreach (var command in commands)
            sequence.Add(command);
        return sequence;
    }

    public static void AddRange<T>(this ICollection<T> collection, IEnumerable<T> items)
    {
        foreach (var item in items)
            collection.Add(item);
    }

    public static void ForEach<T>(this IEnumerable<T> items, Action<T> action)
    {
        foreach (var item in items)
            action(item);
    }

    /// <summary>Hands each item on with its place, counted from 0.</summary>
    public static void ForEach<T>(this IEnumerable<T> items, Action<T, int> action)
    {
        int i = 0;
        foreach (var item in items)
            action(item, i++);
    }

    /// <summary>Neither holds anything that the other lacks, however often and in whatever order.</summary>
    public static bool ConsistsOfSameElements<T>(this IEnumerable<T> a, IEnumerable<T> b) => a.ToHashSet().SetEquals(b);

    /// <summary>Shuffles the array itself.</summary>
    public static T[] Shuffle<T>(this T[] array)
    {
        Chance.Shuffle(array);
        return array;
    }

    /// <summary>Any element; the default value when there is none.</summary>
    public static T? GetRandom<T>(this IReadOnlyCollection<T> collection) =>
        collection.Count == 0 ? default : collection.ElementAt(Chance.Next(collection.Count));

    public static T? GetRandom<T>(this IEnumerable<T> collection, Func<T, bool> match) => collection.Where(match).ToArray().GetRandom();

    public static bool IsEmpty<T>(this IReadOnlyCollection<T> collection) => collection.Count == 0;

    public static bool IsNotEmpty<T>(this IReadOnlyCollection<T> collection) => collection.Count != 0;

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? collection) => collection is not { Count: > 0 };

    public static bool IsNotNullOrEmpty<T>([NotNullWhen(true)] this IReadOnlyCollection<T>? collection) => collection is { Count: > 0 };

    public static bool InRange<T>(this int index, IReadOnlyCollection<T> collection) => index >= 0 && index < collection.Count;

    static Random Chance => World.Current?.Random ?? Random.Shared;
}
