using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Decides for everybody on the board of the lesson, as its steps say. A board that asks for something else than the next step has, as after a
/// change of prices, ends the lesson with an error.
/// </summary>
public sealed class TutorialModelReConstructor : IPlayerDecisionReceiver
{
    public DecisionRequest? Request { get; private set; }

    public void Await(DecisionRequest request) => Request = request;

    public void Release() => Request = null;

    /// <summary>Hands the board what a step decides. Wait for a <see cref="Request"/> first.</summary>
    public void Apply(TutorialStepData step, IBoardManager board)
    {
        if (Request is not { } question)
            throw new TutorialScriptException(step.Id, "nobody is asked for anything");
        int seat = question.Player.NetPlayer.SlotIndex;
        if (seat != step.Player || step.Answer(question) is not { } answer)
            throw new TutorialScriptException(step.Id, $"player {seat} is asked for a {question.DecisionType.Name}, and the step has none");
        if (question.Config is CardTurnConfig)
            PutOnTop(step, board.ChanceCardProvider);
        Request = null;
        ReplayedDecisions.Tell(question.Player.Id, answer);
        question.Handler(answer);
    }

    /// <summary>Does to a board what the step would do, without showing it.</summary>
    public IEnumerator Replay(TutorialStepData step, IBoardManager board)
    {
        if (step.Type == TutorialStepType.SetupFestivals)
            new SetupFestivalCommand(board, step.Cells).Execute();
        if (!step.Decides)
            yield break;
        // The board does one thing after another.
        yield return Wait.Until(() => Request != null);
        Apply(step, board);
        yield return Wait.Until(() => Request != null);
    }

    static void PutOnTop(TutorialStepData step, ChanceCardProvider cards)
    {
        for (int i = 0; i < cards.Deck.Count; i++)
        {
            if (cards.PeekCard(0)!.CardType == step.Card)
                return;
            cards.GetCardAt(0);
        }
        throw new TutorialScriptException(step.Id, $"there is no card {step.Card} in the deck");
    }
}
