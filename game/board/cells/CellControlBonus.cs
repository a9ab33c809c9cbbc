using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A cell's advantage for its owner during one match.</summary>
public sealed class CellControlBonus
{
    readonly CellBonusSettings _settings;
    readonly Map _map;
    Player? _owner;
    int _amount;

    public CellControlBonus(CellBonusSettings settings, Cell cell, Map map)
    {
        _settings = settings;
        _map = map;
        Source = cell;
        if (!settings.IsValid)
            World.Current?.Log.Error($"CellControlBonus validation failed for cell with Id = {cell.Id}, Type = {cell.CellData.CellType}");
    }

    public CellControlBonusType BonusType => _settings.BonusType;

    /// <summary>The cell that gives it.</summary>
    public Cell Source { get; }

    /// <summary>The cell whose rent a dynamic bonus raises; null for all other bonuses, and while nobody has it.</summary>
    public Cell? TargetCell { get; private set; }

    /// <summary>Does nothing for a player who has another bonus of this type.</summary>
    public void BindBonusDistinct(Player player)
    {
        _amount = _settings.AmountPerRound;
        if (!player.BonusesHolder.AddBonusDistinct(this))
            return;
        _owner = player;
        UpdateDynamicBonus();
    }

    public void UnbindBonus(Player player)
    {
        player.BonusesHolder.RemoveBonus(this);
        _owner = null;
        var target = TargetCell;
        TargetCell = null;
        target?.UpdateRent();
    }

    /// <summary>A new round: what is used up comes back, up to the maximum.</summary>
    public void RefreshAmount() => _amount = Math.Min(_amount + _settings.AmountPerRound, _settings.MaxAmount);

    /// <summary>Changes a value; false when the bonus is used up.</summary>
    public bool TryApply<T>(ref T value)
        where T : INumber<T>
    {
        if (_settings.IsConsumed && _amount-- < 1)
        {
            _amount = 0;
            return false;
        }
        // All clients must get the same number, so the precision and the order are fixed.
        uint whole = (uint)Math.Clamp(Math.Round(double.CreateChecked(value)), 0, uint.MaxValue);
        float result =
            BonusType == CellControlBonusType.ModifyBoosterDoubleCooldown
                ? whole + MathF.Floor(_settings.BonusAdd)
                : MathF.Floor(_settings.BonusAdd + (_settings.BonusMult + 1) * whole);
        value = T.CreateSaturating((uint)Math.Clamp(result, 0, (double)uint.MaxValue));
        return true;
    }

    /// <summary>A dynamic bonus moves to another cell of its owner. Every client chooses the same one.</summary>
    public void UpdateDynamicBonus()
    {
        if (_owner == null || BonusType != CellControlBonusType.ModifyCellRentDynamic)
            return;
        World.Current?.Log.Info("Setting the dynamic rent bonus...");
        var previous = TargetCell;
        TargetCell = Pick([.. _map.GetAllCells().Where(cell => cell.GetOwner() == _owner && cell.IsBuilding())], previous);
        World.Current?.Log.Info($"... on cell {TargetCell?.Id}");
        previous?.UpdateRent();
        TargetCell?.UpdateRent();
    }

    public override string ToString() => $"{BonusType} ({_amount} left, on cell {TargetCell?.Id})";

    Cell? Pick(List<Cell> cells, Cell? previous)
    {
        if (cells.Count == 2)
            return cells.Find(cell => cell != previous);
        if (cells.Count == 1)
            return cells[0];
        cells.Remove(previous!);
        int count = cells.Count;
        if (count == 0)
            return null;
        int line = cells.Sum(cell => cell.CellData.LineId) / count;
        uint money = _owner!.PlayerInventory.Money;
        while (money >= 100)
            money /= 10;
        float place = (cells[count / 2].Id * 1.4f + (count + money)) * line;
        place -= MathF.Floor(place / count) * count;
        return cells[Math.Clamp((int)place, 0, count - 1)];
    }
}
