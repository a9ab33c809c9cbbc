/*
 * Makes one GetLeaderboardCommand for each usable name and runs them through a
 * ParallelSequenceCommand. Each success puts its board into a shared list; a failed read completes
 * too and is merely missing there. When all are done, the callbacks get the list as an array and
 * this command completes.
 */
namespace Mercavia;

/// <summary>Reads several leaderboards at once, and ends when all have answered.</summary>
public sealed class GetLeaderboardsCommand(IContext context, params IEnumerable<string?> leaderboards) : Command(context)
{
    readonly List<GetLeaderboardCommand> _commands =
    [
        .. leaderboards.Where(name => !string.IsNullOrEmpty(name)).Select(name => new GetLeaderboardCommand(context, name!)),
    ];
    Action<ILeaderboard[]>? _onFinish;

    /// <inheritdoc cref="GetLeaderboardCommand.OfVersion"/>
    public GetLeaderboardsCommand OfVersion(int version)
    {
        // Has to come before executing, since each command passes its version on when it starts.
        _commands.ForEach(command => command.OfVersion(version));
        return this;
    }

    /// <summary>Gets those that came, in the order in which they did.</summary>
    public GetLeaderboardsCommand OnFinish(Action<ILeaderboard[]> callback)
    {
        _onFinish += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        var loaded = new List<ILeaderboard>();
        var all = new ParallelSequenceCommand();
        foreach (var command in _commands)
            all.Add(command.OnSuccess(loaded.Add));
        all.Done += (_, _) =>
        {
            // Without a usable name the callbacks stay silent; when every read fails they get an
            // empty array.
            if (_commands.Count > 0)
                _onFinish?.Invoke([.. loaded]);
            Complete();
        };
        all.Execute();
    }

    protected override void OnComplete()
    {
        _commands.Clear();
        _onFinish = null;
    }

    protected override void OnDispose()
    {
        _commands.ForEach(command => command.Dispose());
        OnComplete();
    }
}
