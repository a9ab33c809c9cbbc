namespace Mercavia;

/// <summary>How many tickets the player had for a wheel when the backend last told: known at the next start before it answers.</summary>
public sealed class FortuneRouletteSpinsVariable(string rouletteKey) : IntVariable("FortuneRouletteSpins_" + rouletteKey, 0);
