using System.Globalization;

namespace Mercavia;

/// <summary>
/// The rules that the host of a table can change, as a short text for its room: bits for all that is on or off, then numbers. It comes from
/// another player, so whatever makes no sense in it leaves a board its own rules.
/// </summary>
public static class RulesText
{
    public const int MaxMoney = 10_000_000;

    const int MaxFestivals = 10,
        MaxTournamentModifier = 10;

    public static string Write(RulesConfig rules)
    {
        var settings = rules.GeneralSettings;
        bool[] switches =
        [
            settings.CanBuildHotelsDirectly,
            settings.CanJailedPlayersReceiveRent,
            settings.CanCardsForcePay,
            settings.CanBotsBuild,
        ];
        long[] numbers =
        [
            rules.ThrowDiceRules.Sum(rule => 1 << (int)rule),
            rules.WinConditions.Sum(condition => 1 << (int)condition),
            switches.Index().Sum(item => item.Item ? 1 << item.Index : 0),
            settings.PlayerStartingMoney,
            settings.PlayersLapMoney,
            settings.FestivalCount,
            settings.MaxTournamentModifier,
            settings.RewardsForOwnedCellsOnLap.GetValueOrDefault(CellType.AliceRoom),
        ];
        return string.Join('.', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)));
    }

    /// <param name="usual">The board's own rules. They stay as they are.</param>
    public static RulesConfig Read(RulesConfig usual, string? text)
    {
        uint[] numbers =
        [
            .. (text ?? "").Split('.').Select(part => uint.TryParse(part, CultureInfo.InvariantCulture, out uint n) ? n : uint.MaxValue),
        ];
        if (
            numbers is not [var dice, var wins, var switches, var start, var lap, var festivals, var tournaments, var keys]
            || start is 0 or > MaxMoney
            || lap > MaxMoney
            || keys > MaxMoney
            || festivals > MaxFestivals
            || tournaments > MaxTournamentModifier
        )
            return usual;
        var rules = usual.CreateCopy();
        rules.ThrowDiceRules = Pick<ThrowDiceRule>(dice);
        // Whoever is the last one has won, whatever else is agreed.
        rules.WinConditions = Pick<WinConditionType>(wins | 1u << (int)WinConditionType.OthersHaveBankrupted);
        // What the text doesn't carry stays the board's own.
        var settings = rules.GeneralSettings;
        settings.CanBuildHotelsDirectly = (switches & 1) != 0;
        settings.CanJailedPlayersReceiveRent = (switches & 2) != 0;
        settings.CanCardsForcePay = (switches & 4) != 0;
        settings.CanBotsBuild = (switches & 8) != 0;
        settings.PlayerStartingMoney = start;
        settings.PlayersLapMoney = lap;
        settings.FestivalCount = (int)festivals;
        settings.MaxTournamentModifier = tournaments;
        settings.RewardsForOwnedCellsOnLap = new Dictionary<CellType, int>(settings.RewardsForOwnedCellsOnLap)
        {
            [CellType.AliceRoom] = (int)keys,
        };
        return rules;
    }

    static T[] Pick<T>(uint bits)
        where T : struct, Enum =>
        [.. Enum.GetValues<T>().Where(value => (bits >> Convert.ToInt32(value, CultureInfo.InvariantCulture) & 1) != 0)];
}
