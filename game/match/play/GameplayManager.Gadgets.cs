/*
 * Makes the match's gadget manager and ties its events to the view and the backend.
 */
namespace Mercavia;

public partial class GameplayManager
{
    GadgetManager CreateGadgetManager()
    {
        var gadgets = new GadgetManager(
            Context,
            RoomSettings.GameModeSettings,
            _content.Times,
            RoomSettings.GameModeSettings.LeagueGadgets
        );
        // Reads GameView anew each time: a rebuild replaces it, and it is null while the board
        // catches up.
        gadgets.NoneLeft += () => GameView?.TellThatNoGadgetsAreLeft();
        // The account refreshes only after the script succeeds; a failure is just logged.
        gadgets.Purchaser.Purchased += item =>
            GameService.ExecuteCloudScript(
                CloudScripts
                    .PurchaseGadget.WithPayload(item.ToString())
                    .MakeSeveralAttempts()
                    .OnSuccess(() => Context.Get<IGadgetAccount>()?.Refresh())
                    .OnFailure(error => Log.Error($"{item} wasn't bought: {error}"))
            );
        return gadgets;
    }
}
