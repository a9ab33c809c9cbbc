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
        int left = _commands.Count;
        if (left == 0)
            Complete();
        foreach (var command in _commands.ToList())
            command.OnSuccess(board => Answer(board)).OnFailure(_ => Answer(null)).Execute();

        void Answer(ILeaderboard? board)
        {
            if (board != null)
                loaded.Add(board);
            if (--left > 0)
                return;
            _onFinish?.Invoke([.. loaded]);
            Complete();
        }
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
