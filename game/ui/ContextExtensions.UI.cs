/*
 * Fetches the lobby's window manager, which the context must already hold.
 */
namespace Mercavia;

public static partial class ContextExtensions
{
    public static IUIManager<LogicAtomWindowLobby> GetLobbyUIManager(this IContext context) =>
        context.Get<IUIManager<LogicAtomWindowLobby>>()!;
}
