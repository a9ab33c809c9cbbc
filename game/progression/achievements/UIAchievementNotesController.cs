namespace Mercavia;

/// <summary>Says in a match, and over its result, what the player has achieved there.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndAchievementNotes)]
public sealed class UIAchievementNotesController(IContext context, GameView match) : Window<LogicAtomWindowGameplay>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // The last ones come with the victory.
        var view = CreateView<UIAchievementNotes>(binder, UIAchievementNotes.TemplateName, GUILayer.Splash);
        // Nobody learns from it where his pawn will land.
        void Tell(Achievement achievement) => match.WhenShown(() => view.Add(achievement));
        // Matches can be shown without a player who has any.
        if (Context.Get<IAchievementManager>() is not { } achievements)
            return;
        achievements.Obtained += Tell;
        AtClose(() => achievements.Obtained -= Tell);
    }
}
