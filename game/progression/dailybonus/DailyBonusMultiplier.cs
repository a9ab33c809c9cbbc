namespace Mercavia;

/// <summary>How many times over a bonus is given.</summary>
public enum DailyBonusMultiplier
{
    x1 = 1,
    x2 = 2,
    x3 = 3,
    x4 = 4,
}

/// <summary>The factor that a player has reached, where he can raise it.</summary>
public sealed class DailyBonusMultiplierVariable(string key)
    : EnumVariable<DailyBonusMultiplier>(key, DailyBonusMultiplier.x1),
        ILinkedVariable<DailyBonusMultiplier>
{
    public DailyBonusMultiplier NextValue => Value < DailyBonusMultiplier.x4 ? Value + 1 : Value;

    public DailyBonusMultiplier PreviousValue => Value > DailyBonusMultiplier.x1 ? Value - 1 : Value;
}
