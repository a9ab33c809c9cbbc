/*
 * Looks up the interface's services in the context at each access, so they must be registered
 * before use.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual IUIRoot UIRoot => Context.Get<IUIRoot>()!;

    /// <summary>Opens the windows of the menus.</summary>
    public virtual IUIManager<LogicAtomWindowLobby> LobbyUIManager => Context.Get<IUIManager<LogicAtomWindowLobby>>()!;

    public virtual IScreenManager ScreenManager => Context.Get<IScreenManager>()!;

    public virtual IWindowAggregator WindowAggregator => Context.Get<IWindowAggregator>()!;

    public virtual IWaitingThings WaitingThings =>
        Context.Single<IWaitingThings>(() =>
        {
            var things = new WaitingThings();
            // Hooked up inside the factory, so Clear is registered once per instance made, not at
            // each access.
            GameService.ExecuteAfterEachLogin(things.Clear);
            return things;
        });
}
