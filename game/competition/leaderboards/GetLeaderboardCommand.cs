/*
 * Wraps one call of LeaderboardService.Read in a command. Version and callbacks are set by chained
 * calls, and either answer runs its callbacks and then completes the command. Completing and
 * disposing both drop the callbacks and set a flag, so that an answer that comes later goes
 * unheard.
 */
namespace Mercavia;

/// <summary>Reads one leaderboard. Callbacks may be added while it's on its way.</summary>
public sealed class GetLeaderboardCommand(IContext context, string leaderboard) : Command(context)
{
    Action<ILeaderboard>? _onSuccess;
    Action<string>? _onFailure;
    int _version;
    bool _isOver;

    public string Leaderboard => leaderboard;

    /// <summary>Of which day, week or month; 0 for the present one.</summary>
    public GetLeaderboardCommand OfVersion(int version)
    {
        // Negative numbers count as 0, so -1 also asks for the present one.
        _version = Math.Max(0, version);
        return this;
    }

    public GetLeaderboardCommand OnSuccess(Action<ILeaderboard> callback)
    {
        _onSuccess += callback;
        return this;
    }

    public GetLeaderboardCommand OnFailure(Action<string> callback)
    {
        _onFailure += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        _isOver = false;
        LeaderboardService.Read(
            Leaderboard,
            _version,
            board =>
            {
                if (_isOver)
                    return;
                Log.Info($"#leaderboards has been loaded: {Leaderboard} (version: {board.Version})");
                // Runs before Complete, whose clean-up sets the callbacks to null.
                _onSuccess?.Invoke(board);
                Complete();
            },
            error =>
            {
                if (_isOver)
                    return;
                Log.Error($"#leaderboards load failed: {Leaderboard} ({error})");
                _onFailure?.Invoke(error);
                Complete();
            }
        );
    }

    protected override void OnComplete() => OnDispose();

    /// <summary>
    /// Completing comes here too, so a further run needs its callbacks added anew.
    /// </summary>
    protected override void OnDispose() => (_onSuccess, _onFailure, _isOver) = (null, null, true);
}
