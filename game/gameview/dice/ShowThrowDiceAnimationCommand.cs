namespace Mercavia;

/// <summary>Shows one throw and where it leads. Done when the dice lie still; a player without a seat throws unseen.</summary>
/// <param name="cellId">The cell to which the throw leads.</param>
/// <param name="doBlink">The pawn will go there.</param>
public sealed class ShowThrowDiceAnimationCommand(
    GameView view,
    Player player,
    IDiceRollResult result,
    int cellId,
    bool doBlink,
    Action onBeforeThrow,
    Action onAfterThrow,
    Action<bool> onDoubleShow
) : Command(view.Context)
{
    protected override void OnExecute(object?[] args)
    {
        if (player.NetPlayer.RoomInfo != null)
            view.DiceThrowManager.ThrowDice(player, result, onBeforeThrow, OnAnimationFinished, onDoubleShow);
    }

    void OnAnimationFinished()
    {
        onAfterThrow();
        if (doBlink)
        {
            var target = view.MapView.GetCellViewById(cellId);
            target.SetBlink(true);
            target.ShowDiceNumber(result.Sum);
        }
        Complete();
    }
}
