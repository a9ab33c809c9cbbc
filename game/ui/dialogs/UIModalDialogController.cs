using Mercavia.Engine;

namespace Mercavia;

/// <summary>The message box of the menus, in three colours. Back gives its harmless answer.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndModalDialog, WindowNames.UIModalDialog)]
[LobbyWindow(LogicAtomWindowLobby.WndModalDialogRed, WindowNames.UIModalDialogRed)]
[LobbyWindow(LogicAtomWindowLobby.WndModalDialogGreen, WindowNames.UIModalDialogGreen)]
public sealed class UIModalDialogController(IContext context, string template) : Window<LogicAtomWindowLobby>(context)
{
    readonly ButtonCommandsFactory _commands = new(context);
    DialogQueue? _queue;
    DialogButtonData? _harmless;
    bool _isSentence;
    string? _sound;

    /// <summary>All dialogs wait in that of the first colour.</summary>
    internal DialogQueue Queue => _queue ??= new(World, LobbyUIManager);

    /// <summary>Questions go with what they were about; a sentence stays until it's read.</summary>
    protected override bool HasSomethingUnread => _isSentence;

    public override string? Sound => _sound;

    /// <param name="args">The <see cref="DialogData"/>.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var data = (DialogData)args[0]!;
        Log.Info($"#dialog initialize with description: {data.Description?.Key}");
        (_isSentence, _sound, _harmless) = (data.IsSentence, data.Sound, data.Harmless);
        var view = CreateView<UIModalDialog>(binder, template, GUILayer.ModalDialog);
        view.SetTitle(data.Title);
        view.SetDescription(data.Description);
        view.SetDisclamer(data.Disclamer);
        view.SetArt(data.Art);
        view.SetButtons(data, Press);
        if (data.Support)
            // The server takes reports from its players only, and somebody should read them.
            view.ShowSupport(
                Config?.DiscordUrl is { Length: > 0 } address ? () => Opener.Open(address) : null,
                Context.Get<IGameService>() is { IsLoggedIn: false } || OwnServer != null ? null : SendLog
            );
    }

    void SendLog()
    {
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndSendLog);
        Close(WindowResult.Cancel);
    }

    void Press(DialogButtonData button)
    {
        _isSentence = false;
        button.Commands.Select(_commands.Create).ToSequenceCommand().Execute(TypeWindow);
    }

    /// <summary>Where every answer changes something, Back does nothing, and doesn't reach what lies below.</summary>
    public override void Escape()
    {
        if (_harmless != null)
            Press(_harmless);
    }
}
