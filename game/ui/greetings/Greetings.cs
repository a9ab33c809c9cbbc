using System.Collections;
using System.Reflection;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Says one after another what waits to be said in the menu, as soon as the menu stands there alone. Who leaves for a table or another
/// screen hears the rest when he comes back.
/// </summary>
public sealed class Greetings(IContext context) : Entity(context)
{
    static readonly Type[] Commands =
    [
        .. typeof(Greetings)
            .Assembly.GetTypes()
            .Where(type => type.IsDefined(typeof(GreetingAttribute)))
            .OrderBy(type => type.GetCustomAttribute<GreetingAttribute>()!.Greeting),
    ];

    Routine? _round;

    public void Begin()
    {
        _round?.Stop();
        if (Context.Get<Launch>()?.Greets == true)
            _round = World.Routines.Start(Greet());
    }

    IEnumerator Greet()
    {
        foreach (var type in Commands)
        {
            yield return Wait.Until(() => IsMenuAlone);
            var command = (ICommand)Activator.CreateInstance(type, Context)!;
            command.Execute();
            yield return Wait.Until(() => command.IsCompleted);
        }
    }

    bool IsMenuAlone =>
        LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu)
        && LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndMainMenu) is not UIMainMenuController { IsLeaving: true }
        && !UIRoot.IsSpinnerVisible
        && !LobbyUIManager.HasDialogs()
        && LobbyUIManager.OpenedWindows.All(window =>
            window.TypeWindow is LogicAtomWindowLobby.WndMainMenu or LogicAtomWindowLobby.WndTopPanel
        );
}
