namespace Mercavia;

/// <summary>Why the busy spinner shows. It stays as long as any reason is left.</summary>
public enum SpinnerFlag
{
    ConnectScreen = 0,
    Reconnect = 1,
    Purchase = 2,
    TakeItem = 3,
    Linking = 4,
    InitSubsystem = 5,
    Log = 6,
    Order = 7,
    Result = 8,
    Travel = 9,
}
