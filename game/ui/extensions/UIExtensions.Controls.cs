/*
 * Lets window code wire up buttons, toggles, sliders and dropdowns without checking first whether
 * a template has them. Clear, Bind and ClearBind work on the control's own event and pass over
 * null, while BindSource wraps a living control in an event source and registers it with the
 * window's binder. The short forms for turning on and off and for interaction lead to one setter
 * each. SubscribeOnValueChanged is the exception: it needs a real slider, because it has to return
 * a subscription.
 */
using Mercavia.Engine;

namespace Mercavia;

// What controls do. What a template hooked up for itself stays; only what code bound is replaced.
public static partial class UIExtensions
{
    /// <summary>Names a control for the controller of its window: <c>_close.BindSource(binder, EventSource.WndCommonClose, id)</c>.</summary>
    public static void BindSource(this Button? button, IUIBinder binder, EventSource source, ControlId id = default)
    {
        // The check comes before the wrapper is made, so for a control that isn't alive the binder
        // hears nothing and no source is registered under this id.
        if (button.Alive())
            binder.BindSource(source, new ButtonEventSource(button, addEventTrigger: true), id.ToString());
    }

    public static void BindSource(this Toggle? toggle, IUIBinder binder, EventSource source, ControlId id = default)
    {
        if (toggle.Alive())
            binder.BindSource(source, new ToggleEventSource(toggle), id.ToString());
    }

    public static void BindSource(this Slider? slider, IUIBinder binder, EventSource source, ControlId id = default)
    {
        if (slider.Alive())
            binder.BindSource(source, new SliderEventSource(slider), id.ToString());
    }

    public static void BindSource(this Dropdown? dropdown, IUIBinder binder, EventSource source, ControlId id = default)
    {
        if (dropdown.Alive())
            binder.BindSource(source, new DropdownEventSource(dropdown), id.ToString());
    }

    public static void Clear(this Button? button) => button?.Clicked.Clear();

    /// <summary>
    /// Adds to what is already bound. Code that runs again for the same button, such as a refresh,
    /// needs ClearBind, or earlier callbacks stay beside the new one.
    /// </summary>
    public static void Bind(this Button? button, Action callback) => button?.Clicked.Add(callback);

    /// <summary>The button does this and nothing else.</summary>
    public static void ClearBind(this Button? button, Action callback) => button?.Clicked.Set(callback);

    public static void Clear(this Toggle? toggle) => toggle?.Changed.Clear();

    public static void Bind(this Toggle? toggle, Action<bool> callback) => toggle?.Changed.Add(callback);

    public static void ClearBind(this Toggle? toggle, Action<bool> callback) => toggle?.Changed.Set(callback);

    public static void TurnOn(this Toggle? toggle) => toggle.Turn(true);

    public static void TurnOff(this Toggle? toggle) => toggle.Turn(false);

    /// <summary>
    /// TurnOn and TurnOff end here, so this is the one place that writes the state and skips a null
    /// toggle.
    /// </summary>
    public static void Turn(this Toggle? toggle, bool isOn) => toggle?.IsOn = isOn;

    public static void Clear(this Slider? slider) => slider?.Changed.Clear();

    public static void Bind(this Slider? slider, Action<float> callback) => slider?.Changed.Add(callback);

    public static void ClearBind(this Slider? slider, Action<float> callback) => slider?.Changed.Set(callback);

    /// <summary>Tells the value now and whenever it changes, until the answer is disposed.</summary>
    public static IDisposable SubscribeOnValueChanged(this Slider slider, Action<float> action)
    {
        // Called before subscribing, so a slider at 0.3 reports 0.3 before the caller holds
        // anything to dispose. If the action moves the slider during this first call, the new
        // subscription doesn't hear of it.
        action(slider.Value);
        return slider.Changed.Subscribe(action);
    }

    public static void Clear(this Dropdown? dropdown) => dropdown?.Changed.Clear();

    public static void Bind(this Dropdown? dropdown, Action<int> callback) => dropdown?.Changed.Add(callback);

    public static void ClearBind(this Dropdown? dropdown, Action<int> callback) => dropdown?.Changed.Set(callback);

    public static void Interact(this Selectable? selectable) => selectable.SetInteractable(true);

    public static void Deinteract(this Selectable? selectable) => selectable.SetInteractable(false);

    /// <summary>
    /// Interact and Deinteract come through here; for null nothing is set.
    /// </summary>
    public static void SetInteractable(this Selectable? selectable, bool isInteractable) => selectable?.Interactable = isInteractable;

    /// <summary>Arranges a group and all below it now, texts set a line ago included.</summary>
    public static void RebuildLayout(this LayoutGroup? layoutGroup) => layoutGroup?.World.Layout.Rebuild(layoutGroup.Rect);

    /// <summary>
    /// Only marks the rect, so sizes read straight after this call may still be the old ones. Code
    /// that measures at once, as UIModalDialog.Say does, needs an immediate rebuild.
    /// </summary>
    public static void RebuildLayoutOnNextFrame(this LayoutGroup? layoutGroup) => layoutGroup?.World.Layout.Mark(layoutGroup.Rect);
}
