/*
 * Holds a letter form that comes in two shapes, one for each template. BuildSendLog adds a field
 * for a description, while BuildTransferIssue puts an explaining text in its place; both then call
 * AddEmail for the address and the two buttons. _descriptionField is therefore null in the second
 * shape, and UISendLogController learns from a null DescriptionChanged that there is no
 * description to wait for.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A letter to those who run the game.</summary>
public sealed class UISendLogView : UIWindowCommonView
{
    const float Width = 760,
        DescriptionHeight = 190;

    InputField _emailInputField = null!;
    /// <summary>
    /// Null in the transfer form, so it has to be read with a null check, unlike the fields that
    /// AddEmail fills.
    /// </summary>
    InputField? _descriptionField;
    TileButton _submitBtn = null!,
        _cancelBtn = null!;

    public string UserEmail => _emailInputField.Content;

    /// <summary>
    /// Empty where there is no field, so callers can measure its length without asking which form
    /// is open.
    /// </summary>
    public string ProblemDescription => _descriptionField?.Content ?? "";

    /// <summary>Nothing where no description is asked for.</summary>
    public Signal<string>? DescriptionChanged => _descriptionField?.Changed;

    public void EnableSubmitButton(bool isActive) => _submitBtn.Interactable = isActive;

    /// <summary>
    /// Both forms use the same two event sources; the id ties the presses to the window that was
    /// opened with it.
    /// </summary>
    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _submitBtn.BindSource(binder, EventSource.WndSendLogBtn, id);
        _cancelBtn.BindSource(binder, EventSource.WndCancelSendLogBtn, id);
    }

    [Template(WindowNames.UISendLogView)]
    static void BuildSendLog(SceneObject root)
    {
        var view = root.Add<UISendLogView>();
        var body = view.Frame(Locales.GameUI.SendLogBtnLog, Width).Body;
        Kit.Text(body, TextStyle.Strong, Locales.GameUI.SendLogProblemDecsription);
        view._descriptionField = Kit.Field(body).Sized(0, DescriptionHeight);
        view._descriptionField.Multiline = true;
        // A text of several lines starts at the top left. The margins are set on the label's
        // parent, not on the label itself.
        view._descriptionField.Label!.Aligned(Alignment.UpperLeft).Object.Parent!.Rect.Fill(22, 14, 26, 14);
        view._descriptionField.Object.Add<InputFieldScrollbarVisibilityController>();
        view._descriptionField.Object.Add<RtlInputFixer>();
        view.AddEmail(body, Locales.GameUI.SendLogBtnOk);
    }

    [Template(WindowNames.UIAppleTransferIssueWindow)]
    static void BuildTransferIssue(SceneObject root)
    {
        var view = root.Add<UISendLogView>();
        var body = view.Frame(Locales.GameUI.AppleTransferAccountIssueHeader, Width).Body;
        Kit.Body(body, Locales.GameUI.AppleTransferAccountIssueDescription);
        view.AddEmail(body, Locales.GameUI.AppleTransferAccountIssueSendButton);
    }

    /// <summary>
    /// Each template must call this, because UserEmail, EnableSubmitButton and
    /// BindInteractiveUIElements use the field and buttons made here without a null check. It comes
    /// last in both, after the parts that are peculiar to the form; only the words on the submit
    /// button differ.
    /// </summary>
    void AddEmail(SceneObject body, Phrase send)
    {
        Kit.Text(body, TextStyle.Strong, Locales.GameUI.SendLogPlayerEmail);
        _emailInputField = Kit.Field(body);
        var answers = body.AddRect("Answers");
        var row = answers.Add<RowLayout>();
        (row.Spacing, row.StretchesWidth, row.Padding) = (Space.Gutter, true, new Padding(0, Space.Normal, 0, 0));
        _cancelBtn = Kit.Button(answers, Glaze.Shell, Locales.GameUI.GuiBtnCancel).Sized(0, 76);
        _submitBtn = Kit.Button(answers, Glaze.Sun, send).Sized(0, 76);
    }
}
