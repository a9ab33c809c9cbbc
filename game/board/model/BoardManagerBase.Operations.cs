/*
 * Changes the owners, levels and shields of cells and lets players go bankrupt, to jail or
 * elsewhere. Purchases from other players, gifts, sales, earthquakes and downgrades all end in
 * SetCellLevelAndOwner, which sets owner and level, then lets the update manager bring monopolies
 * and resort levels in line. A level of -1 with no player clears a cell. Methods that take a
 * single cell id return without a change when the map has no such cell.
 */
namespace Mercavia;

public partial class BoardManagerBase
{
    public bool IsJailAvailable => FindJail() != null;

    /// <summary>
    /// The player may be null only when the level doesn't rise, since TellOfBuilding counts the
    /// building for him.
    /// </summary>
    public void SetCellLevelAndOwner(int cellId, int level, Player? player)
    {
        if (Map.GetCellById(cellId) is not { Building: { } building } cell)
            return;
        var before = cell.GetOwner();
        // Only another team counts as a new owner: when somebody builds on his teammate's cell, it
        // stays the teammate's.
        bool ownerChanged = player == null || before == null || player.Team != before.Team;
        if (ownerChanged)
            cell.SetOwner(player);
        // The one to name in events: the former owner when the cell is cleared or stays on its
        // side, else the new one.
        var shown = !ownerChanged || level < 0 ? before : player;

        if (level > building.Level)
            TellOfBuilding(cell, level, player!, shown!);
        if (level < 0)
        {
            cell.HasShield = false;
            if (cell.HasTournament)
                GameplayTournaments.SetTournament(null);
        }
        // Must come after TellOfBuilding, which compares with the old level, and before the
        // update, which overwrites the level of an owned resort with the number its side owns,
        // less one: a third resort puts all three at 2.
        cell.SetLevel(level);
        _updates.Update(cell, shown, ownerChanged);
    }

    // Before the cell has its new level.
    void TellOfBuilding(Cell cell, int level, Player builder, Player owner)
    {
        Events.InformHouseBuilt(cell.Building!.Level);
        if (cell.Building.Level < 0 && cell.CellData.CellType == CellType.City)
            builder.CitiesBuilt++;
        if (cell.IsBuildingCellWithFinalForm() && level == cell.Building.MaxLevel)
        {
            // What is built for somebody who is away isn't his doing.
            if (builder.PlayerState == PlayerState.Connected)
                builder.HotelsBuilt++;
            Events.InformHotelBuilt(cell, builder, owner.Color);
        }
        else if (cell.IsNotUpgradableBuildingCell())
            Events.InformResortBuilt(cell.Id, level, builder);
        else
            Events.InformCellLevelIncreased(cell.Id, level, owner.Color);
    }

    public void AcceptRoyalGift(int cellId, Player newOwner)
    {
        if (Map.GetCellById(cellId) is not { Building: { } building } cell)
            return;
        Events.InformRoyalGiftApplyed(cell, newOwner);
        // The level stays the same, so no building is told or counted.
        SetCellLevelAndOwner(cellId, building.Level, newOwner);
    }

    public void RepurchaseCell(int cellId, Player player)
    {
        if (
            Map.GetCellById(cellId) is not { Building: { } building } cell
            || cell.GetOwner() is not { } owner
            || cell.TryGetPriceToRepurchase(out int price) != RepurchaseOptions.Available
            || !player.PlayerInventory.IsEnoughMoney(price)
        )
            return;
        GameplayInventory.PlayerPayToPlayer(player, owner, (uint)price, new(PaymentReason.BuyOut, cell));
        Events.InformRepurchasedCell(cell, player, owner, price);
        SetCellLevelAndOwner(cellId, building.Level, player);
    }

    public void SellProperty(Player player, IReadOnlyList<int> cellIds)
    {
        // A cell named twice is paid once, and those of others, teammates too, drop out.
        int[] own = [.. cellIds.Distinct().Where(id => Map.GetCellById(id)?.GetOwner() == player)];
        long sum = 0;
        foreach (int id in own)
        {
            // The price is read before the cell is cleared. Selling one of three resorts takes the
            // other two from level 2 to 1 before their own prices are read.
            sum += Map.GetCellById(id)!.Building!.GetSellPrice();
            SetCellLevelAndOwner(id, -1, null);
        }
        Events.InformPlayerSoldCells(own, player);
        GameplayInventory.BankPayToPlayer(
            player,
            (uint)Math.Min(sum, uint.MaxValue),
            new(PaymentReason.Sale, own is [int only] ? Map.GetCellById(only) : null)
        );
    }

