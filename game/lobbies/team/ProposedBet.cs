namespace Mercavia;

/// <summary>What a pair plays for until its host chooses for himself: as much as both friends can pay, and little with a bot for a partner.</summary>
sealed class ProposedBet(IContext context) : Entity(context)
{
    // That was proposed last; null for none.
    int? _bet;

    /// <summary>Nobody has chosen anything yet.</summary>
    public void Begin(GameModeSettings mode) => _bet = mode.BetValue;

    /// <summary>The host has chosen for himself, or has come back to a table that stands: what is played there holds.</summary>
    public void End() => _bet = null;

    /// <param name="friend">Null before he is there.</param>
    /// <param name="change">Takes the bet's index.</param>
    public void Update(GameModeSettings mode, RoomPlayerInfo? friend, Action<int> change)
    {
        if (mode.BetValue != _bet || friend is { IsIntroduced: false })
            return;
        int most = friend switch
        {
            null => BetChecker.Count,
            { IsBot: true } => 0,
            // He says so himself.
            _ => friend.League,
        };
        int index = Math.Max(0, Math.Min(BetChecker.MaxPossibleBetIndex, most));
        if (_bet == BetChecker.GetBetValueByIndex(index))
            return;
        change(index);
        _bet = mode.BetValue;
    }
}
