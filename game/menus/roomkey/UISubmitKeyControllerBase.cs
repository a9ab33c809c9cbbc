/*
 * Runs a dialog for typing a key, and leaves to its subclasses what a key looks like and what
 * happens with it. Each change of the field goes through GetCorrectedText into Key, and IsValid
 * then decides whether submit can be pressed.
 */
namespace Mercavia;

/// <summary>Asks for a key, mends it while it is typed, and takes it only when it can be one.</summary>
public abstract class UISubmitKeyControllerBase(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UISubmitKeyView _window = null!;

    /// <summary>What was typed, mended.</summary>
    protected string Key { get; private set; } = "";

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _window = CreateView<UISubmitKeyView>(binder, WindowNames.UISubmitKey, GUILayer.ModalDialog, WindowId);
        // Key and button start together: nothing is typed, so nothing can be submitted before the
        // first change.
        Key = "";
        _window.EnableSubmit(false);
        _window.TextFieldUpdated.Add(ValidateInput);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndSubmitKeySubmit, OnSubmit, WindowId);
        binder.BindAction(EventSource.WndSubmitKeyCancel, () => Close(WindowResult.Back), WindowId);
    }

    protected abstract bool IsValid(string text);

    protected abstract string GetCorrectedText(string text);

    protected abstract void OnSubmit();

    void ValidateInput(string text)
    {
        Key = GetCorrectedText(text);
        // The field is written only when the correction changed something.
        if (Key != text)
            _window.SetText(Key);
        // Judges the corrected key, which is the one OnSubmit reads, and not the raw text.
        _window.EnableSubmit(IsValid(Key));
    }
}
