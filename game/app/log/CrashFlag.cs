namespace Mercavia;

/// <summary>How far the last run is known to have come.</summary>
public enum CrashFlag
{
    SuccesfullyQuit = 0,
    InGame = 1,
}
