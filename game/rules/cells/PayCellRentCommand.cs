namespace Mercavia;

/// <summary>A player pays rent for an opponent's cell. Never hands the turn on.</summary>
public sealed class PayCellRentCommand(IBoardManager board, Player player, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        if (cell.BlackoutDuration > 0)
            Events.InformPlayerEnteredCellWithBlackout(player, cell);
        var owner = cell.GetOwner()!;
        // It raises another cell's rent from now on.
        var raiser = owner.BonusesHolder.Bonuses.FirstOrDefault(bonus => bonus.TargetCell == cell)?.Source;
        // Cards are used up for it, whether the owner then gets it or not.
        uint rent = GetRent(out var spared);
        bool isOwnerHeld = BoardManager.Map.GetCellById(owner.CurrentCellId)!.IsTrap();
        if (isOwnerHeld && !BoardManager.RulesConfig.GeneralSettings.CanJailedPlayersReceiveRent)
        {
            Complete();
            return;
        }
        var turn = new PayTurnCommand(BoardManager, player, owner, rent)
        {
            Cause = new(PaymentReason.Rent, cell, raiser, spared),
            OnCantPayNow = () => Events.InformCantPayRent(player),
            OnMoneyPayed = () => Events.InformRentPayed(player, owner, rent),
        };
        Run(turn, Complete);
    }

    /// <param name="spared">The player's own wonder that has lowered it; null for none, or when it's used up.</param>
    uint GetRent(out Cell? spared)
    {
        spared = null;
        uint rent = (uint)cell.GetCurrentRent();
        if (rent == 0)
            return 0;
        var inventory = player.PlayerInventory;
        if (inventory.HasCard(CardType.Pardon))
        {
            Use(CardType.Pardon);
            Events.InformPlayerIgnoresRent(player, cell);
            rent = 0;
        }
        else if (inventory.HasCard(CardType.DiscountCoupon) && inventory.HasCard(CardType.BlackMark))
        {
            // One takes away what the other gives, and both are seen to go.
            Use(CardType.DiscountCoupon);
            Use(CardType.BlackMark);
        }
        else if (inventory.HasCard(CardType.BlackMark))
        {
            Use(CardType.BlackMark);
            Events.InformPlayerPaysExtra(player, cell);
            rent = (uint)Math.Min(2L * rent, uint.MaxValue);
        }
        else if (inventory.HasCard(CardType.DiscountCoupon))
        {
            Use(CardType.DiscountCoupon);
            Events.InformPlayerPaysDiscount(player, cell);
            rent /= 2;
        }
        BoardManager.GameplayInventory.UpdateWithPlayer(player);
        uint full = rent;
        player.BonusesHolder.TryApplyBonus(CellControlBonusType.ModifyPlayerPayCellRent, ref rent);
        if (rent < full)
            spared = player
                .BonusesHolder.Bonuses.First(static bonus => bonus.BonusType == CellControlBonusType.ModifyPlayerPayCellRent)
                .Source;
        cell.GetOwner()!.BonusesHolder.TryUpdateDynamicBonus(CellControlBonusType.ModifyCellRentDynamic, cell);
        return rent;
    }

    void Use(CardType card) => Events.InformCardApplied(player.PlayerInventory.RemoveCard(card)!);
}
