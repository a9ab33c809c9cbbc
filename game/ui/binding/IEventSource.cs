using Mercavia.Engine;

namespace Mercavia;

/// <summary>One thing that a player can do something with, whatever kind of control it is.</summary>
public interface IEventSource
{
    /// <summary>The control, with which the source ends; none for what only code fires.</summary>
    Component? Control => null;

    /// <summary>Calls this when the player acts.</summary>
    void AddListener(Action action);

    /// <summary>Calls this when a pointer goes down on the control, in place of what it called before. Only buttons tell.</summary>
    void AddPointerDown(Action action) { }

    void AddPointerUp(Action action) { }

    void RemoveListener(Action action);

    /// <summary>Takes out whatever code added to the control, here or elsewhere.</summary>
    void RemoveAllListeners();

    string GetName() => Control?.Object.Name ?? "";

    /// <summary>Acts as the player would.</summary>
    void Invoke();

    /// <summary>Whether pointers notice the control's picture.</summary>
    void SetRaycastTargetState(bool state)
    {
        if (Control?.Object.Get<Graphic>() is { } graphic)
            graphic.TakesHits = state;
    }
}
