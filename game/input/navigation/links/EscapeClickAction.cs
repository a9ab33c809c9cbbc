using Mercavia.Engine;

namespace Mercavia;

/// <summary>Does what the Back key does: ends what the control has open, else closes the highest window. From panels it leads back to the board.</summary>
[LinkAction(NavigationLink.ActionType.EscapeClick)]
public sealed class EscapeClickAction : NavigationAction
{
    public override void Do()
    {
        if (ActivityIndicator is NavigationMap { YieldsFocus: true } && InputProvider.Of(World).CurentNavigationBoardIsActive)
            World.Selection.Select(null);
        else
            Escape(World);
    }

    public static void Escape(World world)
    {
        if (world.Selection.CanCancel)
            world.Selection.Cancel();
        // Whoever takes the key for a while means the button too.
        else if (
            Context.Instance.Get<IKeysController>() is not { Global.Back.IsEnabled: false }
            && Context.Instance.Get<IUIManager<LogicAtomWindowLobby>>()?.EscapeTopWindow() != true
        )
            Context.Instance.Get<IUIManager<LogicAtomWindowGameplay>>()?.EscapeTopWindow();
    }
}
