/*
 * Shows a window with a sum and a row of answers, and runs the given action only after a right
 * one. Ask builds the window, a chosen answer leads to Answer, and that either asks anew or closes
 * and goes on. The model carries the task from the drawing to the check.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps small children from what lies behind it, before there are windows. A wrong answer brings the next sum.</summary>
sealed class ATPParentalControlView(SceneObject root, Action passed)
{
    const int Answers = 4;
    const float Width = 630,
        Height = 360,
        Margin = 40,
        Inner = Width - 2 * Margin;

    readonly ParentalControlModel _model = new(root.World);
    SceneObject? _window;

    public void Ask()
    {
        // A wrong answer leads back here with the old window still open.
        _window?.Destroy();
        _window = root.AddRect("ParentalControl");
        _window.Rect.Fill();
        _window.Add(new Exit(Close));
        Kit.Veil(_window);
        var paper = Kit.Panel(_window).At(.5f, .5f, 0, 0, Width, Height).Object;
        Kit.Heading(paper, Locales.GameUI.ParentalControlTitle).Aligned(Alignment.Center).Place(Margin, 36, Inner, 48);
        // Comes before the text and the answers are read, since both belong to the current task.
        _model.GenerateNewTask();
        Kit.Text(paper, TextStyle.Hero, _model.GetCurrentTask()).Aligned(Alignment.Center).Place(Margin, 110, Inner, 80);
        foreach (
            var (variant, answer) in AnswerVariant.AddRow(paper, Answers, Margin, 240, Inner).Zip(_model.GetNewAnswerVariants(Answers))
        )
        {
            variant.SetAnswerText(answer);
            variant.AnswerSelected += Answer;
        }
        Kit.CloseTile(paper).Clicked.Add(Close);
    }

    void Answer(string answer)
    {
        if (!_model.CheckAnswer(answer))
        {
            Ask();
            return;
        }
        Close();
        passed();
    }

    /// <summary>
    /// Leaving by the tile or by cancel ends here, without the passed action.
    /// </summary>
    void Close() => _window?.Destroy();

    /// <summary>Escape and its button on a gamepad close the window.</summary>
    sealed class Exit(Action close) : Component, ICancel
    {
        public bool CanCancel => true;

        public void OnCancel() => close();
    }
}