    public void ApplyForceSell(int cellId)
    {
        if (Map.GetCellById(cellId) is not { } cell || cell.GetOwner() is not { } owner)
            return;
        Events.InformForceSellApplied(cell);
        SellProperty(owner, [cellId]);
    }

    public void ApplyEarthquake(int cellId)
    {
        if (Map.GetCellById(cellId) is not { } cell || IsShielded(cell))
            return;
        Events.InformEarthQuackeDestroyedCell(cell);
        SetCellLevelAndOwner(cellId, -1, null);
    }

    public void ApplyBlackout(int cellId)
    {
        if (Map.GetCellById(cellId) is not { } cell || IsShielded(cell))
            return;
        cell.BlackoutDuration = Prices.BlackOutMoves;
        Events.InformBlackoutApplied(cell);
    }

    public void DowngradeCell(int cellId, Player attacker)
    {
        // IsShielded comes last because asking uses up the shield, which a cell without an owner
        // would otherwise lose for nothing.
        if (Map.GetCellById(cellId) is not { Building: { } building } cell || cell.GetOwner() is not { } owner || IsShielded(cell))
            return;
        // From level 2 a city falls to 1 and keeps its owner; from 0 it goes back to nobody.
        if (building.Level <= 0)
        {
            Events.InformPlayerDestroyedCellViaDowngrade(cell, attacker);
            SetCellLevelAndOwner(cellId, -1, null);
        }
        else
        {
            Events.InformPlayerDowngradedCell(cell, attacker);
            SetCellLevelAndOwner(cellId, building.Level - 1, owner);
        }
    }

    public void RemoveShield(int cellId)
    {
        if (Map.GetCellById(cellId) is not { } cell)
            return;
        cell.HasShield = false;
        Events.InformShieldExpired(cell);
    }

    // The shield is used up.
    bool IsShielded(Cell cell)
    {
        if (!cell.HasShield)
            return false;
        RemoveShield(cell.Id);
        return true;
    }

    public void RefreshCellControlBonuses(Player player)
    {
        var cells = Map.GetCellsByCondition(cell => cell.GetOwner() == player && cell.HasControlBonuses);
        foreach (var cell in cells)
            cell.RefreshCellControlBonuses();
        if (cells.Count > 0)
            Log.Info("Bonuses updated");
    }

    public void InvestMoney(Player player, int money, Cell cell)
    {
        Events.InformPlayerSpentMoneyOnProperty(player, money);
        var reason = player == CurrentActivePlayer ? PaymentReason.Place : PaymentReason.Whim;
        GameplayInventory.PlayerPayToBank(player, (uint)money, new(reason, cell));
    }

    public void SetPlayerBankrupt(Player player, bool selfDecision, Player? landlord)
    {
        // Counted before he is marked bankrupt: the first to go gets 1, the next 2.
        player.ExitNumber = PlayersHolder.Players.Count(other => other.IsBankrupt) + 1;
        player.IsRuinedAway = player.PlayerState == PlayerState.Left || PlayedTime.Now - player.AwaySince >= GameEndResolver.Patience;
        player.IsBankrupt = true;
        // Closes the gap he leaves: with places 0, 1, 2 and 3, when 1 goes, 2 and 3 become 1 and
        // 2. It needs his old place, so call this once for a player; at -1 he would be below
        // everybody still playing and they would all move down.
        foreach (var other in PlayersHolder.Players)
            if (!other.IsBankrupt && other.TurnOrder > player.TurnOrder)
                other.TurnOrder--;
        player.TurnOrder = -1;
        Events.InformPlayerBankrupted(player, landlord, selfDecision);
    }

    public void ArrestPlayer(Player player, int duration) => player.RemainingTurnsArrested = duration + 1;

    public void SendToJail(Player player)
    {
        var from = Map.GetCellById(player.CurrentCellId)!;
        if (FindJail() is not { } jail)
        {
            Log.Info("Can't send player to jail because no jail on board.");
            Events.InformPlayerTeleported(player, from, from);
            GoToNextPlayer();
            return;
        }
        ArrestPlayer(player, jail.CellData.TrapSettings.TrapDuration);
        player.CurrentCellId = jail.Id;
        Events.InformPlayerTeleported(player, from, jail);
        // On a rogue trap the cell's own after-turn command is queued instead of passing the turn
        // here.
        if (jail.CellData.CellType == CellType.RogueTrap)
            BoardCommandsFacade.ExecuteAfterTurn(jail.Id, player);
        else
            GoToNextPlayer();
    }

    public void TravelToCell(Player player, Cell cell)
    {
        Events.InformPlayerTraveled(player, cell);
        PlayerMover.MoveToCell(player, cell);
    }

    Cell? FindJail() => Map.GetCell(cell => cell.IsTrap());
}
