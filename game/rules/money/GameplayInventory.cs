using Mercavia.Engine;

namespace Mercavia;

/// <summary>Money that went from one player to another. Balances are those after the payment.</summary>
public readonly record struct PlayerToPlayerPayment(
    int FromPlaceInView,
    int ToPlaceInView,
    uint FromPlayerMoneyTotalAmount,
    uint ToPlayerMoneyTotalAmount,
    uint MoneyAmount,
    PaymentCause Cause = default
);

/// <summary>Money that went between a player and the bank. The balance is the player's after the payment.</summary>
public readonly record struct BankPayment(
    int FromPlaceInView,
    uint FromPlayerMoneyTotalAmount,
    uint MoneyAmount,
    PaymentCause Cause = default
);

/// <summary>
/// Moves all money of a match and tells the board of it. Nobody pays more than he has: whoever charges a player makes sure first that
/// he can pay, and what is missing is a mistake that the log names.
/// </summary>
public sealed class GameplayInventory(BoardManagerEvents events)
{
    /// <summary>Tells the view anew what a player has, after a change that wasn't a payment.</summary>
    public void UpdateWithPlayer(Player player) =>
        events.InformPlayerInventoryUpdated(player.PlaceInView, player.PlayerInventory.Money, player.PlayerInventory.Cards.Count);

    public void PlayerPayToPlayer(Player from, Player to, uint amount, PaymentCause cause = default)
    {
        amount = Take(from, amount);
        Give(to, amount);
        var payment = new PlayerToPlayerPayment(
            from.PlaceInView,
            to.PlaceInView,
            from.PlayerInventory.Money,
            to.PlayerInventory.Money,
            amount,
            cause
        );
        events.InformPlayerPayedMoneyToPlayer(payment, to, from);
    }

    public void PlayerPayToBank(Player player, uint amount, PaymentCause cause = default)
    {
        amount = Take(player, amount);
        events.InformPlayerPayedMoneyToBank(new BankPayment(player.PlaceInView, player.PlayerInventory.Money, amount, cause));
    }

    /// <param name="silent">Without a word to the view.</param>
    public void BankPayToPlayer(Player player, uint amount, PaymentCause cause = default, bool silent = false)
    {
        Give(player, amount);
        if (!silent)
            events.InformBankPayedMoneyToPlayer(new BankPayment(player.PlaceInView, player.PlayerInventory.Money, amount, cause));
    }

    static uint Take(Player player, uint amount)
    {
        uint money = player.PlayerInventory.Money;
        if (amount > money)
        {
            World.Current?.Log.Error($"{player.Id} owes {amount} and has only {money}");
            amount = money;
        }
        player.PlayerInventory.Money = money - amount;
        return amount;
    }

    static void Give(Player player, uint amount) =>
        player.PlayerInventory.Money = (uint)Math.Min((ulong)player.PlayerInventory.Money + amount, uint.MaxValue);
}
