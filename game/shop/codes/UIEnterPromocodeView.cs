/*
 * Holds the typed code and shows what is wrong with it. OnCreate sets the rules for typing and
 * needs the fields that Build fills. Each change of the text clears the last error and decides
 * whether the code can be sent.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A field for a code, with what may be wrong with it.</summary>
public sealed partial class UIEnterPromocodeView : UIWindowCommonView
{
    InputField _promocodeInput = null!;
    Text _errorMessage = null!;
    TileButton _acceptPromocodeBtn = null!;
    TileButton _clearPromocodeBtn = null!;
    TileButton _pastePromocodeBtn = null!;

    public string PromocodeInput => _promocodeInput.Content;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Keeps ASCII letters, digits, '-' and '_'; a space or 'é' gives '\0' instead.
        _promocodeInput.Checks.Add((_, _, letter) => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' ? letter : '\0');
        _promocodeInput.Changed.Add(text =>
        {
            _acceptPromocodeBtn.Interactable = !string.IsNullOrWhiteSpace(text);
            // Another code, another try.
            _promocodeInput.Fault = _errorMessage.Object.Active = false;
        });
        ResetState();
        // Set outright, so the button starts disabled whether or not emptying the field raises
        // Changed.
        _acceptPromocodeBtn.Interactable = false;
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _acceptPromocodeBtn.BindSource(binder, EventSource.WndEnterPromocodeAccept, id);
        _clearPromocodeBtn.BindSource(binder, EventSource.WndEnterPromocodeClear, id);
        _pastePromocodeBtn.BindSource(binder, EventSource.WndEnterPromocodePaste, id);
    }

    public void ResetState()
    {
        SetPromocode("");
        _errorMessage.Object.Active = false;
    }

    /// <summary>
    /// Pasted codes often bring spaces along: " ABC-123 " becomes "ABC-123".
    /// </summary>
    public void SetPromocode(string text) => _promocodeInput.Content = text.Trim();

    public void ShowError(IRxLocale words)
    {
        _errorMessage.Translate(words);
        // Both marks stay until the text changes.
        _promocodeInput.Fault = _errorMessage.Object.Active = true;
    }
}
