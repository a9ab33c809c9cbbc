namespace Mercavia;

/// <summary>Which bets of a lobby the player can afford. The lobby that opens says first which kind it is.</summary>
/// <param name="chips">What he has to spend, asked anew each time.</param>
public sealed class BetChecker(IContext context, Func<long> chips) : Entity(context)
{
    BetMode _mode = BetMode.ModeSoloLowBet;

    public int Count => Values.Count;

    /// <summary>-1 when he can afford none.</summary>
    public int MaxPossibleBetIndex => FindHighestIndex(_mode);

    /// <summary>The lobby may have been of the player's own making.</summary>
    public bool IsPossiblyMyLobby => _mode is BetMode.ModeTeam or BetMode.LobbySolo;

    /// <summary>From the lowest.</summary>
    public IReadOnlyList<int> Values => GetValues(_mode);

    /// <summary>The stake of who chooses none.</summary>
    public int FastLaunchBet => GetValues(BetMode.FastLaunch).FirstOrDefault();

    public IReadOnlyList<int> GetValues(BetMode mode) =>
        ResourceManager.Load<BetValuesConfig>("Configs/BetValuesConfig")?.GetBetValuesArray(mode) ?? [];

    /// <summary>As <see cref="MaxPossibleBetIndex"/>, of any kind of lobby.</summary>
    public int FindHighestIndex(BetMode mode) => GetValues(mode).Count(CanSetBet) - 1;

    public void Initialize(BetMode mode) => _mode = mode;

    public bool CanSetBetIndex(int index) => index.InRange(Values) && CanSetBet(Values[index]);

    public bool CanSetBet(int betValue) => chips() >= betValue;

    /// <summary>Whether a kind of lobby has a bet at that place of its ladder.</summary>
    public bool Offers(BetMode mode, int index, int value) =>
        GetValues(mode) is var values && index.InRange(values) && values[index] == value;

    public int GetBetValueByIndex(int index)
    {
        if (index.InRange(Values))
            return Values[index];
        Log.Error($"Error : invalid index {index}");
        return 0;
    }

    /// <summary>0 for a value that isn't there.</summary>
    public int GetIndexByBetValue(int value) => Math.Max(0, Values.ToList().IndexOf(value));
}
