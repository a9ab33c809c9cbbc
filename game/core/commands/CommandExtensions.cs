namespace Mercavia;

/// <summary>Lets a command be built, watched and executed in one expression.</summary>
public static class CommandExtensions
{
    public static T OnDone<T>(this T command, EventHandler handler)
        where T : ICommand
    {
        command.Done += handler;
        return command;
    }

    public static T OnDone<T>(this T command, Action? callback)
        where T : ICommand
    {
        command.Done += (_, _) => callback?.Invoke();
        return command;
    }
}
