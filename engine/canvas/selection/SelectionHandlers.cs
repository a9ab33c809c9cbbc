using System.Numerics;

namespace Mercavia.Engine;

// What the components of the selected object can hear. Code may call these itself, to show a control as selected without selecting it.

public interface ISelected
{
    void OnSelect();

    void OnDeselect();
}

/// <summary>Called once a frame while its object is selected.</summary>
public interface ISelectedUpdate
{
    void OnSelectedUpdate();
}

/// <summary>Knows where steps lead from its object, when that isn't what lies nearest.</summary>
public interface ILeads
{
    /// <summary>Null leaves it to the eye.</summary>
    SceneObject? Towards(Vector2 way);
}

/// <summary>The key or button that means yes.</summary>
public interface ISubmit
{
    void OnSubmit();
}

/// <summary>The key or button that means no.</summary>
public interface ICancel
{
    /// <summary>Whether there is anything to say no to: an open list.</summary>
    bool CanCancel { get; }

    void OnCancel();
}

/// <summary>Something behind all controls that keys can work, too: a board.</summary>
public interface IKeyGround
{
    /// <summary>Whether it takes a step itself: from a control to the ground, or on there when no control has the keys.</summary>
    bool Takes(SceneObject? from, Vector2 way);

    void Press();

    /// <summary>Gives the keys back to the controls. False when none is waiting for them.</summary>
    bool Leave();
}
