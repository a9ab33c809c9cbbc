using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// How anybody tells the player something, or asks him. While another dialog is open, the next one waits; none is lost, and each answers
/// once.
/// </summary>
public static class DialogExtensions
{
    /// <summary>Says one sentence. It stays until the player has read it, whatever closes around it.</summary>
    /// <param name="art">What it's about: a face, a thing, never just a sign.</param>
    public static DialogHandle Tell(
        this IUIManager<LogicAtomWindowLobby> manager,
        Picture art,
        IRxLocale? title,
        IRxLocale? words,
        Action? then = null
    ) => manager.Say(new DialogData(art, title), words, then);

    /// <summary>Says that something failed, or isn't possible.</summary>
    /// <param name="hint">Small print: what may help.</param>
    public static DialogHandle Complain(
        this IUIManager<LogicAtomWindowLobby> manager,
        Picture art,
        IRxLocale? title,
        IRxLocale? words,
        Action? then = null,
        IRxLocale? hint = null
    ) => manager.Say(new DialogData(art, title).OfTrouble().WithDisclamer(hint), words, then);

    static DialogHandle Say(this IUIManager<LogicAtomWindowLobby> manager, DialogData dialog, IRxLocale? words, Action? then) =>
        manager.Tell(dialog.WithDescription(words).WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close), _ => then?.Invoke());

    /// <summary>Asks for yes or no. Whatever closes the windows of its place closes it too, and means no.</summary>
    public static DialogHandle Ask(
        this IUIManager<LogicAtomWindowLobby> manager,
        Picture art,
        IRxLocale? title,
        IRxLocale? question,
        Action yes,
        Action? no = null
    ) => manager.Ask(new DialogData(art, title).WithDescription(question), yes, no);

    /// <summary>Asks for yes or no in another colour, or with more to say.</summary>
    /// <param name="question">Has no buttons yet.</param>
    public static DialogHandle Ask(this IUIManager<LogicAtomWindowLobby> manager, DialogData question, Action yes, Action? no = null) =>
        manager.Tell(
            question.WithButton(Locales.GameUI.GuiBtnYes, ButtonCommands.Confirm).WithButton(Locales.GameUI.GuiBtnNo, ButtonCommands.Close),
            answer => (answer == WindowResult.Yes ? yes : no)?.Invoke()
        );

    /// <summary>Asks for yes or no only for as long as it's true what he would say yes to.</summary>
    public static DialogHandle AskWhile(this Entity services, Func<bool> isTrue, DialogData question, Action yes)
    {
        var dialog = services.LobbyUIManager.Ask(question, () =>
        {
            if (isTrue())
                yes();
        });
        services.CoroutineManager.StartCoroutine(End());
        return dialog;

        IEnumerator End()
        {
            yield return Wait.While(() => dialog.IsOpen && isTrue());
            dialog.Dispose();
        }
    }

    /// <summary>Takes back all that is asked, as when the player leaves the place where it mattered. What is only said stays.</summary>
    public static void EndQuestions(this IUIManager<LogicAtomWindowLobby> manager) =>
        (manager.GetWindow(LogicAtomWindowLobby.WndModalDialog) as UIModalDialogController)?.Queue.EndQuestions();

    /// <summary>Something is being said or asked. Between two dialogs, too, when none is seen.</summary>
    public static bool HasDialogs(this IUIManager<LogicAtomWindowLobby> manager) =>
        manager.GetWindow(LogicAtomWindowLobby.WndModalDialog) is UIModalDialogController { Queue.IsEmpty: false };

    /// <summary>Shows a dialog with buttons of its own.</summary>
    /// <param name="answer">Hears once how it was closed.</param>
    public static DialogHandle Tell(this IUIManager<LogicAtomWindowLobby> manager, DialogData dialog, Action<WindowResult>? answer = null)
    {
        if (manager.GetWindow(LogicAtomWindowLobby.WndModalDialog) is UIModalDialogController first)
            return first.Queue.Add(dialog, answer);
        // Where nobody looks, nobody answers.
        answer?.Invoke(WindowResult.Undefined);
        return new DialogHandle(null, dialog, null);
    }
}
