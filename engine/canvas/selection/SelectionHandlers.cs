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
