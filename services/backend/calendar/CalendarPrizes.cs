using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Mercavia.Services;

/// <summary>
/// What the calendar has for a day, week or month in place of the names with an @ that prizes have in the backend's content:
/// <c>@chest1</c> to <c>@chest3</c> and <c>@piece1</c> to <c>@piece3</c> from the day's three sets, <c>@season1</c> to <c>@season4</c>, the
/// chests of the month's four, <c>@cup</c>, the chest of the week's cup, and the rarest piece of the month's sets, <c>@finest</c>, and of the
/// cup's, <c>@finestOfCup</c>.
/// </summary>
sealed partial class CalendarPrizes
{
    const int Sets = 48,
        SetsOfTheDay = 3,
        SetsOfTheMonth = 4;

    // Of each value only the last one: nearly everybody asks for the present day.
    static readonly ConcurrentDictionary<(string Key, Type), ((int, int, int) Time, object Value)> Parsed = [];

    readonly int _day,
        _week,
        _month;

    public CalendarPrizes(GameCalendar calendar, Period period, int number)
    {
        var begin = calendar.StartOf(period, number);
        (_day, _week, _month) = (calendar.Find(Period.Day, begin), calendar.Find(Period.Week, begin), calendar.Find(Period.Month, begin));
    }

    /// <summary>A value of the content with these prizes, shared by all who ask.</summary>
    public T Read<T>(string key)
        where T : notnull
    {
        var time = (_day, _week, _month);
        if (!Parsed.TryGetValue((key, typeof(T)), out var last) || last.Time != time)
            Parsed[(key, typeof(T))] = last = (time, BackendJson.Read<T>(Names.Replace(Content.Find(key), name => Find(name.Value))));
        return (T)last.Value;
    }

    /// <summary>The item that a name stands for.</summary>
    public string Find(string name)
    {
        int place = name[^1] - '1';
        return name switch
        {
            "@chest1" or "@chest2" or "@chest3" => ChestOf(SetOfTheDay(place)),
            "@piece1" or "@piece2" or "@piece3" => PieceOfTheDay(SetOfTheDay(place)),
            "@season1" or "@season2" or "@season3" or "@season4" => ChestOf(SetOfTheMonth(place)),
            "@finest" => FindFinest(Enumerable.Range(0, SetsOfTheMonth).Select(SetOfTheMonth)),
            "@cup" => ChestOf(SetOfTheCup),
            "@finestOfCup" => FindFinest([SetOfTheCup]),
            _ => throw new ArgumentException($"The calendar has no {name}."),
        };
    }

    /// <summary>Each set has a day in every sixteen.</summary>
    int SetOfTheDay(int place) => Sets / SetsOfTheDay * place + Wrap(_day, Sets / SetsOfTheDay) + 1;

    int SetOfTheMonth(int place) => Wrap(_month, Sets / SetsOfTheMonth) * SetsOfTheMonth + place + 1;

    /// <summary>The pieces that a tournament is about.</summary>
    public int SetOfTheCup
    {
        get
        {
            var sets = Content.Get<int[]>("CupSets");
            return sets[Wrap(_week, sets.Length)];
        }
    }

    /// <summary>Whenever a set comes back, its next piece.</summary>
    string PieceOfTheDay(int set)
    {
        var pieces = FindPieces(set);
        return pieces[Wrap((int)Math.Floor(_day * (double)SetsOfTheDay / Sets), pieces.Length)];
    }

    static string FindFinest(IEnumerable<int> sets) =>
        sets.SelectMany(FindPieces).OrderBy(piece => Catalogue.Find(piece)!.Rarity).ThenBy(piece => piece, StringComparer.Ordinal).Last();

    static string ChestOf(int set) => $"{set}01";

    static string[] FindPieces(int set) => FindPieces(ChestOf(set));

    /// <summary>All that a set's chest can hold but money and boosters.</summary>
    public static string[] FindPieces(string chest) =>
        [
            .. Content
                .Get<Dictionary<string, LootboxSettings>>("Lootboxes")[chest]
                .Content!.Select(entry => entry.Type!)
                .Where(type => Catalogue.Find(type) is { Rarity: > 0, Uses: null }),
        ];

    /// <summary>From 0 up, also for days before the first.</summary>
    static int Wrap(int number, int count) => (number % count + count) % count;

    [GeneratedRegex("(?<=\")@\\w+(?=\")")]
    private static partial Regex Names { get; }
}
