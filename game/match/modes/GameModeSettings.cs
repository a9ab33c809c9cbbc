using System.Globalization;
using System.Runtime.CompilerServices;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The mode of one match. The room's master writes it into the properties of the room; all clients read it back from there.
/// </summary>
public sealed class GameModeSettings : IDefaultGameModeSettings
{
    readonly Dictionary<string, string> _modifications = new();

    // What it begins with is no change that anybody wants to read of.
    readonly bool _isMade;

    /// <param name="mapSettings">Kept, not copied; null for the classic map.</param>
    public GameModeSettings(IReadOnlyDictionary<string, object?>? table = null, MapSettings? mapSettings = null)
    {
        MapSettings = mapSettings ?? new MapSettings();
        UpdateByTable(table);
        _isMade = true;
    }

    /// <summary>A part of the mode changed; the room's state doesn't count.</summary>
    public event Action? Changed;

    /// <summary>Two against two, for a stake: alone, or with a friend on one's side.</summary>
    public bool ModeWithFriend
    {
        get;
        set => Set(ref field, value);
    }

    public bool ModeWithBet
    {
        get;
        set => Set(ref field, value);
    }

    public bool Tournament
    {
        get;
        set => Set(ref field, value);
    }

    public bool League
    {
        get;
        set => Set(ref field, value);
    }

    public bool ModeTwoWithTwo
    {
        get;
        set => Set(ref field, value);
    }

    public GameTimeMode TimeMode
    {
        get;
        set => Set(ref field, value);
    } = GameTimeMode.NormalGame;

    public GadgetsMode GadgetsMode
    {
        get;
        set => Set(ref field, value);
    } = GadgetsMode.Unrestricted;

    /// <summary>The bet's place in its ladder.</summary>
    public int BetIndex
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>In chips.</summary>
    public int BetValue
    {
        get;
        set => Set(ref field, value);
    }

    public MapSettings MapSettings
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>What is played, and for how much: to tell whether it's still what a player has agreed to.</summary>
    public string Terms => $"{BetValue} {TimeMode} {ModeTwoWithTwo} {GadgetsMode} {MapSettings}";

    /// <summary>Every player has staked <see cref="BetValue"/>.</summary>
    public bool IsForChips => (ModeWithBet || League) && BetValue > 0;

    /// <summary>The boosters that the league allows in which this match is played; null for any other match.</summary>
    public GadgetsCountDefinition? LeagueGadgets =>
        League && Leagues.Find(BetValue) is { } league
            ? new(LeagueDefinition.All[league].MaxGadgets, LeagueDefinition.All[league].FreeGadgets)
            : null;

    /// <summary>What is done here counts for tasks. On boards that players have made there is nothing to earn.</summary>
    public bool HasTasks => Tournament || League || !MapSettings.IsCustomMap;

    /// <summary>
    /// How the host of a private table has changed the rules of its board, as <see cref="RulesText"/> writes it. Null or empty when he hasn't.
    /// </summary>
    public string? ChosenRules
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The board that a player made, as <see cref="UserGeneratedContentMap.Pack"/> writes it, where <see cref="MapSettings"/> name such a one. So
    /// it is wherever the mode is: with who comes late or comes back, with the referee, in records. Null or empty for none.
    /// </summary>
    public string? MadeBoard
    {
        get;
        set
        {
            if (field == value)
                return;
            // Nobody wants to read it in the log.
            field = value;
            Changed?.Invoke();
        }
    }

    /// <summary>Somebody only tries out the board that he is making, alone on this machine.</summary>
    public bool IsTrial { get; set; }

    /// <summary>Its master opened this table for others, and wasn't just looking for one.</summary>
    public bool IsOpenedTable { get; set; }

    public RoomState CurrentRoomState
    {
        get;
        set
        {
            if (_isMade && field != value)
                World.Current?.Log.Info($"#room state changed: {field} -> {value}");
            field = value;
        }
    }

    public int MinPlayersCountToStart =>
        Tournament || ModeTwoWithTwo && World.Current?.Item(_ => new TestSwitch()).TeamLobby != true ? 4 : 2;

    public bool IsNoBetMode() => !ModeWithBet && !Tournament && !League;

    /// <summary>Friends wait for each other at such a table: a private one, or that of a pair.</summary>
    public bool IsAmongFriends() => ModeWithFriend || IsNoBetMode();

    /// <summary>Whoever has to wait for his first turn begins with more.</summary>
    public bool StartsWithWaitingMoney => GetModValue(ModificationConstants.MoneyModName) == "MoneyForWait";

    /// <summary>What the room says in place of the mode: a name, or a rule's value. Empty where it says nothing.</summary>
    public string GetModValue(string key)
    {
        if (!_modifications.TryGetValue(key, out string? value))
            return "";
        World.Current?.Log.Info($"Key {key} is held in _roomSettings: {value}");
        return value;
    }

