using Mercavia.Engine;

namespace Mercavia;

/// <summary>How long turns and matches last, and how many boosters they allow.</summary>
public sealed class GameConfig : Asset, IGameConfig
{
    Dictionary<GameTimeMode, LevelData> _levels = new();

    /// <summary>The durations of one time mode, in seconds.</summary>
    public readonly record struct LevelData(int MatchDurationInSeconds, int TurnDurationInSeconds);

    public string CatalogVersion { get; private set; } = "Default[4]";
    public int MaxPlayers { get; private set; } = 4;
    public bool TutorialMode { get; private set; }
    public bool SoundEnabled { get; private set; } = true;
    public bool MusicEnabled { get; private set; } = true;
    public int IconColorCount { get; private set; } = 6;
    public int MaxGadgetsPerQuickGame { get; private set; } = 15;
    public int MaxGadgetsPerLongGame { get; private set; } = 30;
    public int MaxGadgetsPerTournamentGame { get; private set; } = 50;

    public TimeSpan GetTurnDuration(GameTimeMode mode) => TimeSpan.FromSeconds(_levels[mode].TurnDurationInSeconds);

    public TimeSpan GetMatchDuration(GameTimeMode mode) => TimeSpan.FromSeconds(_levels[mode].MatchDurationInSeconds);

    /// <summary>How many boosters a player can use in one match, unless its league has its own number.</summary>
    public int GetMaxGadgets(GameModeSettings mode) =>
        mode switch
        {
            { GadgetsMode: GadgetsMode.NoGadgets } => 0,
            { GadgetsMode: GadgetsMode.Unrestricted } => int.MaxValue,
            { Tournament: true } => MaxGadgetsPerTournamentGame,
            { GadgetsMode: GadgetsMode.GadgetsQuick } => MaxGadgetsPerQuickGame,
            { GadgetsMode: GadgetsMode.GadgetsStandard } => MaxGadgetsPerLongGame,
            _ => Refuse(mode.GadgetsMode),
        };

    static int Refuse(GadgetsMode mode)
    {
        World.Current?.Log.Error($"Unsupported gadgets mode: {mode}");
        return 0;
    }
}
