/*
 * Builds the ActionSet behind PointerController, in four maps: Pointer for mouse and finger alike,
 * Touch for two single fingers, Mouse for buttons and wheel, and UI for working an interface.
 * Create adds the maps in turn, with AddMouse and AddInterface filling the last two, and returns
 * the set without enabling it; PointerController enables and disposes of its own. It also finds
 * actions by their names, so a name changed here must be changed there too.
 */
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
        // Up, Down, Tap and Double tap share the same press and differ only in the interaction, so
        // one click can perform several of them.
        pointer.Add("Up", ActionKind.Button).Bind("pointer/press", interaction: Interaction.Release);
        pointer.Add("Down", ActionKind.Button).Bind("pointer/press");
        // Movement counts as a drag only while the press, its modifier, is held.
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
        // Runs after the last Add, since it reaches only actions already in the map.
        foreach (var action in pointer.Actions)
            action.ReportsHeld = true;
        var touch = set.Add("Touch");
        touch.Add("PrimaryFingerPosition", ActionKind.Value).Bind("touch/0/position");
        touch.Add("SecondaryFingerPosition", ActionKind.Value).Bind("touch/1/position");
        touch.Add("SecondaryTouchContact", ActionKind.Button).Bind("touch/1/press");
        AddMouse(set.Add("Mouse"));
        AddInterface(set.Add("UI"));
        return set;
    }

    static void AddMouse(ActionMap mouse)
    {
        // Clamped, so a wheel value of 3 gives 1 and one of −3 gives −1; Zoom in the Pointer map
        // sets no such limit.
        mouse.Add("Zoom", ActionKind.Value).Bind(new ActionBinding("mouse/wheel/y") { Clamp = (-1, 1) });
        // Adds LeftButton and LeftButtonDrag, then RightButton and RightButtonDrag.
        foreach (var (name, button) in new[] { ("LeftButton", "mouse/left"), ("RightButton", "mouse/right") })
        {
            mouse.Add(name, ActionKind.PassThrough).Bind(button, interaction: Interaction.PressAndRelease);
            mouse
                .Add(name + "Drag", ActionKind.Value)
                .Bind(
                    new ActionBinding(
                        new ActionBinding(button) { Part = "modifier" },
                        new ActionBinding("mouse/delta") { Part = "binding" }
                    )
                );
        }
        foreach (var action in mouse.Actions)
            action.ReportsHeld = true;
    }

    /// <summary>What works an interface. No device here has a control that says yes or no, or a place in the room: those never fire.</summary>
    static void AddInterface(ActionMap ui)
    {
        // Joins the pairs into one composite binding. A part may occur more than once, as up does
        // for both W and the up arrow.
        static ActionBinding Directions(params (string Part, string Path)[] controls) =>
            new([.. controls.Select(static control => new ActionBinding(control.Path) { Part = control.Part })]);
        // For leftStick the first pair is up with gamepad/leftStick/up.
        static (string, string)[] Stick(string name) =>
            [.. new[] { "up", "down", "left", "right" }.Select(side => (side, $"gamepad/{name}/{side}"))];

        ui.Add("Navigate", ActionKind.PassThrough)
            .Bind(Directions([.. Stick("leftStick"), .. Stick("rightStick")]))
            .Bind("gamepad/dpad")
            .Bind(
                Directions(
                    ("up", "keyboard/w"),
                    ("up", "keyboard/up"),
                    ("down", "keyboard/s"),
                    ("down", "keyboard/down"),
                    ("left", "keyboard/a"),
                    ("left", "keyboard/left"),
                    ("right", "keyboard/d"),
                    ("right", "keyboard/right")
                )
            );
        ui.Add("Submit", ActionKind.Button);
        ui.Add("Cancel", ActionKind.Button);
        // ReportsHeld is set for Point and Click one by one; this map has no closing loop that
        // sets it for the rest.
        ui.Add("Point", ActionKind.PassThrough).Bind("pointer/position").ReportsHeld = true;
        ui.Add("Click", ActionKind.PassThrough).Bind("pointer/press").ReportsHeld = true;
        ui.Add("ScrollWheel", ActionKind.PassThrough).Bind("mouse/wheel");
        ui.Add("MiddleClick", ActionKind.PassThrough).Bind("mouse/middle");
        ui.Add("RightClick", ActionKind.PassThrough).Bind("mouse/right");
        ui.Add("TrackedDevicePosition", ActionKind.PassThrough);
        ui.Add("TrackedDeviceOrientation", ActionKind.PassThrough);
    }
}
