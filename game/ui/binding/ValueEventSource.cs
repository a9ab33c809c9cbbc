using Mercavia.Engine;

namespace Mercavia;

/// <summary>The changes of a control that holds a value. The listeners don't learn the value: they ask the control.</summary>
public abstract class ValueEventSource<T>(Selectable control, Signal<T> changed) : IEventSource
{
    public Component Control => control;

    public virtual void AddListener(Action action) => changed.Add(_ => action());

    public void RemoveListener(Action action) => RemoveAllListeners();

    public void RemoveAllListeners() => changed.Clear();

    public abstract void Invoke();
}

public sealed class ToggleEventSource(Toggle toggle) : ValueEventSource<bool>(toggle, toggle.Changed)
{
    public override void Invoke() => toggle.Changed.Raise(toggle.IsOn);
}

/// <summary>One listener at a time.</summary>
public sealed class SliderEventSource(Slider slider) : ValueEventSource<float>(slider, slider.Changed)
{
    public override void AddListener(Action action) => slider.Changed.Set(_ => action());

    public override void Invoke() => slider.Changed.Raise(slider.Value);
}

/// <summary>One listener at a time.</summary>
public sealed class DropdownEventSource(Dropdown dropdown) : ValueEventSource<int>(dropdown, dropdown.Changed)
{
    public override void AddListener(Action action) => dropdown.Changed.Set(_ => action());

    /// <summary>Reports the first entry, whatever is chosen.</summary>
    public override void Invoke() => dropdown.Changed.Raise(0);
}
