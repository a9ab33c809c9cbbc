namespace Mercavia.Engine;

/// <summary>Moves the selection from control to control, in the order of the tree, over what can be seen and pressed.</summary>
static class TabOrder
{
    public static void Move(World world, bool back)
    {
        var controls = Reach.Controls(world);
        if (controls.Count == 0)
            return;
        int at = controls.FindIndex(control => control.Object == world.Selection.Current);
        int next = at < 0 ? (back ? controls.Count - 1 : 0) : (at + (back ? controls.Count - 1 : 1)) % controls.Count;
        world.Selection.Select(controls[next].Object);
    }
}
