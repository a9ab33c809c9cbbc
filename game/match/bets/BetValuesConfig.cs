using Mercavia.Engine;

namespace Mercavia;

/// <summary>The kinds of lobbies by the bets that they offer.</summary>
public enum BetMode
{
    Undefined = 0,
    ModeSoloLowBet = 1,
    ModeSoloHighBet = 2,
    ModeTeam = 3,
    LobbySolo = 4,
    FastLaunch = 5,
    Leagues = 6,
}

/// <summary>The bets that each kind of lobby offers, in chips, from the lowest.</summary>
public sealed class BetValuesConfig : Asset
{
    Dictionary<BetMode, Data> _data = new();

    public sealed record Data(int[] BetValuesArray);

    public IReadOnlyList<int> GetBetValuesArray(BetMode mode)
    {
        if (_data.TryGetValue(mode, out var data))
            return data.BetValuesArray;
        World.Current?.Log.Error($"unable to get bet values for mode: {mode}");
        return [];
    }
}
