using Mercavia.Engine;

namespace Mercavia;

/// <summary>A dialog that is seen or waits for its turn. It answers once, however it ends.</summary>
public sealed class DialogHandle(DialogQueue? queue, DialogData data, Action<WindowResult>? answer) : IDisposable
{
    internal DialogData Data { get; } = data;

    /// <summary>The player hasn't answered yet.</summary>
    public bool IsOpen => queue?.Has(this) == true;

    /// <summary>Takes it back, when what it was about is over.</summary>
    public void Close(WindowResult result = WindowResult.Undefined) => queue?.End(this, result);

    /// <summary>
    /// Takes it back and answers nobody any more, for what a window asks about itself:
    /// <code>AtClose(LobbyUIManager.Ask(…));</code>
    /// </summary>
    public void Dispose()
    {
        answer = null;
        Close();
    }

    internal void Answer(World world, WindowResult result) => answer.Raise(world, result);
}

/// <summary>
/// Lets the dialogs of the menus be seen one after another. Those that end the program come before the others, and what several say at a time
/// is read once.
/// </summary>
public sealed class DialogQueue
{
    readonly World _world;
    readonly IUIManager<LogicAtomWindowLobby> _windows;
    readonly List<DialogHandle> _waiting = [];
    (DialogHandle Dialog, IWindow<LogicAtomWindowLobby> Window)? _open;

    public DialogQueue(World world, IUIManager<LogicAtomWindowLobby> windows)
    {
        (_world, _windows) = (world, windows);
        // Somebody may open that window by himself.
        windows.AfterWindowClosed += (_, _) => ShowNext();
    }

    public DialogHandle Add(DialogData data, Action<WindowResult>? answer)
    {
        var dialog = new DialogHandle(this, data, answer);
        _waiting.Add(dialog);
        ShowNext();
        return dialog;
    }

    /// <summary>Nobody is being told or asked anything, nor waits to be.</summary>
    public bool IsEmpty => _open == null && _waiting.Count == 0;

    public bool Has(DialogHandle dialog) => _open?.Dialog == dialog || _waiting.Contains(dialog);

    public void EndQuestions()
    {
        DialogHandle[] all = _open is var (open, _) ? [.. _waiting, open] : [.. _waiting];
        foreach (var dialog in all.Where(dialog => !dialog.Data.IsSentence))
            End(dialog, WindowResult.Undefined);
    }

    internal void End(DialogHandle dialog, WindowResult result)
    {
        if (_open is var (open, window) && open == dialog)
            window.Close(result);
        else if (_waiting.Remove(dialog))
            dialog.Answer(_world, result);
    }

    void ShowNext()
    {
        if (_open != null)
            return;
        if ((_waiting.Find(dialog => dialog.Data.EndsProgram) ?? _waiting.FirstOrDefault()) is not { } next)
            return;
        if (_windows.IsWindowOpened(next.Data.Window))
            return;
        _waiting.Remove(next);
        if (_windows.ShowWindow(next.Data.Window, next.Data) is not { } window)
        {
            // Whoever heard of it closed it at once.
            next.Answer(_world, WindowResult.Undefined);
            return;
        }
        _open = (next, window);
        window.OnAfterClosed(result =>
        {
            _open = null;
            DialogHandle[] answered = [next, .. _waiting.Where(dialog => dialog.Data.Repeats(next.Data))];
            _waiting.RemoveAll(answered.Contains);
            foreach (var dialog in answered)
                dialog.Answer(_world, result);
            ShowNext();
        });
    }
}
