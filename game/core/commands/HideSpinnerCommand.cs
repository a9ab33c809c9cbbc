namespace Mercavia;

/// <summary>Takes a reason for the busy spinner back, as a step of a flow.</summary>
public sealed class HideSpinnerCommand(IContext context, SpinnerFlag flag) : Command(context)
{
    protected override void OnExecute(object?[] args) =>
        new CallMethodCommand(Context, $"hide {flag}", () => UIRoot.HideSpinner(flag)).OnDone(Complete).Execute();
}
