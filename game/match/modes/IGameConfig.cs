namespace Mercavia;

/// <summary>The limits of a match, and what this edition of the game is.</summary>
public interface IGameConfig
{
    /// <summary>The backend's catalogue of goods that this game sells from.</summary>
    string CatalogVersion { get; }

    int MaxPlayers { get; }

    bool TutorialMode { get; }

    bool SoundEnabled { get; }

    bool MusicEnabled { get; }

    int IconColorCount { get; }

    int MaxGadgetsPerQuickGame { get; }

    int MaxGadgetsPerLongGame { get; }

    int MaxGadgetsPerTournamentGame { get; }

    TimeSpan GetTurnDuration(GameTimeMode mode);

    TimeSpan GetMatchDuration(GameTimeMode mode);
}
