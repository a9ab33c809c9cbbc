namespace Mercavia;

/// <summary>Asks whether the player can pay a bet. If he can't, he is told so, and led to where there are chips.</summary>
/// <param name="mode">The ladder that is offered from now on.</param>
public sealed class CheckCanSetBetCommand(IContext context, BetMode mode, int bet) : Command(context)
{
    const string LOCALIZATION_KEY_NO_CHIPS = "lobby_txt_no_chips";

    Action? _onSuccess,
        _onFailure;

    public CheckCanSetBetCommand OnSuccess(Action callback)
    {
        _onSuccess += callback;
        return this;
    }

    public CheckCanSetBetCommand OnFailure(Action callback)
    {
        _onFailure += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        BetChecker.Initialize(mode);
        if (BetChecker.CanSetBet(bet))
            _onSuccess?.Invoke();
        else
        {
            LobbyUIManager.Tell(ChipsDialog.Create(LobbyUIManager, LOCALIZATION_KEY_NO_CHIPS, ButtonCommands.CancelOpenChipsStore));
            _onFailure?.Invoke();
        }
        Complete();
    }
}
