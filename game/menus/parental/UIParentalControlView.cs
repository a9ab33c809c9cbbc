/*
 * Shows the task above a row of answer buttons. The template builds both, and the setters only
 * replace their texts, so a new task reuses the same buttons and the handlers on them.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A sum, and a few answers to choose from.</summary>
public sealed class UIParentalControlView : UIWindowCommonView
{
    const int Answers = 4;
    const float Width = 550;

    AnswerVariant[] _answerVariants = [];
    Text _taskText = null!;

    public IReadOnlyList<AnswerVariant> GetAnswerVariants() => _answerVariants;

    /// <summary>
    /// Tells the caller how many answers to prepare, so that none is left over.
    /// </summary>
    public int GetAnswersCount() => _answerVariants.Length;

    public void SetAnswers(IReadOnlyList<string> answers)
    {
        // Zip ends with the shorter side: three answers for four buttons would leave the old text
        // on the last.
        foreach (var (variant, answer) in _answerVariants.Zip(answers))
            variant.SetAnswerText(answer);
    }

    public void SetTaskText(string text) => _taskText.Content = text;

    [Template(WindowNames.UIParentalControl)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIParentalControlView>();
        var body = view.Frame(Locales.GameUI.ParentalControlTitle, Width + 64, 340).Body;
        view._taskText = Kit.Text(body, TextStyle.Hero).Aligned(Alignment.Center).Place(0, 0, Width, 80);
        view._answerVariants = AnswerVariant.AddRow(body, Answers, 0, 110, Width);
    }
}
