namespace Mercavia;

/// <summary>Shows the busy spinner for a reason, as a step of a flow.</summary>
public sealed class ShowSpinnerCommand(IContext context, SpinnerFlag flag) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        UIRoot.ShowSpinner(flag);
        Complete();
    }
}
