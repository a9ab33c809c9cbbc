using System.Text.RegularExpressions;

namespace Mercavia.Generator;

/// <summary>
/// Finds what can't be right in the backend's content: items, currencies, calendar names and texts that don't exist, chances that aren't a
/// hundred percent, and a way to make chips by buying gold and selling it.
/// </summary>
public sealed class EconomyCheck
{
    /// <summary>Members whose text, or texts, are things that somebody gets.</summary>
    static readonly HashSet<string> Goods = ["type", "Type", "ItemID", "optionsInt", "Items", "Schedule"];

    /// <summary>Members whose own members are called by what somebody gets or pays.</summary>
    static readonly HashSet<string> Amounts = ["Contents", "Rewards", "StartSet", "Letter", "Prices"];

    /// <summary>Things that are several, and the key that everybody has.</summary>
    static readonly HashSet<string> Words = ["randomItems", "gadgets", "LootboxSkinFree", ""];

    static readonly Regex CalendarName = new("^@(chest[1-3]|piece[1-3]|season[1-4]|cup|finest|finestOfCup)$"),
        TextKey = new(@"\w+_txt_\w+");

    readonly HashSet<string> _items = [],
        _currencies = [],
        _texts = [];
    readonly List<EconomyFault> _faults = [];

    EconomyCheck() { }

    /// <param name="content">Files of the backend's own folder.</param>
    /// <param name="cosmetics">Lists of what can be collected.</param>
    /// <param name="texts">The English texts.</param>
    public static IReadOnlyList<EconomyFault> Run(
        IReadOnlyCollection<(string Path, JsonValue Json)> content,
        IEnumerable<JsonValue> cosmetics,
        IEnumerable<JsonValue> texts
    )
    {
        var check = new EconomyCheck();
        foreach (var list in cosmetics)
            check.AddItems(list);
        check._texts.UnionWith(texts.SelectMany(file => file.Members).Select(text => text.Name.Text!));
        var products = new List<(string Path, JsonValue Product)>();
        foreach (var (path, json) in content)
        {
            products.AddRange((json["Catalogue"]?.Elements ?? []).Select(product => (path, product)));
            foreach (var (name, code) in json["Currencies"]?.Members ?? [])
                check._currencies.UnionWith([name.Text!, code.Text!]);
        }
        check._items.UnionWith(products.Select(product => product.Product["ItemId"]?.Text ?? ""));
        foreach (var (path, json) in content)
            check.Look(path, "", json);
        check.CompareGold(products);
        return check._faults;
    }

    void AddItems(JsonValue value)
    {
        if (value["_itemId"]?.Text is { } id)
            _items.Add(id);
        foreach (var part in value.Elements.Concat(value.Members.Select(member => member.Value)))
            AddItems(part);
    }

    /// <param name="name">Of the member that the value belongs to.</param>
    void Look(string path, string name, JsonValue value)
    {
        void Expect(bool isRight, JsonValue place, string fault)
        {
            if (!isRight)
                _faults.Add(new(path, place.Start, fault));
        }

        if (value.Text is { } text)
        {
            if (Goods.Contains(name) || name == "price" && value.Number == 0)
                Expect(IsGood(text), value, $"There is no item or currency \"{text}\"");
            if (name == "currency")
                Expect(_currencies.Contains(text), value, $"There is no currency \"{text}\"");
            foreach (Match key in TextKey.Matches(text))
                Expect(_texts.Contains(key.Value), value, $"There is no text \"{key.Value}\"");
        }
        if (Amounts.Contains(name))
            foreach (var (good, _) in value.Members)
                Expect(
                    name == "Prices" ? _currencies.Contains(good.Text!) : IsGood(good.Text!),
                    good,
                    $"There is no {(name == "Prices" ? "currency" : "item or currency")} \"{good.Text}\""
                );
        if (value.Elements.Count > 0 && value.Elements.All(element => element["weight"] != null))
        {
            // Percents, or hundredths of them where many are rounded.
            double sum = value.Elements.Sum(element => element["weight"]!.Number);
            Expect(sum == 100 || Math.Abs(sum - 10_000) <= 50, value, $"The weights give {sum}, neither 100 nor about 10000");
        }
        foreach (var element in value.Elements)
            Look(path, name, element);
        foreach (var (member, part) in value.Members)
            Look(path, member.Text!, part);
    }

    bool IsGood(string name) => _items.Contains(name) || _currencies.Contains(name) || Words.Contains(name) || CalendarName.IsMatch(name);

    /// <summary>Gold that is bought as cheaply as possible and sold as dearly as possible must lose chips.</summary>
    void CompareGold(List<(string Path, JsonValue Product)> products)
    {
        // Chips for one piece of gold.
        double cheapest = products
            .Select(each => Divide(each.Product, "Prices", "ch", "Contents", "gg"))
            .Where(price => price > 0)
            .DefaultIfEmpty(double.MaxValue)
            .Min();
        foreach (var (path, product) in products)
            if (Divide(product, "Contents", "ch", "Prices", "gg") is var price && price >= cheapest)
                _faults.Add(
                    new(path, product.Start, $"This gives {price:0.#} chips for each gold, which can be bought for {cheapest:0.#}")
                );
    }

    static double Divide(JsonValue product, string group, string currency, string otherGroup, string other) =>
        product[group]?[currency] is { } amount && product[otherGroup]?[other] is { Number: > 0 } per ? amount.Number / per.Number : 0;
}

/// <param name="path">The file.</param>
/// <param name="at">The place in it, counted in signs.</param>
public sealed class EconomyFault(string path, int at, string text)
{
    public string Path => path;

    public int At => at;

    public string Text => text;
}
