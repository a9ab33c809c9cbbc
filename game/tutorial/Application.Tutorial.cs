/*
 * Registers the TutorialManager in the context, where each Entity finds it through its property.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeTutorialManager() => Context.AddSingle(() => new TutorialManager(Context));

    partial void FinishTutorial() => TutorialManager.Finish();
}

public partial class Entity
{
    public virtual TutorialManager TutorialManager => Context.Get<TutorialManager>()!;
}
