namespace Mercavia;

/// <summary>Offers the lesson to whoever is new, or left it.</summary>
[Greeting(Greeting.Lesson)]
sealed class OfferTutorialCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args) => TutorialManager.PromptToCompleteTutorial(Complete);
}

/// <summary>Hands over what the lesson has brought.</summary>
[Greeting(Greeting.LessonPrize)]
sealed class ClaimTutorialPrizeCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args) => TutorialManager.ClaimPrize(Complete);
}