    /// <summary>Adds a room property. The first value stays.</summary>
    public void AddModification<T>(string key, T value) =>
        _modifications.TryAdd(key, Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");

    /// <summary>The properties of the room.</summary>
    public Dictionary<string, object?> ToTable()
    {
        var table = new Dictionary<string, object?>
        {
            [MatchmakingConst.StateKey] = (int)CurrentRoomState,
            [MatchmakingConst.LobbyKey] = Join(Number(ModeWithBet), Number(ModeWithFriend), Number(Tournament), Number(League)),
            [MatchmakingConst.GameKey] = Join((int)GadgetsMode, (int)TimeMode, Number(ModeTwoWithTwo), BetIndex, BetValue),
            [MatchmakingConst.MapKey] = MapSettings.ToString(),
        };
        if (ChosenRules != null)
            table["C9"] = ChosenRules;
        if (MadeBoard != null)
            table["C10"] = MadeBoard;
        if (IsOpenedTable)
            table["C11"] = 1;
        foreach (var (key, value) in _modifications)
            table.TryAdd(key, value);
        return table;
    }

    /// <summary>Becomes what a room says, alike for all its clients, whenever they came: what the room doesn't say is as in a new mode.</summary>
    public void Read(IReadOnlyDictionary<string, object?> table)
    {
        var mode = new GameModeSettings(table);
        foreach (string key in ModificationConstants.AllModificationsKeys)
            _modifications.Remove(key);
        UpdateByTable(mode.ToTable());
        (ChosenRules, MadeBoard, IsOpenedTable) = (mode.ChosenRules, mode.MadeBoard, mode.IsOpenedTable);
    }

    /// <summary>Takes what a table of room properties holds. What it lacks, and what doesn't parse, stays as it is.</summary>
    public void UpdateByTable(IReadOnlyDictionary<string, object?>? table)
    {
        if (table == null)
            return;
        if (Split(table, MatchmakingConst.GameKey, 5, "game") is { } game)
        {
            // No match can be played in a mode that nobody knows.
            Read(game[0], value => GadgetsMode = Enum.IsDefined((GadgetsMode)value) ? (GadgetsMode)value : GadgetsMode);
            Read(game[1], value => TimeMode = Enum.IsDefined((GameTimeMode)value) ? (GameTimeMode)value : TimeMode);
            Read(game[2], value => ModeTwoWithTwo = value == 1);
            Read(game[3], value => BetIndex = value);
            Read(game[4], value => BetValue = value);
        }
        if (Split(table, MatchmakingConst.LobbyKey, 4, "lobby") is { } lobby)
        {
            Read(lobby[0], value => ModeWithBet = value == 1);
            Read(lobby[1], value => ModeWithFriend = value == 1);
            Read(lobby[2], value => Tournament = value == 1);
            Read(lobby[3], value => League = value == 1);
        }
        if (Split(table, MatchmakingConst.MapKey, 4, "map settings") is { } map)
            MapSettings.UpdateMapSettings(map[0], map[1], map[2], map[3]);
        if (table.GetValueOrDefault("C9") is string rules)
            ChosenRules = rules;
        if (table.GetValueOrDefault("C10") is string board)
            MadeBoard = board;
        if (table.ContainsKey("C11"))
            IsOpenedTable = true;
        if (table.GetValueOrDefault(MatchmakingConst.StateKey) is { } state)
            Read(Convert.ToString(state, CultureInfo.InvariantCulture)!, value => CurrentRoomState = (RoomState)value);
        foreach (string key in ModificationConstants.AllModificationsKeys)
            if (table.GetValueOrDefault(key) is string value)
                _modifications[key] = value;
    }

    /// <summary>Lets two players start a team match, to try out its lobby.</summary>
    public static void SetTestTeamLobbyEnabled(World world, bool enabled) => world.Item(_ => new TestSwitch()).TeamLobby = enabled;

    sealed class TestSwitch
    {
        public bool TeamLobby { get; set; }
    }

    static int Number(bool value) => value ? 1 : 0;

    static string Join(params int[] numbers) => string.Join('.', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)));

    static void Read(string text, Action<int> set)
    {
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value))
            set(value);
    }

    static string[]? Split(IReadOnlyDictionary<string, object?> table, string key, int count, string name)
    {
        if (table.GetValueOrDefault(key)?.ToString() is not { } text || string.IsNullOrWhiteSpace(text))
            return null;
        string[] parts = text.Split('.');
        if (parts.Length == count)
            return parts;
        World.Current?.Log.Error(
            $"Can't update by {name} string: chunks count ({parts.Length}) is incorrect (must be {count}). Encoded data: \n\n{text}\n\n"
        );
        return null;
    }

    void Set<T>(ref T setting, T value, [CallerMemberName] string name = "")
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;
        if (_isMade)
            World.Current?.Log.Info($"{name} changed from {setting} to {value}");
        setting = value;
        Changed?.Invoke();
    }
}
