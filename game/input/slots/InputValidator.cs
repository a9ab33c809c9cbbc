/*
 * Passes pad connections on to listeners, departures at once and arrivals only after a coroutine
 * has waited. The waiting coroutines, kept by slot, tie it together: OnConnectionChanged adds and
 * cancels them, Reconnect removes its own when done. Until then ControllerIsValid refuses the
 * slot, even if the native input already sees a pad there.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which pads can be played with. One that comes back counts from the next frame on, so that a loose plug doesn't throw players about.</summary>
public sealed class InputValidator
{
    /// <summary>Seconds.</summary>
    const float ReconnectDelay = 0;

    readonly ICoroutineManager _coroutineManager;
    readonly INativeInput _nativeInputController;
    readonly Dictionary<int, Routine> _reconnectionCoroutines = new();

    public InputValidator(ICoroutineManager coroutineManager, INativeInput nativeInputController)
    {
        _coroutineManager = coroutineManager;
        _nativeInputController = nativeInputController;
        nativeInputController.InputConnectionChanged += OnConnectionChanged;
    }

    public event Action<int, bool>? ControllerConnectionChanged;

    public bool ControllerIsValid(int index) =>
        _nativeInputController.ControllerIsValid(index) && !_reconnectionCoroutines.ContainsKey(index);

    void OnConnectionChanged(int index, bool connected)
    {
        if (connected)
        {
            if (!_reconnectionCoroutines.ContainsKey(index))
                _reconnectionCoroutines[index] = _coroutineManager.StartCoroutine(Reconnect(index));
            return;
        }
        // A pad pulled out during its wait must not be announced afterwards. Listeners then hear
        // false again with no true between.
        if (_reconnectionCoroutines.Remove(index, out var pending))
            _coroutineManager.StopCoroutine(pending);
        ControllerConnectionChanged?.Invoke(index, false);
    }

    IEnumerator Reconnect(int index)
    {
        yield return Wait.RealSeconds(ReconnectDelay);
        // Goes before the event, so that a handler asking ControllerIsValid isn't refused because
        // of the wait.
        _reconnectionCoroutines.Remove(index);
        ControllerConnectionChanged?.Invoke(index, true);
    }
}
