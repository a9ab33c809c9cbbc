using Mercavia.Engine;

namespace Mercavia;

/// <summary>The control bonuses that a player enjoys from his cells, at most one of each type.</summary>
public sealed class BonusesHolder
{
    readonly List<CellControlBonus> _bonuses = [];

    public event Action? BonusesChanged;

    public IReadOnlyList<CellControlBonus> Bonuses => _bonuses;

    /// <summary>False when he has one of this type already.</summary>
    public bool AddBonusDistinct(CellControlBonus bonus)
    {
        bool isNew = !HasBonusOfType(bonus.BonusType);
        World.Current?.Log.Info(
            $"Bonus {bonus.BonusType} was {(isNew ? "given to the player." : "not given to the player: he already has a bonus of this type.")}"
        );
        if (!isNew)
            return false;
        _bonuses.Add(bonus);
        BonusesChanged?.Invoke();
        return true;
    }

    public void RemoveBonus(CellControlBonus bonus)
    {
        if (!_bonuses.Remove(bonus))
            return;
        World.Current?.Log.Info($"Bonus {bonus.BonusType} was taken from the player.");
        BonusesChanged?.Invoke();
    }

    public bool HasBonusOfType(CellControlBonusType type) => _bonuses.Exists(bonus => bonus.BonusType == type);

    /// <summary>The value as the player's bonus of this type changes it; unchanged without one, and with one that is used up.</summary>
    public uint ApplyBonus(CellControlBonusType type, uint value) => _bonuses.Find(bonus => bonus.BonusType == type)?.Apply(value) ?? value;

    /// <summary>The value as the bonuses that aim at a cell change it.</summary>
    public double ApplyBonusesOnCell(CellControlBonusType type, Cell cell, double value)
    {
        foreach (var bonus in _bonuses)
            if (bonus.BonusType == type && bonus.TargetCell == cell)
                value = bonus.Apply((uint)Math.Round(value));
        return value;
    }

    /// <summary>Lets bonuses that aim at a cell choose another of its owner's.</summary>
    public void UpdateDynamicBonus(CellControlBonusType type, Cell cell)
    {
        foreach (var bonus in _bonuses)
            if (bonus.BonusType == type && bonus.TargetCell == cell)
                bonus.ChooseTargetCell();
    }

    /// <summary>Forgets all listeners.</summary>
    public void Release() => BonusesChanged = null;
}
