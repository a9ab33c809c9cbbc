namespace Mercavia.Services;

/// <summary>Items bought in a platform's own store. No such store is connected, so there is never one to convert.</summary>
static class PlatformItemFunctions
{
    [CloudFunction("consumeRememberedSteamItems")]
    static void Consume(BackendCall call) { }

    [CloudFunction("grantAllRemembered")]
    static void Grant(BackendCall call) { }
}
