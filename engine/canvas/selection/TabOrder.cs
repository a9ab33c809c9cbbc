using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Moves the selection from control to control, in the order of the tree, over what can be seen and pressed.</summary>
static class TabOrder
{
    public static void Move(World world, bool back)
    {
        var controls = world.Scenes.Top.ToArray().SelectMany(root => root.GetAllInChildren<Selectable>()).Where(CanReach).ToList();
        if (controls.Count == 0)
            return;
        int at = controls.FindIndex(control => control.Object == world.Selection.Current);
        int next = at < 0 ? (back ? controls.Count - 1 : 0) : (at + (back ? controls.Count - 1 : 1)) % controls.Count;
        world.Selection.Select(controls[next].Object);
    }

    /// <summary>What a window or a mask covers can't be pressed either.</summary>
    static bool CanReach(Selectable control)
    {
        if (!control.CanInteract || control.Object.RectOrNull is not { } rect)
            return false;
        var centre = rect.ToWorld((rect.Min + rect.Max) / 2);
        var pixel = control.World.Camera.ToScreen(new Vector3(centre, 0));
        return control.World.Pointers.HitAt(pixel)?.Object.IsWithin(control.Object) == true;
    }
}
