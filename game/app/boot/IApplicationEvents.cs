namespace Mercavia;

/// <summary>What happens to the program as a whole.</summary>
public interface IApplicationEvents
{
    event EventHandler ApplicationQuit;

    /// <summary>True when the program goes to sleep.</summary>
    event EventHandler<bool> ApplicationPause;

    /// <summary>True when the program gains the user's attention.</summary>
    event EventHandler<bool> ApplicationFocusChanged;
}
