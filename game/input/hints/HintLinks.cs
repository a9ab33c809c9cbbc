using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows a hint that stands elsewhere for as long as its own object is seen.</summary>
public sealed class InputHelpHintEnableLink : Component
{
    public required SceneObject TargetHint { get; init; }

    protected override void OnEnable() => TargetHint.Active = true;

    protected override void OnDisable()
    {
        if (TargetHint.Alive())
            TargetHint.Active = false;
    }
}

/// <summary>Hints that come and go together, when a window says so.</summary>
public sealed class MoveLinkHint : Component
{
    public required IReadOnlyList<InputHelpHint> Hints { get; init; }

    public void Show(bool isVisible)
    {
        foreach (var hint in Hints)
            hint.SetStateCurrentHint(isVisible);
    }
}

/// <summary>While a control has the focus of gamepads, shows the hints of the next one to which that can go.</summary>
public sealed class InputMoveGraphHintDisplayer : Component
{
    InputMoveGraphHintDisplayer? _lastActivated;

    public required NavigationElement ObjectToBind { get; init; }

    /// <summary>In the order in which they are tried; each has such a component of its own. The first is the control itself.</summary>
    public required IReadOnlyList<NavigationElement> ObjectsToMove { get; init; }

    public IReadOnlyList<InputHelpHint> InputHints { get; init; } = [];

    protected override void OnEnable()
    {
        ObjectToBind.ActivityChanged += SetInputHints;
        SetInputHints(ObjectToBind.IsActive);
    }

    protected override void OnDisable() => ObjectToBind.ActivityChanged -= SetInputHints;

    public void SetInputHints(bool isActive)
    {
        if (!isActive)
        {
            (_lastActivated.Alive() ? _lastActivated : this).SetActive(false);
            return;
        }
        var next = ObjectsToMove.Skip(1).FirstOrDefault(static element => element.IsActiveInHierarchy() && element.IsInteractable());
        if (next?.Object.Get<InputMoveGraphHintDisplayer>() is not { } displayer)
            return;
        _lastActivated = displayer;
        displayer.SetActive(true);
    }

    /// <summary>Shows or hides its own hints.</summary>
    public void SetActive(bool isActive)
    {
        foreach (var hint in InputHints)
            hint.SetStateCurrentHint(isActive);
    }
}
