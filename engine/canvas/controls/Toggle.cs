namespace Mercavia.Engine;

/// <summary>A switch. In a <see cref="ToggleGroup"/>, switching one on switches the others off.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    bool _on;

    public Toggle() => Changed = new Signal<bool>(this);

    /// <summary>Tells the new state, whoever changed it.</summary>
    public Signal<bool> Changed { get; }

    public bool IsOn
    {
        get => _on;
        set => Set(value, silently: false);
    }

    /// <summary>Something that only shows while the switch is on.</summary>
    public SceneObject? Mark
    {
        get;
        set
        {
            field = value;
            ShowMark();
        }
    }

    public ToggleGroup? Group
    {
        get;
        set
        {
            if (field == value)
                return;
            field?.Remove(this);
            field = value;
            value?.Add(this);
        }
    }

    /// <summary>Switches without telling anybody; the others of the group go off as silently.</summary>
    public void SetSilently(bool on) => Set(on, silently: true);

    internal void Set(bool on, bool silently)
    {
        if (on == _on || (!on && Group.Alive() && !Group.MayGoOff(this)))
            return;
        _on = on;
        ShowMark();
        UpdateState();
        if (on && Group.Alive())
            Group.SwitchOthersOff(this, silently);
        if (!silently)
            Changed.Raise(on);
    }

    void ShowMark()
    {
        if (Mark.Alive())
            Mark.Active = _on;
    }

    protected override ControlState OwnState => _on ? ControlState.Selected : ControlState.Rest;

    protected override void OnDestroy() => Group = null;

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            OnSubmit();
    }

    public virtual void OnSubmit()
    {
        if (!ActiveAndEnabled || !CanInteract)
            return;
        var world = World;
        IsOn = !IsOn;
        world.Selection.TellAnswered(this);
    }
}
