namespace Mercavia;

/// <summary>Removes a player who lets his time run out at three throws in a row.</summary>
/// <param name="isAwaited">Whether anybody is there who waits for him.</param>
/// <param name="onSleep">Nobody is.</param>
public sealed class AfkHandler(BoardManagerEvents events, Func<bool> isAwaited, Action onSleep, Action onKick)
{
    const uint MaxTurnSkipCount = 3;

    uint _turnSkipCount;

    public void Handle(TurnType turnType, bool forced)
    {
        if (turnType != TurnType.ThrowDice)
            return;
        bool isAlone = forced && !isAwaited();
        _turnSkipCount = forced && !isAlone ? _turnSkipCount + 1 : 0;
        if (isAlone)
            onSleep();
        if (_turnSkipCount >= MaxTurnSkipCount)
            onKick();
        else if (_turnSkipCount > 0)
            events.InformPlayerSkippedTurns(_turnSkipCount);
    }
}
