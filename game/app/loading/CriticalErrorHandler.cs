namespace Mercavia;

/// <summary>Shows a dialog whose only way out is the end of the program. One is enough, however much goes wrong.</summary>
public sealed class CriticalErrorHandler(IContext context) : Entity(context), ICriticalErrorHandler
{
    bool _isEnding;

    public IVariable<bool> FatalAccountErrorVariable { get; } = new Variable<bool>("AccountFatalError");

    public void ShutdownGame(LocaleKey? description)
    {
        if (_isEnding)
            return;
        _isEnding = true;
        StartWindows.SomethingWentWrong(description ?? "network_dlg_steam_inventory_fail", World.Quit);
    }
}
