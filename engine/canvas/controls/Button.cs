namespace Mercavia.Engine;

/// <summary>Something to press. Its click list can be run from code, also while the button is hidden or locked.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    public Button() => Clicked = new Signal(this);

    public Signal Clicked { get; }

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

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Click();
    }

    public virtual void OnSubmit() => Click();
}
