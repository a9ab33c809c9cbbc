namespace Mercavia;

/// <summary>Asks all pads once a frame what they do, and tells those who listen.</summary>
/// <param name="now">Seconds, the same for a whole frame.</param>
public sealed class InputEventsInvoker(INativeInput nativeInput, InputConfig config, Func<double> now)
{
    readonly InputMap _inputMap = new(config, now);

    /// <inheritdoc cref="InputMap.AddEvent"/>
    public void AddEvent(InputEventType type, Action handler, InputAvaliability avaliability) =>
        _inputMap.AddEvent(type, handler, avaliability);

    public void RemoveEvent(InputEventType type, Action handler, InputAvaliability avaliability) =>
        _inputMap.RemoveEvent(type, handler, avaliability);

    public void RaiseValidInputEvents()
    {
        for (int i = 0; i < nativeInput.ControllersCount; i++)
            if (nativeInput.ControllerIsValid(i))
            {
                // A listener may hand over to another pad: the next one is asked as it stands then.
                var state = nativeInput.GetControllerState(i);
                _inputMap.CheckInputs(state.InputScheme, state.IsMain, state.IsActive);
            }
    }
}
