namespace Mercavia.Cheats;

static class DailyBonusCheats
{
    /// <summary>Shows in the open window how a factor would look. The backend gives everybody the prize once, whatever he asks for.</summary>
    [Cheat("Daily bonus/Factor")]
    static void StepMultiplier(Entity game, bool isHigher = true)
    {
        var factor = new DailyBonusMultiplierVariable(game.Variables.GetPath("DailyBonusMultiplier"));
        factor.Value = isHigher ? factor.NextValue : factor.PreviousValue;
        if (game.LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndDailyBonus) is UIDailyBonusController { IsActiveView: true } window)
            window.View.SetMultiplier(factor.Value);
    }
}
