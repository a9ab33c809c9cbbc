/*
 * Keeps the present leagues as the backend tells them, and the one that the player has chosen.
 * RequestData asks after each login and at each new day; Take then replaces the whole set,
 * restores the choice, and has excluded players and tasks follow before it raises Changed. A match
 * is tied to its league by the stake, and its start is reported to the backend.
 */
using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <inheritdoc cref="ILeaguesService"/>
public sealed class LeaguesService : Entity, ILeaguesService
{
    readonly ReactiveProperty<ILeague?> _selected = new();
    readonly LeagueExcludingPlayersService _excluding;
    readonly LeagueTasksService _tasks;
    IReadOnlyDictionary<string, League> _leagues = new Dictionary<string, League>();

    /// <summary>Only the answer to the last question counts.</summary>
    int _questions;

    public LeaguesService(IContext context)
        : base(context)
    {
        _excluding = new LeagueExcludingPlayersService(context);
        _tasks = new LeagueTasksService(context);
        GameService.ExecuteAfterEachLogin(RequestData);
        // Each day has its quests, and each week its table.
        GameDays.Began += period =>
        {
            if (period == Period.Day)
                RequestData();
        };
        StartupManager.GameStarted += room =>
        {
            if (Find(room.GameModeSettings) is { } league)
                TrackLeagueGame(league.ID);
        };
    }

    public event Action? Changed;

    public IReadOnlyDictionary<string, League> Leagues => _leagues;

    public ReadOnlyReactiveProperty<ILeague?> SelectedLeague => _selected;

    public ILeagueExcludingPlayersService ExcludingPlayers => _excluding;

    public ILeagueTasksService Tasks => _tasks;

    public void Select(string leagueID)
    {
        // An unknown id leaves both the saved choice and the selected league as they were.
        if (_leagues.GetValueOrDefault(leagueID) is not { } league)
            return;
        Log.Info("#leagues selected league changed to: " + leagueID);
        Variables.SelectedLeague.Value = leagueID;
        _selected.Value = league;
    }

    /// <summary>
    /// The stake tells the league, so leagues have to differ in their bets: a league match for 500
    /// belongs to the one whose bet is 500.
    /// </summary>
    public ILeague? Find(GameModeSettings match) =>
        match.League ? _leagues.Values.FirstOrDefault(league => league.Bet == match.BetValue) : null;

    public void TrackLeagueGame(string leagueID)
    {
        if (_leagues.GetValueOrDefault(leagueID) is not { } league)
        {
            Log.Error($"#leagues can't track league game: no league with id '{leagueID}' was found");
            return;
        }
        // The match is added here once the backend has confirmed it, with the time of that answer;
        // after a failure it is just logged.
        GameService.ExecuteCloudScript(
            CloudScripts
                .TrackLeagueGame.WithPayload(leagueID)
                .OnSuccess(() => league.AddPlayedGame(TimeProvider.GetTime()))
                .OnFailure(error => Log.Error("#leagues failed to track played game: " + error))
        );
    }

    void RequestData()
    {
        // If question 2 is asked before 1 is answered, answer 1 finds the counter at 2 and is
        // dropped, and its failure starts no second row of retries.
        int question = ++_questions;
        string key = TitleDataKeys.Config.LeaguesCurrentIterations;
        GameService.RequestTitleData(
            [key],
            data =>
            {
                if (question == _questions && data.GetValueOrDefault(key) is { } json)
                    Take(BackendJson.Read<Dictionary<string, LeagueDefinition>>(json));
            },
            error =>
            {
                Log.Error($"#leagues failed to receive '{key}': {error}");
                if (question == _questions)
                    CoroutineManager.WaitForSeconds((float)Config.LeaguesUpdateDelay.TotalSeconds, RequestData);
            }
        );
    }

    void Take(IReadOnlyDictionary<string, LeagueDefinition> definitions)
    {
        // Sorted by bet, so that the first key, taken when the saved league is gone, is the lowest
        // stake.
        _leagues = definitions
            .OrderBy(league => league.Value.Bet)
            .ToDictionary(league => league.Key, league => new League(league.Key, league.Value));
        // Needed even when the id stays the same: the League objects are new, and SelectedLeague
        // would otherwise still hold an old one.
        Select(
            _leagues.ContainsKey(Variables.SelectedLeague.Value) ? Variables.SelectedLeague.Value : _leagues.Keys.FirstOrDefault() ?? ""
        );
        _excluding.SyncWithCurrentLeagues();
        _tasks.RequestTasks();
        // Comes last, so that listeners find the new leagues and the choice in place.
        Changed.Raise(World);
    }
}
