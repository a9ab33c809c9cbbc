namespace Mercavia;

/// <summary>Shows the busy spinner for a reason, as a step of a flow.</summary>
public sealed class ShowSpinnerCommand(IContext context, SpinnerFlag flag) : Command(context)
{
    protected override void OnExecute(object?[] args) =>
        new CallMethodCommand(Context, $"show {flag}", () => UIRoot.ShowSpinner(flag)).OnDone(Complete).Execute();
}
