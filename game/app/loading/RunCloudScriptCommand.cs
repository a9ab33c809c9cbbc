namespace Mercavia;

/// <summary>A step that has the backend do something and goes on, whatever comes of it.</summary>
sealed class RunCloudScriptCommand : Command
{
    readonly CloudScript _script;

    public RunCloudScriptCommand(IContext context, CloudScript script)
        : base(context)
    {
        _script = script;
        _commandKey = script.Name;
    }

    protected override void OnExecute(object?[] args) =>
        GameService.ExecuteCloudScript(
            _script
                .OnFailure(error => Log.Error($"{ConsoleHeaders.Commands} => {CommandKey}.Execute.OnError: {error}"))
                .OnAnyResult(Complete)
        );
}
