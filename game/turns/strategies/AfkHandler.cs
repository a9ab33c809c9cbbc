namespace Mercavia;

/// <summary>Removes a player who lets his time run out at three throws in a row.</summary>
public sealed class AfkHandler(BoardManagerEvents events, Action onKick)
{
    const uint MaxTurnSkipCount = 3;

    uint _turnSkipCount;

    public void Handle(TurnType turnType, bool forced)
    {
        if (turnType != TurnType.ThrowDice)
            return;
        _turnSkipCount = forced ? _turnSkipCount + 1 : 0;
        if (_turnSkipCount >= MaxTurnSkipCount)
            onKick();
        else if (forced)
            events.InformPlayerSkippedTurns(_turnSkipCount);
    }
}
