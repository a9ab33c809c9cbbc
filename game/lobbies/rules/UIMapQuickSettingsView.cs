using Mercavia.Engine;

namespace Mercavia;

/// <summary>The rules of a board in two columns: numbers, and what is on or off. What the board has no cell or card for has no line.</summary>
public sealed class UIMapQuickSettingsView : UIWindowCommonView
{
    const float Width = 1640,
        ColumnWidth = 760,
        SliderWidth = 220,
        Height = 720;

    SceneObject _numbers = null!,
        _switches = null!;

    public void ShowRules(UserMapData map, IUIBinder binder, int id, bool canChange)
    {
        var cells = map.MapConfig.AllCells.Select(cell => cell.CellData.CellType).ToHashSet();
        AddNumbers(map.RulesConfig, cells, new OptionLines(_numbers, binder, id));
        AddSwitches(map, cells, new OptionLines(_switches, binder, id));
        foreach (var column in new[] { _numbers, _switches })
        foreach (var control in column.GetAllInChildren<Selectable>())
            control.Interactable = canChange;
    }

    static void AddNumbers(RulesConfig rules, HashSet<CellType> cells, OptionLines lines)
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
        lines.AddSwitch(
            Symbol.DiceFiveFill,
            Locales.GameUI.QuickSettingsTxtGadgetsSetting,
            mode.GadgetsMode != GadgetsMode.NoGadgets,
            isOn => mode.GadgetsMode = isOn ? GadgetsMode.Unrestricted : GadgetsMode.NoGadgets
        );
        AddMoney(Symbol.MoneyWavyFill, Locales.GameUI.QuickSettingsTxtStartMoney, (1, 30, 100_000), settings.PlayerStartingMoney, value =>
            settings.PlayerStartingMoney = value
        );
        AddMoney(Symbol.HandCoinsFill, Locales.GameUI.QuickSettingsTxtLapMoney, (0, 20, 25_000), settings.PlayersLapMoney, value =>
            settings.PlayersLapMoney = value
        );
        if (cells.Contains(CellType.AliceRoom))
            AddMoney(
                Symbol.CoinsFill,
                Locales.GameUI.QuickSettingsTxtAliceKeysReward,
                (0, 20, 10_000),
                (uint)settings.RewardsForOwnedCellsOnLap.GetValueOrDefault(CellType.AliceRoom),
                value => settings.RewardsForOwnedCellsOnLap = new Dictionary<CellType, int> { [CellType.AliceRoom] = (int)value }
            );
        if (cells.Contains(CellType.Tournament))
            AddNumber(
                Symbol.RankingFill,
                Locales.GameUI.QuickSettingsTxtTournamentMultiplier,
                (0, 10, 1),
                settings.MaxTournamentModifier,
                value => settings.MaxTournamentModifier = value,
                value => $"×{value}"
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

    static void AddSwitches(UserMapData map, HashSet<CellType> cells, OptionLines lines)
    {
        var (rules, settings) = (map.RulesConfig, map.RulesConfig.GeneralSettings);
        bool hasTrap = cells.Any(CellsUtils.IsTrap);
        Add(Locales.GameUI.QuickSettingsTxtThrowDiceAgainIfEqual, Has(ThrowDiceRule.ThrowDiceAgainIfEquals));
        if (hasTrap)
            Add(Locales.GameUI.QuickSettingsTxtSendToJjailForManyPairs, Has(ThrowDiceRule.SendPlayerToJailIfTooManyEquals));
        Add(Locales.GameUI.QuickSettingsTxtLineMonopoly, Wins(WinConditionType.LineMonopolyExceptServices));
        if (cells.Contains(CellType.Resort))
            Add(Locales.GameUI.QuickSettingsTxtResortMonopoly, Wins(WinConditionType.ResortsMonopoly));
        Add(Locales.GameUI.QuickSettingsTxtTripleMonopoly, Wins(WinConditionType.TrippleMonopoly));
        if (hasTrap)
            Add(
                Locales.GameUI.QuickSettingsTxtJailedPlayersGetRent,
                (settings.CanJailedPlayersReceiveRent, isOn => settings.CanJailedPlayersReceiveRent = isOn)
            );
        if (map.CardsConfig.Entries.Any(card => card.CardType is CardType.HappyBirthday or CardType.HappyBirthdayRandom))
            Add(
                Locales.GameUI.QuickSettingsTxtChanceCardsCanBankrupt,
                (settings.CanCardsForcePay, isOn => settings.CanCardsForcePay = isOn)
            );
        Add(Locales.GameUI.QuickSettingsTxtBotCanBuild, (settings.CanBotsBuild, isOn => settings.CanBotsBuild = isOn));
        Add(
            Locales.GameUI.QuickSettingsTxtCanBuildHotelsDirectly,
            (settings.CanBuildHotelsDirectly, isOn => settings.CanBuildHotelsDirectly = isOn)
        );

        void Add(Phrase name, (bool Value, Action<bool> Set) rule) => lines.AddSwitch(default, name, rule.Value, rule.Set);

        (bool, Action<bool>) Has(ThrowDiceRule rule) =>
            (rules.ThrowDiceRules.Contains(rule), isOn => rules.ThrowDiceRules = With(rules.ThrowDiceRules, rule, isOn));

        (bool, Action<bool>) Wins(WinConditionType condition) =>
            (rules.WinConditions.Contains(condition), isOn => rules.WinConditions = With(rules.WinConditions, condition, isOn));

        // In the order in which they apply.
        static IReadOnlyList<T> With<T>(IEnumerable<T> chosen, T item, bool isOn) =>
            [.. (isOn ? chosen.Append(item) : chosen.Where(other => !Equals(other, item))).Distinct().Order()];
    }

    [Template(WindowNames.UIMapQuickSettingsView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIMapQuickSettingsView>();
        var body = view.Frame(Locales.GameUI.QuickSettingsTxtHeader, Width, Height + 160).Body;
        view._numbers = body.AddRect("Numbers");
        view._numbers.Rect.Place(0, 0, ColumnWidth, Height);
        view._switches = body.AddRect("Switches");
        view._switches.Rect.Place(Width - 64 - ColumnWidth, 0, ColumnWidth, Height);
    }
}
