using Mercavia.Cheats;

namespace Mercavia;

/// <summary>Presses what lies under something else, or what a player can't reach yet.</summary>
static class BindingCheats
{
    [Cheat("Windows/Press")]
    static void Press(Entity game, EventSource control, string id = "0")
    {
        var match = game.Context.Get<IUIManager<LogicAtomWindowGameplay>>()?.UIBinder;
        (match?.GetBindedSource(control, id) == null ? game.LobbyUIManager.UIBinder : match).OnEvent(control, id);
    }
}
