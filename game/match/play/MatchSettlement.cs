namespace Mercavia;

/// <summary>Has the backend settle a match that is over, where it was played for chips.</summary>
public sealed class MatchSettlement(IContext context, RoomSettings room) : Entity(context), IDisposable
{
    // Null where nobody plays for chips.
    readonly BetManager? _bets = context.Get<BetManager>();
    bool _isAsking,
        _isSpinning;

    /// <summary>The result stands.</summary>
    public event Action<ResultWindowData>? Settled;

    /// <inheritdoc cref="BetManager.GameVoided"/>
    public event Action? Voided;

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
        _bets.GameVoided += Void;
        _bets.UnableToFinishGame += Fail;
        _isAsking = true;
        _bets.FinishGame(room, result);
    }

    /// <summary>All is shown that happened on the board. If the result isn't known yet, the player sees why nothing more comes.</summary>
    public void TellOfWait()
    {
        // Who watches has a screen.
        if (!_isAsking || _isSpinning || Context.Get<IUIRoot>() is not { } root)
            return;
        _isSpinning = true;
        root.ShowSpinner(SpinnerFlag.Result);
    }

    void EndWait()
    {
        _isAsking = false;
        if (_isSpinning)
            UIRoot.HideSpinner(SpinnerFlag.Result);
        _isSpinning = false;
    }

    public void Dispose()
    {
        EndWait();
        if (_bets == null)
            return;
        _bets.GameFinished -= Finish;
        _bets.GameVoided -= Void;
        _bets.UnableToFinishGame -= Fail;
    }

    void Finish(ResultWindowData result)
    {
        EndWait();
        // Whoever closes the program over it isn't led back, only to hear that he was late.
        new ForgetSavedRoomDataCommand(Context).Execute();
        // It may have changed them.
        Context.Get<IUserStatistics>()?.UpdateStatistics();
        Settled?.Invoke(result);
    }

    void Void()
    {
        EndWait();
        new ForgetSavedRoomDataCommand(Context).Execute();
        Voided?.Invoke();
    }

    void Fail()
    {
        EndWait();
        Failed?.Invoke();
    }
}
