using System.Numerics;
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
        if (HasBonusOfType(bonus.BonusType))
        {
            World.Current?.Log.Info($"Bonus {bonus.BonusType} was not given to the player: he already has a bonus of this type.");
            return false;
        }
        _bonuses.Add(bonus);
        World.Current?.Log.Info($"Bonus {bonus.BonusType} was given to the player.");
        BonusesChanged?.Invoke();
        return true;
    }

    /// <summary>Nothing for one that he was refused.</summary>
    public void RemoveBonus(CellControlBonus bonus)
    {
        if (!_bonuses.Remove(bonus))
            return;
        World.Current?.Log.Info($"Bonus {bonus.BonusType} was taken from the player.");
        BonusesChanged?.Invoke();
    }

    public bool HasBonusOfType(CellControlBonusType type) => _bonuses.Exists(bonus => bonus.BonusType == type);

    /// <summary>Changes a value as the player's bonus of this type wants it. True when he has one, even if it's used up.</summary>
    public bool TryApplyBonus<T>(CellControlBonusType type, ref T value)
        where T : INumber<T>
    {
        if (_bonuses.Find(bonus => bonus.BonusType == type) is not { } bonus)
            return false;
        bonus.TryApply(ref value);
        return true;
    }

    /// <summary>Changes a value as the bonuses that aim at a cell want it, one after another.</summary>
    public bool TryApplyBonusesOnCell<T>(CellControlBonusType type, Cell cell, ref T value)
        where T : INumber<T>
    {
        bool isChanged = false;
        foreach (var bonus in _bonuses)
            if (bonus.BonusType == type && bonus.TargetCell == cell)
                isChanged |= bonus.TryApply(ref value);
        return isChanged;
    }

    /// <summary>Lets bonuses that aim at a cell choose another of its owner's.</summary>
    public void TryUpdateDynamicBonus(CellControlBonusType type, Cell cell)
    {
        foreach (var bonus in _bonuses)
            if (bonus.BonusType == type && bonus.TargetCell == cell)
                bonus.UpdateDynamicBonus();
    }

    /// <summary>Forgets all listeners.</summary>
    public void Release() => BonusesChanged = null;
}
