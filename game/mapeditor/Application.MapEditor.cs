/*
 * Registers the map editor's services in the context through factories, with the user map manager
 * made beforehand.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeUserGeneratedContentProvider() => Context.AddSingle(() => new UserGeneratedContentProvider(Context));

    // It begins with the sign-in, before anybody asks for it.
    partial void InitializeUserMapManager()
    {
        var manager = new UserMapManager(Context);
        Context.AddSingle(() => manager);
    }

    /// <summary>
    /// Nobody gets the broadcaster from the context: it's made after the login and not kept here.
    /// </summary>
    partial void InitializeUserMapBroadcaster() => GameService.ExecuteAfterLogin(() => _ = new UserMapBroadcaster(Context));

    partial void InitializeTournamentMapsProvider()
    {
        Context.AddSingle(() => new TournamentCustomMapsProvider(Context));
        Context.AddSingle(() => new DevTournamentMapManager(Context));
    }
}
