/*
 * Where the configuration allows cheats, enables their key and shows the developers' panel each
 * time it is pressed.
 */
using R3;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeCheats()
    {
        if (!Config.Cheats)
            return;
        var key = Context.Get<IKeysController>()!.Debug.Cheats;
        key.Enable();
        key.Performed.Subscribe(_ => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDebugCheats));
    }
}
