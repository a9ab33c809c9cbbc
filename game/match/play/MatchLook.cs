using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds how a match looks: as its room's mode names it, in what a league, a tournament or an event wears.</summary>
/// <param name="map">The board that is played on.</param>
public sealed class MatchLook(IContext context, RoomSettings room, MapConfig map) : Entity(context)
{
    public IGameViewConfig Find() => Dress(FindViewConfig());

    // The water that an event demands shows everywhere until the match is over.
    IGameViewConfig Dress(IGameViewConfig config)
    {
        var mode = room.GameModeSettings;
        if (
            (
                mode.Tournament ? TournamentManager.Tournament?.Data.Look
                : mode.League ? LeaguesService.Find(mode)?.Map
                : null
            ) is
            { } look
        )
        {
            Log.Info($"#gameview modifying gameview with {(mode.Tournament ? "tournament data" : "league data")}");
            config = config.Dress(World, look);
            AudioManager?.SetMusicCollection([look.Music]);
        }
        if (!string.IsNullOrWhiteSpace(config.EnforcedBackgroundId))
            SelectedBackgroundProvider.TryTemporarySelect(0, config.EnforcedBackgroundId);
        return config;
    }

    GameViewConfig FindViewConfig()
    {
        string modified = room.GameModeSettings.GetModValue(ModificationConstants.GameViewModName);
        var settings = room.GameModeSettings.MapSettings;
        string name =
            modified.Length > 0 ? modified
            : settings.IsCustomMap ? $"GameViewConfig_{OwnBoards.ThemeOf(map)}"
            : settings.GameViewName;
        // The room can name anything.
        if (name.StartsWith("GameViewConfig_") && ResourceManager.Load<GameViewConfig>(name) is { } config)
        {
            Log.Info(
                (
                    modified.Length > 0
                        ? "#gameview loaded GameView from playfab modifications: "
                        : "#gameview no GameView modifications. using from room map: "
                ) + name
            );
            return config;
        }
        name = ModificationConstants.DefaultGameViewName;
        Log.Info("#gameview no GameView modifications. using default: " + name);
        return ResourceManager.Load<GameViewConfig>(name)!;
    }
}
