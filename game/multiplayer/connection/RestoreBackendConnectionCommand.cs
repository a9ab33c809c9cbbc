using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Brings the player back to where rooms are, behind a spinner. When that takes long he may give up, and is asked again and again. Ends
/// either way.
/// </summary>
/// <param name="regionCode">Empty for the best one.</param>
public sealed class RestoreBackendConnectionCommand(IContext context, string regionCode) : Command(context)
{
    /// <summary>Seconds until the player is asked.</summary>
    const double PLAYER_RECONNECT_TIME = 10;

    Action? _onCancel;
    Routine? _coroutine;
    ConnectToMultiplayerBackendCommand? _connection;
    DialogHandle? _question;

    /// <summary>The player gave up.</summary>
    public bool IsCancelled { get; private set; }

    public RestoreBackendConnectionCommand OnCancel(Action callback)
    {
        _onCancel += callback;
        return this;
    }

    protected override void OnExecute(object?[] args) => _coroutine = CoroutineManager.StartCoroutine(Run());

    protected override void OnDispose()
    {
        _coroutine?.Stop();
        _connection?.Dispose();
        _question?.Dispose();
        UIRoot.HideSpinner(SpinnerFlag.Reconnect);
    }

    IEnumerator Run()
    {
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        _connection = new ConnectToMultiplayerBackendCommand(Context, regionCode, forceDisconnect: true);
        _connection.Execute();
        while (!_connection.IsCompleted && !IsCancelled)
        {
            double due = World.Clock.RealTime + PLAYER_RECONNECT_TIME;
            yield return Wait.Until(() => _connection.IsCompleted || World.Clock.RealTime > due);
            if (_connection.IsCompleted)
                break;
            WindowResult? answer = null;
            // Whoever is led back has a seat somewhere; all others are only on their way.
            _question = LobbyUIManager.AskToWait(hasSeat: Variables.SavedRoomData != null, result => answer = result);
            yield return Wait.Until(() => _connection.IsCompleted || answer != null);
            IsCancelled = answer is not (null or WindowResult.Yes);
            var saved = Variables.SavedRoomData;
            if (!IsCancelled || saved is not ({ IsForChips: true } or { IsTournament: true }))
                continue;
            answer = null;
            var cost =
                saved.IsWaiting ? Locales.GameUI.CreateroomHntChargeOff
                : saved.IsTournament ? Locales.GameCommon.IngamemenuDlgExitTournament
                : saved.IsForHonour ? null
                : Locales.GameCommon.IngamemenuDlgExit;
            _question = LobbyUIManager.AskToLeave(cost, saved.IsForHonour, result => answer = result);
            yield return Wait.Until(() => _connection.IsCompleted || answer != null);
            IsCancelled = answer == WindowResult.Yes;
        }
        OnDispose();
        if (IsCancelled)
        {
            RealtimeMultiplayerBackend.Disconnect();
            _onCancel?.Invoke();
        }
        Complete();
    }
}
