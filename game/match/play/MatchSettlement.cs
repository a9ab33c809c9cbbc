using Mercavia.Engine;

namespace Mercavia;

/// <summary>Has the backend settle a match that is over, where it was played for chips.</summary>
public sealed class MatchSettlement(IContext context, RoomSettings room) : Entity(context), IDisposable
{
    // Null where nobody plays for chips.
    readonly BetManager? _bets = context.Get<BetManager>();

    /// <summary>The result stands.</summary>
    public event Action<ResultWindowData>? Settled;

    /// <summary>The backend doesn't say how the match ended.</summary>
    public event Action? Failed;

    public void Settle(ResultWindowData result)
    {
        if (room.GameModeSettings.IsNoBetMode() || _bets == null)
        {
            Finish(result);
            return;
        }
        _bets.GameFinished += Finish;
        _bets.UnableToFinishGame += Fail;
        _bets.FinishGame(room, result);
    }

    public void Dispose()
    {
        if (_bets == null)
            return;
        _bets.GameFinished -= Finish;
        _bets.UnableToFinishGame -= Fail;
    }

    void Finish(ResultWindowData result)
    {
        // Whoever closes the program over it isn't led back, only to hear that he was late.
        new ForgetSavedRoomDataCommand(Context).Execute();
        // It may have changed them.
        Context.Get<IUserStatistics>()?.UpdateStatistics();
        Settled?.Invoke(result);
    }

    void Fail() => Failed?.Invoke();
}
