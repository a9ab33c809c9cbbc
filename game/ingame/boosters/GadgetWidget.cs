/*
 * Shows one value in a text that On hands it; setting a value also makes a hidden counter visible
 * again.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A counter beside the boosters.</summary>
public sealed class GadgetWidget : Component, IGadgetWidget
{
    Text _text = null!;

    public GadgetWidgetType GadgetType { get; private set; }

    public void SetValueByRxLocale(IRxLocale text)
    {
        SetVisible(true);
        _text.Translate(text);
    }

    public void SetValueByText(string text)
    {
        SetVisible(true);
        _text.Content = text;
    }

    public void SetVisible(bool isVisible)
    {
        // Set before the parent is worked out, because this counter is among the children looked
        // at. Of two counters, hiding one leaves the plate, hiding both takes it away, and showing
        // either brings it back.
        Object.Active = isVisible;
        // Their plate goes with the last one.
        Object.Parent!.Active = Object.Parent.Children.Any(static counter => counter.Active);
    }

    /// <param name="text">Lies within the object.</param>
    internal static GadgetWidget On(SceneObject o, GadgetWidgetType type, Text text)
    {
        var widget = o.Add<GadgetWidget>();
        (widget.GadgetType, widget._text) = (type, text);
        return widget;
    }
}
