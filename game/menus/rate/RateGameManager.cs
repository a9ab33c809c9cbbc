namespace Mercavia;

/// <summary>Knows when a player may be asked what he thinks of the game.</summary>
public interface IRateGameManager
{
    /// <summary>He has answered.</summary>
    void NeverShowRateGame();
}

/// <inheritdoc cref="IRateGameManager"/>
public sealed class RateGameManager(IContext context) : Entity(context), IRateGameManager
{
    readonly int _gamesPlayedOnLastAppStart = context.Get<Variables>()!.GamesPlayed.Value;

    int _gamesPlayedWhenShown = -1;

    /// <summary>After every few matches, once each time, and never before he has played one in this run.</summary>
    public bool IsNeededToShowWindow
    {
        get
        {
            if (Variables.RateUsShown.Value || Defs?.RateWindow is not { } defs)
                return false;
            int games = Variables.GamesPlayed.Value;
            if (games == _gamesPlayedOnLastAppStart)
            {
                Log.Info("#rate.us can't show window on start");
                return false;
            }
            if (!defs.AllowedPlatforms.Contains(GameService.GetSocialType()))
            {
                Log.Info("#rate.us not allowed platform");
                return false;
            }
            if (games == _gamesPlayedWhenShown)
                return false;
            return defs.GamesToNextShow == 0 || defs.GamesToNextShow > 0 && games % defs.GamesToNextShow == 0;
        }
    }

    public void NoteShown() => _gamesPlayedWhenShown = Variables.GamesPlayed.Value;

    public void NeverShowRateGame() => Variables.RateUsShown.Value = true;
}
