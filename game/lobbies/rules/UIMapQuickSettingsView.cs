/*
 * Puts up lines for the rules of a board and lets their controls write straight into the
 * RulesConfig of the map that was given. Build makes the frame and three empty parts; ShowRules
 * then empties and refills them whenever it is called. AddNumbers, AddWins and AddSwitches fill
 * one part each, and the board's cell types and cards decide about some of the lines. The setters
 * hold the config objects of the call that made them, so a control belongs to the map it was made
 * for.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The rules of a board: above, the ways to win; below, numbers on the left, and on the right what is on or off. What the board has no cell or
/// card for has no line.
/// </summary>
public sealed class UIMapQuickSettingsView : UIWindowCommonView
{
    const float Width = 1640,
        SliderWidth = 220,
        WinHeight = 132;

    SceneObject _wins = null!,
        _numbers = null!,
        _switches = null!;

    /// <summary>In place of others that were shown.</summary>
    public void ShowRules(UserMapData map, IUIBinder binder, int id, bool canChange)
    {
        // Old lines go first, or a second call would add its own beside them, and the old controls
        // would still write into the map shown before.
        foreach (var part in new[] { _wins, _numbers, _switches })
            part.DestroyChildren();
        // One of each kind, as boards have names of their own.
        var cells = map
            .MapConfig.AllCells.Select(cell => cell.CellData)
            .DistinctBy(cell => cell.CellType)
            .ToDictionary(cell => cell.CellType);
        // ToDictionary throws on a second key of the same type. DistinctBy has left the first cell
        // of each, so of several cities the first is the one whose names are used.
        AddNumbers(map.RulesConfig, cells, new OptionLines(_numbers, binder, id));
        AddWins(map.RulesConfig, cells);
        AddSwitches(map, cells, new OptionLines(_switches, binder, id));
        // Comes last, because it reaches only controls that exist by now. Whoever can't change the
        // rules still gets the same lines to read.
        foreach (var part in new[] { _wins, _numbers, _switches })
        foreach (var control in part.GetAllInChildren<Selectable>())
            control.Interactable = canChange;
    }

    static void AddNumbers(RulesConfig rules, IReadOnlyDictionary<CellType, CellData> cells, OptionLines lines)
    {
        var (mode, settings) = (rules.DefaultGameModeSettings, rules.GeneralSettings);
        lines.AddChoice(
            Symbol.HourglassMediumFill,
            Locales.GameUI.QuickSettingsTxtPlaytime,
            mode.TimeMode,
            time => mode.TimeMode = time,
            [
                (GameTimeMode.QuickGame, Locales.GameUI.QuickSettingsTxtTimeMinutes(30)),
                (GameTimeMode.NormalGame, Locales.GameUI.QuickSettingsTxtTimeHours(1)),
                (GameTimeMode.LongGame, Locales.GameUI.QuickSettingsTxtTimeHours(2)),
            ]
        );
        // Whatever isn't NoGadgets reads as on, but switching on writes Unrestricted, so off and
        // on again doesn't bring back another mode.
        lines.AddSwitch(
            Symbol.DiceFiveFill,
            Locales.GameUI.QuickSettingsTxtGadgetsSetting,
            mode.GadgetsMode != GadgetsMode.NoGadgets,
            isOn => mode.GadgetsMode = isOn ? GadgetsMode.Unrestricted : GadgetsMode.NoGadgets
        );
        // Ranges count steps, not money: 1 to 30 steps of 100,000 run from 100,000 to 3,000,000,
        // and the lower end of 1 keeps the start money above zero.
        AddMoney(Symbol.MoneyWavyFill, Locales.GameUI.QuickSettingsTxtStartMoney, (1, 30, 100_000), settings.PlayerStartingMoney, value =>
            settings.PlayerStartingMoney = value
        );
        AddMoney(Symbol.HandCoinsFill, Locales.GameUI.QuickSettingsTxtLapMoney, (0, 20, 25_000), settings.PlayersLapMoney, value =>
            settings.PlayersLapMoney = value
        );
        // Without an entry for this cell type GetValueOrDefault gives 0, which is also the lower
        // end of the slider.
        if (cells.ContainsKey(CellType.AliceRoom))
            AddMoney(
                Symbol.CoinsFill,
                Locales.GameUI.QuickSettingsTxtAliceKeysReward,
                (0, 20, 10_000),
                (uint)settings.RewardsForOwnedCellsOnLap.GetValueOrDefault(CellType.AliceRoom),
                value => settings.RewardsForOwnedCellsOnLap = new Dictionary<CellType, int> { [CellType.AliceRoom] = (int)value }
            );
        // The setting is one less than the multiplier shown: 0 reads ×1, and the upper end of 10
        // reads ×11.
        if (cells.TryGetValue(CellType.Tournament, out var tournament))
            AddNumber(
                Symbol.RankingFill,
                Locales.GameUI.QuickSettingsTxtTournamentMultiplier(tournament.CellNameLocalizationKey),
                (0, 10, 1),
                settings.MaxTournamentModifier,
                value => settings.MaxTournamentModifier = value,
                value => $"×{value + 1}"
            );
        AddNumber(
            Symbol.SunFill,
            Locales.GameUI.QuickSettingsTxtFestivalsCount,
            (0, 10, 1),
            (uint)settings.FestivalCount,
            value => settings.FestivalCount = (int)value,
            value => $"{value}"
        );

        void AddMoney(Picture icon, Phrase name, (int Min, int Max, int Step) range, uint value, Action<uint> set) =>
            AddNumber(icon, name, range, value, set, sum => Formatter.MoneyToShortString(sum));

        // The slider moves in steps, and the rule keeps the full value: a lap money of 250,000
        // with a step of 25,000 stands at 10, and moving to 12 writes and shows 300,000. The
        // division is done in float so that it isn't cut to a whole number first. No range may
        // start below 0, as the result is cast to uint.
        void AddNumber(
            Picture icon,
            Phrase name,
            (int Min, int Max, int Step) range,
            uint value,
            Action<uint> set,
            Func<uint, string> write
        ) =>
            lines
                .AddSlider(
                    icon,
                    name,
                    (range.Min, range.Max),
                    (float)value / range.Step,
                    steps => set((uint)(steps * range.Step)),
                    steps => write((uint)(steps * range.Step))
                )
                .Sized(SliderWidth, 46)
                .WholeNumbers = true;
    }

    void AddWins(RulesConfig rules, IReadOnlyDictionary<CellType, CellData> cells)
    {
        Add(Emoji.Houses, Locales.GameUI.QuickSettingsTxtLineMonopoly, WinConditionType.LineMonopolyExceptServices);
        if (cells.ContainsKey(CellType.Resort))
            Add(Emoji.BeachWithUmbrella, Locales.GameUI.QuickSettingsTxtResortMonopoly, WinConditionType.ResortsMonopoly);
        Add(Emoji.Crown, Locales.GameUI.QuickSettingsTxtTripleMonopoly, WinConditionType.TrippleMonopoly);

        void Add(Picture art, Phrase name, WinConditionType condition)
        {
            var way = Kit.Hollow(_wins, Radius.Button).Sized(0, WinHeight).Object;
            Kit.Art(way, art, 108).At(0, .5f, 20, -2);
            Kit.Text(way, TextStyle.Name with { Wraps = true }, name).Beside().Fill(148, 0, 132, 0);
            // The list is read again at each change, so what other toggles have written meanwhile
            // is kept. With makes a new sorted list without doubles instead of editing the old
            // one; switching on a condition that is already there changes nothing.
            Kit.Toggle(way, rules.WinConditions.Contains(condition))
                .At(1, .5f, -24, 0)
                .Changed.Keep(isOn => rules.WinConditions = With(rules.WinConditions, condition, isOn));
        }
    }

    /// <summary>In the order in which they apply.</summary>
    static IReadOnlyList<T> With<T>(IEnumerable<T> chosen, T item, bool isOn) =>
        [.. (isOn ? chosen.Append(item) : chosen.Where(other => !Equals(other, item))).Distinct().Order()];

    static void AddSwitches(UserMapData map, IReadOnlyDictionary<CellType, CellData> cells, OptionLines lines)
    {
        var (rules, settings) = (map.RulesConfig, map.RulesConfig.GeneralSettings);
        // Both jail rules hang on this: a board without a trap cell gets neither line, and what
        // its config says about them stays as it is.
        bool hasTrap = cells.Keys.Any(CellsUtils.IsTrap);
        Add(Symbol.RepeatFill, Locales.GameUI.QuickSettingsTxtThrowDiceAgainIfEqual, Has(ThrowDiceRule.ThrowDiceAgainIfEquals));
        if (hasTrap)
            Add(
                Symbol.LockSimpleFill,
                Locales.GameUI.QuickSettingsTxtSendToJjailForManyPairs,
                Has(ThrowDiceRule.SendPlayerToJailIfTooManyEquals)
            );
        if (hasTrap)
            Add(
                Symbol.CoinsFill,
                Locales.GameUI.QuickSettingsTxtJailedPlayersGetRent,
                (settings.CanJailedPlayersReceiveRent, isOn => settings.CanJailedPlayersReceiveRent = isOn)
            );
        // Asks the cards, not the cells: the line appears only if the deck holds at least one of
        // these two birthday cards.
        if (map.CardsConfig.Entries.Any(card => card.CardType is CardType.HappyBirthday or CardType.HappyBirthdayRandom))
            Add(
                Symbol.CardsFill,
                Locales.GameUI.QuickSettingsTxtChanceCardsCanBankrupt,
                (settings.CanCardsForcePay, isOn => settings.CanCardsForcePay = isOn)
            );
        Add(Symbol.RobotFill, Locales.GameUI.QuickSettingsTxtBotCanBuild, (settings.CanBotsBuild, isOn => settings.CanBotsBuild = isOn));
        // The phrase names the city's highest level, whose index is the count less one: of five
        // levels, index 4.
        if (cells.TryGetValue(CellType.City, out var city))
            Add(
                Symbol.BuildingsFill,
                Locales.GameUI.QuickSettingsTxtCanBuildHotelsDirectly(
                    CellNameUtil.GetLevelNameKey(city, city.LevelSettingsArray.Count - 1)
                ),
                (settings.CanBuildHotelsDirectly, isOn => settings.CanBuildHotelsDirectly = isOn)
            );

        void Add(Picture icon, Phrase name, (bool Value, Action<bool> Set) rule) => lines.AddSwitch(icon, name, rule.Value, rule.Set);

        (bool, Action<bool>) Has(ThrowDiceRule rule) =>
            (rules.ThrowDiceRules.Contains(rule), isOn => rules.ThrowDiceRules = With(rules.ThrowDiceRules, rule, isOn));
    }

    [Template(WindowNames.UIMapQuickSettingsView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIMapQuickSettingsView>();
        var body = view.Frame(Locales.GameUI.QuickSettingsTxtHeader, Width).Body;
        // The frame's body has to bring a ColumnLayout of its own; without one this fails on null.
        body.Get<ColumnLayout>()!.Spacing = Space.Gutter;
        SceneObject AddRow(string name)
        {
            var parts = body.AddRect(name);
            var row = parts.Add<RowLayout>();
            (row.Spacing, row.StretchesWidth, row.StretchesHeight) = (Space.Gutter, true, true);
            return parts;
        }
        view._wins = AddRow("Wins");
        var columns = AddRow("Columns");
        SceneObject AddColumn()
        {
            var column = Kit.Hollow(columns, Radius.Button).Object;
            column.Add<ColumnLayout>().Padding = new Padding(Space.Normal, Space.Small);
            return column;
        }
        (view._numbers, view._switches) = (AddColumn(), AddColumn());
    }
}
