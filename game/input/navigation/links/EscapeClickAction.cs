namespace Mercavia;

/// <summary>Does what the Back key does: ends what the control has open, else closes the highest window.</summary>
[LinkAction(NavigationLink.ActionType.EscapeClick)]
public sealed class EscapeClickAction : NavigationAction
{
    public override void Do()
    {
        if (World.Selection.CanCancel)
            World.Selection.Cancel();
        // Whoever takes the key for a while means the button too.
        else if (
            Context.Instance.Get<IKeysController>() is not { Global.Back.IsEnabled: false }
            && Context.Instance.Get<IUIManager<LogicAtomWindowLobby>>()?.EscapeTopWindow() != true
        )
            Context.Instance.Get<IUIManager<LogicAtomWindowGameplay>>()?.EscapeTopWindow();
    }
}
