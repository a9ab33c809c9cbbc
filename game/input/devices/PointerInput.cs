using Mercavia.Engine;

namespace Mercavia;

/// <summary>What mouse and fingers can do to the board, whatever lies under them.</summary>
public static class PointerInput
{
    public static ActionSet Create(World world)
    {
        var set = new ActionSet(world);
        var pointer = set.Add("Pointer");
        pointer.Add("Position", ActionKind.Value).Bind("pointer/position");
        pointer.Add("Up", ActionKind.Button).Bind("pointer/press", interaction: Interaction.Release);
        pointer.Add("Down", ActionKind.Button).Bind("pointer/press");
        pointer
            .Add("Drag", ActionKind.Value)
            .Bind(
                new ActionBinding(
                    new ActionBinding("pointer/press") { Part = "modifier" },
                    new ActionBinding("pointer/delta") { Part = "binding" }
                )
            );
        pointer.Add("Zoom", ActionKind.Value).Bind("mouse/wheel/y");
        pointer.Add("Tap", ActionKind.Button).Bind("pointer/press", interaction: Interaction.Tap);
        pointer.Add("Double tap", ActionKind.Button).Bind("pointer/press", interaction: Interaction.DoubleTap);
        foreach (var action in pointer.Actions)
            action.ReportsHeld = true;
        var touch = set.Add("Touch");
        touch.Add("PrimaryFingerPosition", ActionKind.Value).Bind("touch/0/position");
        touch.Add("SecondaryFingerPosition", ActionKind.Value).Bind("touch/1/position");
        touch.Add("SecondaryTouchContact", ActionKind.Button).Bind("touch/1/press");
        return set;
    }
}
