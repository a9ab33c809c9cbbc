/*
 * Turns each dialog button's command value into an object that closes the dialog, opens another
 * window or leaves the program. A command finds its dialog in the first argument of its execution,
 * through DialogOf, and falls back to WndModalDialog. It calls Complete as its last step, which
 * lets the next command of the button run; quitting leaves that out.
 */
namespace Mercavia;

/// <summary>Makes what the buttons of dialogs say into commands. Each is told the dialog that its button stood on.</summary>
public sealed class ButtonCommandsFactory(IContext context) : Entity(context), IFactory<ButtonCommands, ICommand>
{
    /// <summary>
    /// Both cancel commands answer No, just as Close does. Undefined and values without a case of
    /// their own close the dialog with WindowResult.Undefined.
    /// </summary>
    public ICommand Create(ButtonCommands command) =>
        command switch
        {
            ButtonCommands.Confirm => new ButtonCommandCloseWindow(Context, WindowResult.Yes),
            ButtonCommands.Close or ButtonCommands.CancelOpenGoldStore or ButtonCommands.CancelOpenChipsStore =>
                new ButtonCommandCloseWindow(Context, WindowResult.No),
            ButtonCommands.OpenStore => new ButtonCommandOpenStore(Context),
            ButtonCommands.OpenGoldStore => new ButtonCommandOpenGoldStore(Context),
            ButtonCommands.OpenChipStore => new ButtonCommandOpenChipsStore(Context),
            ButtonCommands.OpenMailbox => new ButtonCommandOpenMailbox(Context),
            ButtonCommands.ApplicationQuit => new ButtonCommandApplicationQuit(Context),
            ButtonCommands.MainMenu => new ButtonCommandOpenMainMenu(Context),
            _ => new ButtonCommandCloseWindow(Context, WindowResult.Undefined),
        };
}

/// <summary>What a button does, to the dialog on which it stood and elsewhere.</summary>
public abstract class ButtonCommand(IContext context) : Command(context)
{
    /// <summary>
    /// The pattern fails for null, for an empty array and for a first argument of another type; all
    /// of these give WndModalDialog.
    /// </summary>
    protected static LogicAtomWindowLobby DialogOf(object?[] args) =>
        args is [LogicAtomWindowLobby dialog, ..] ? dialog : LogicAtomWindowLobby.WndModalDialog;
}

/// <summary>Closes the dialog with an answer.</summary>
public sealed class ButtonCommandCloseWindow(IContext context, WindowResult result) : ButtonCommand(context)
{
    protected override void OnExecute(object?[] args)
    {
        LobbyUIManager.CloseWindow(DialogOf(args), result);
        Complete();
    }
}

/// <summary>
/// Closes the dialog without passing an answer, then shows the store without waiting for a
/// callback.
/// </summary>
public sealed class ButtonCommandOpenStore(IContext context) : ButtonCommand(context)
{
    protected override void OnExecute(object?[] args)
    {
        LobbyUIManager.CloseWindow(DialogOf(args));
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndStore);
        Complete();
    }
}

/// <summary>The store comes when the dialog is gone.</summary>
public sealed class ButtonCommandOpenGoldStore(IContext context) : ButtonCommand(context)
{
    protected override void OnExecute(object?[] args)
    {
        // An open dialog shows the store from its closing callback. One that isn't open has
        // nothing to wait for, so the store is shown at once.
        if (LobbyUIManager.IsWindowOpened(DialogOf(args)))
            LobbyUIManager.GetWindow(DialogOf(args)).Close(() => LobbyUIManager.ShowGoldStore());
        else
            LobbyUIManager.ShowGoldStore();
        // Reached without waiting for the callback, so the next command may start before the store
        // is shown.
        Complete();
    }
}

/// <summary>
/// Closes the gold store as well as the dialog, which answers Yes, before the chips store is shown.
/// </summary>
public sealed class ButtonCommandOpenChipsStore(IContext context) : ButtonCommand(context)
{
    protected override void OnExecute(object?[] args)
    {
        LobbyUIManager.CloseGoldStore();
        LobbyUIManager.CloseWindow(DialogOf(args), WindowResult.Yes);
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndChipsStore);
        Complete();
    }
}

/// <summary>
/// Closes the dialog with Yes before showing WndNotifications.
/// </summary>
public sealed class ButtonCommandOpenMailbox(IContext context) : ButtonCommand(context)
{
    protected override void OnExecute(object?[] args)
    {
        LobbyUIManager.CloseWindow(DialogOf(args), WindowResult.Yes);
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndNotifications);
        Complete();
    }
}

/// <summary>
/// Ignores its arguments and closes no dialog by itself; it leaves the way home to ScreenManager.
/// </summary>
public sealed class ButtonCommandOpenMainMenu(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        ScreenManager.HomeNavigation();
        Complete();
    }
}

/// <summary>Ends the program. It never completes, so that nothing after it runs.</summary>
public sealed class ButtonCommandApplicationQuit(IContext context) : ButtonCommand(context)
{
    protected override void OnExecute(object?[] args)
    {
        // The dialog is closed before the program is told to quit, with no answer passed.
        LobbyUIManager.CloseWindow(DialogOf(args));
        World.Quit();
    }
}
