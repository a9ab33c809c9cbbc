/*
 * Two greeting steps for the daily bonus. The first asks the manager what is due and completes on
 * its Initialized event, which follows success and failure alike; the second reads the Rewards
 * this left behind.
 */
namespace Mercavia;

[Greeting(Greeting.AskForDailyBonus)]
sealed class InitializeDailyBonusCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        // Subscribed before the call, so that an answer given at once isn't missed.
        DailyBonusManager.Initialized += Go;
        DailyBonusManager.Initialize();

        void Go(object? sender, EventArgs e)
        {
            DailyBonusManager.Initialized -= Go;
            Complete();
        }
    }
}

/// <summary>Offers today's bonus, and completes when it has been taken.</summary>
[Greeting(Greeting.DailyBonus)]
sealed class ShowDailyBonusCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (DailyBonusManager.Rewards == null || LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyBonus) is not { } window)
            Complete();
        else
            window.OnAfterClosed(_ => Complete());
    }
}
