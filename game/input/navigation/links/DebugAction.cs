namespace Mercavia;

/// <summary>Tells the log that something was asked for that can't be right.</summary>
[LinkAction(NavigationLink.ActionType.Debug)]
public sealed class DebugAction(string message) : NavigationAction
{
    public override void Do()
    {
        if (ActivityIndicator.IsActive)
            Log.Error(message);
    }
}
