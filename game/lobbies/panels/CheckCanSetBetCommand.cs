namespace Mercavia;

/// <summary>Asks whether the player can pay a bet. If he can't, he is told so, and led to where there are chips.</summary>
/// <param name="mode">The ladder that is offered from now on.</param>
public sealed class CheckCanSetBetCommand(IContext context, BetMode mode, int bet) : OutcomeCommand<CheckCanSetBetCommand>(context)
{
    const string LOCALIZATION_KEY_NO_CHIPS = "lobby_txt_no_chips";

    protected override void OnExecute(object?[] args)
    {
        BetChecker.Initialize(mode);
        if (BetChecker.CanSetBet(bet))
            Succeed();
        else
        {
            LobbyUIManager.Tell(this.CreateChipsDialog(LOCALIZATION_KEY_NO_CHIPS, ButtonCommands.CancelOpenChipsStore));
            Fail();
        }
    }
}
