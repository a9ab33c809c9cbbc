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

    /// <summary>The button that pauses a match and goes on with it. No decision is taken by it, and nobody leaves a table by it.</summary>
    public static void Pause(World world)
    {
        if (Context.Instance.Get<IUIManager<LogicAtomWindowGameplay>>() is not { } match)
            return;
        if (match.IsWindowOpened(LogicAtomWindowGameplay.WndGamePause))
            Escape(world);
        else if (
            match.IsWindowOpened(LogicAtomWindowGameplay.WndGameHud)
            && Context.Instance.Get<IKeysController>() is not { Global.Back.IsEnabled: false }
            && Context.Instance.Get<IUIRoot>()?.GoBack() != true
        )
            match.ShowWindow(LogicAtomWindowGameplay.WndGamePause);
    }

    public static void Escape(World world)
    {
        if (world.Selection.CanCancel)
            world.Selection.Cancel();
        // Whoever takes the key for a while means the button too.
        else if (
            Context.Instance.Get<IKeysController>() is not { Global.Back.IsEnabled: false }
            && Context.Instance.Get<IUIRoot>()?.GoBack() != true
        )
            Context.Instance.Get<IUIManager<LogicAtomWindowGameplay>>()?.EscapeTopWindow();
    }
}

/// <summary>Pauses a match, or goes on with it.</summary>
[LinkAction(NavigationLink.ActionType.EscapeClick)]
public sealed class PauseAction : NavigationAction
{
    public override void Do() => EscapeClickAction.Pause(World);
}
