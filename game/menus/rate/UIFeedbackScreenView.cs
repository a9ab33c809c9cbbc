/*
 * Lets the player write a letter and offers the button that submits it. Build lays out the
 * parrot's stage, the field and the button; Show puts him into the field, and InputFieldContent
 * gives the text to the controller when the button is pressed.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A letter to those who make the game. The parrot takes it along.</summary>
public sealed class UIFeedbackScreenView : UIWindowCommonView
{
    const int LongestLetter = 500;

    InputField _inputField = null!;
    TileButton _submitButton = null!;

    public string InputFieldContent => _inputField.Content;

    public override void Show()
    {
        base.Show();
        // After base.Show, so that the window is shown before editing starts.
        _inputField.Edit();
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        // No id is passed, though the method gets one: the controller binds this source without it
        // too, and both sides have to match.
        _submitButton.BindSource(binder, EventSource.WndFeedbackSubmitButton);
    }

    [Template(WindowNames.UIFeedbackScreen)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIFeedbackScreenView>();
        var body = view.Frame(Locales.GameUI.RateUsBtnFeedback, 1280, 820).Body;
        // 420 wide and 24 of gap put the right side at 444.
        var stage = Kit.Surface(body, new TileLook(Glaze.Sea, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(0, 0, 420, 672)
            .Object;
        Kit.Surface(stage, new GlowLook(SkiaSharp.SKColors.White.Faint(.8f))).At(.5f, 0, 0, 50, 560, 560);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 330, 400, 200);
        Kit.Art(stage, Emoji.Parrot, 370).At(.5f, 0, 0, 54);
        Kit.Text(stage, TextStyle.Name with { Wraps = true }, Locales.GameUI.RateUsTxtFeedback)
            .On(Glaze.Sea)
            .Aligned(Alignment.Center)
            .Place(60, 556, 300, 88);
        view._inputField = Kit.LetterField(body, default, LongestLetter).Place(444, 0, 772, 520);
        view._inputField.Object.Add<InputFieldScrollbarVisibilityController>();
        view._inputField.Object.Add<RtlInputFixer>();
        view._submitButton = Kit.Button(body, Glaze.Sun, Locales.GameUI.ReportBtnText, Symbol.PaperPlaneTiltFill).Place(444, 548, 772, 120);
    }
}
