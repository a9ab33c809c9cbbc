/*
 * Holds the dialog with the key field and its two buttons. The controller listens to
 * TextFieldUpdated, writes corrections back with SetText and switches the submit button.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A field for a key, with submit and cancel.</summary>
public sealed class UISubmitKeyView : UIWindowCommonView
{
    InputField _textField = null!;
    TileButton _yesButton = null!,
        _noButton = null!;

    public Signal<string> TextFieldUpdated => _textField.Changed;

    public void SetText(string text) => _textField.Content = text;

    public void EnableSubmit(bool isAvailable) => _yesButton.Interactable = isAvailable;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        // Both buttons are bound under the window's id, and the controller has to bind its actions
        // with the same id.
        _yesButton.BindSource(binder, EventSource.WndSubmitKeySubmit, id);
        _noButton.BindSource(binder, EventSource.WndSubmitKeyCancel, id);
    }

    [Template(WindowNames.UISubmitKey)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UISubmitKeyView>();
        var dialog = view.Ask(Emoji.Key, Locales.GameUI.MainmenuEnterTableid, "");
        // The dialog's text line is not needed, but it still marks the place at which the field
        // goes in.
        dialog.Words.Object.Active = false;
        view._textField = Kit.Field(dialog.Object);
        // Moves the field directly behind the hidden line.
        view._textField.Object.SiblingIndex = dialog.Words.Object.SiblingIndex + 1;
        view._noButton = dialog.Answer(Glaze.Shell, Locales.GameUI.GuiBtnCancel);
        view._yesButton = dialog.Answer(Glaze.Sun, Locales.GameUI.GuiBtnJoin);
    }
}
