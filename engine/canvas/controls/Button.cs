namespace Mercavia.Engine;

/// <summary>Something to press. Its click list can be run from code, also while the button is hidden or locked.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>Seconds for which a button that has just appeared takes no clicks that were begun before.</summary>
    const double Pause = .6;

    public Button() => Clicked = new Signal(this);

    public Signal Clicked { get; }

    /// <summary>When it appeared, in the clock's real time.</summary>
    protected double Since { get; private set; }

    /// <summary>Clicks as the user would: nothing happens while the button is hidden or locked.</summary>
    public void Click()
    {
        if (!ActiveAndEnabled || !CanInteract)
            return;
        // What it does may take the button away.
        var world = World;
        Clicked.Raise();
        world.Selection.TellAnswered(this);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Settle();
    }

    /// <summary>It has moved to where something else lay, and counts as one that has just appeared.</summary>
    public void Settle() => Since = World.Clock.RealTime;

    public virtual void OnPointerClick(PointerEvent e)
    {
        // The second half of a double click was meant for what lay there, and so was one that came too soon.
        double pause =
            e.IsStray ? Pause
            : Object.GetInParents<Surprise>() != null ? Surprise.Time
            : 0;
        if (e.Button == PointerButton.Left && World.Clock.RealTime - Since >= pause)
            Click();
    }

    public virtual void OnSubmit() => Click();
}
