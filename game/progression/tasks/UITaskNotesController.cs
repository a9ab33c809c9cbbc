namespace Mercavia;

/// <summary>
/// Says in a match which tasks of the day it moves: when the first step is done, and when the last one is. What lies between isn't news.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndTaskNotes)]
public sealed class UITaskNotesController(IContext context, GameView match) : Window<LogicAtomWindowGameplay>(context)
{
    readonly HashSet<string> _begun = [];

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _begun.Clear();
        var view = CreateView<UITaskNotes>(binder, UITaskNotes.TemplateName, GUILayer.TopWindows);
        void Tell(DailyTaskData task)
        {
            bool isFirst = _begun.Add(task.ID);
            if (!isFirst && !task.IsCompleted)
                return;
            var note = new TaskNote(task.ID, task.Description, task.Has, task.Needs);
            // Nobody learns from it where his pawn will land.
            match.WhenShown(() => view.Add(note));
        }
        // Matches can be shown without a player who has any.
        if (Context.Get<IDailyTaskManager>() is not { } tasks)
            return;
        tasks.Moved += Tell;
        AtClose(() => tasks.Moved -= Tell);
    }
}
