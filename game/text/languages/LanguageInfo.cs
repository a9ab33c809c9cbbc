namespace Mercavia;

/// <summary>
/// One language of the game: its own name, which also names its table, the store's name for it, the code that goes into a player's
/// profile, and the device language that it stands for. The default value stands for no language.
/// </summary>
public readonly record struct LanguageInfo(
    string? LanguageName,
    string? SteamLanguageName,
    string? IsoLanguageName,
    DeviceLanguage DeviceLanguage
);
