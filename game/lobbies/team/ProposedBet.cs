using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// What two friends play for until their host chooses for himself: as much as both can well pay, so that nobody stakes his whole purse by one press.
/// </summary>
sealed class ProposedBet(IContext context) : Entity(context)
{
    /// <summary>
    /// So many lost matches in a row a player can pay for it. What he is used to he keeps for longer, up and down: who has just won or lost should meet the
    /// same people again.
    /// </summary>
    const int Comfort = 8;

    // That was proposed last; null for none.
    int? _bet;
    int _usual;

    /// <summary>Nobody has chosen anything yet.</summary>
    public void Begin(GameModeSettings mode) => _bet = mode.BetValue;

    /// <summary>The host has chosen for himself, and be it what was proposed once.</summary>
    public void GiveWay()
    {
        if (_bet != null)
            _bet = 0;
    }

    /// <summary>The host has come back to a table that stands: what is played there holds.</summary>
    public void End() => _bet = null;

    /// <param name="friend">Null before he is there.</param>
    /// <param name="change">Takes the bet's index.</param>
    public void Update(GameModeSettings mode, RoomPlayerInfo? friend, Action<int> change)
    {
        if (!BetChecker.CanSetBet(Comfort / 2 * _usual) || BetChecker.CanSetBet(Comfort * 2 * _usual))
            _usual = BetChecker.Values.LastOrDefault(bet => BetChecker.CanSetBet(Comfort * bet));
        // Alone he waits for one of the server's own players.
        int index = friend is { IsBot: false }
            ? BetChecker.GetIndexByBetValue(Math.Min(_usual, FindEasy(friend)))
            : BetChecker.GetIndexByBetValue(Math.Min(_usual, Residents.SmallStake));
        if (_bet == null)
        {
            // Alone he finds no partner for more than that.
            if (friend == null && mode.BetValue > Residents.SmallStake)
                change(index);
            return;
        }
        if (friend is { IsIntroduced: false } || mode.BetValue != _bet || _bet == BetChecker.GetBetValueByIndex(index))
            return;
        change(index);
        _bet = mode.BetValue;
    }

    /// <summary>What a friend can well pay, of whom only the highest stake is known that he could.</summary>
    int FindEasy(RoomPlayerInfo friend)
    {
        int most = BetChecker.Values[Math.Clamp(friend.League, 0, BetChecker.Count - 1)];
        return BetChecker.Values.LastOrDefault(bet => Comfort / 2 * bet <= most);
    }
}
