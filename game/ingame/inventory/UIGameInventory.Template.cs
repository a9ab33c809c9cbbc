/*
 * Builds the inventory view and, .75 below its root, the empty point where flying money turns or
 * ends.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

partial class UIGameInventory
{
    [Template(WindowNames.UIGameInventory, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIGameInventory>();
        view._center = root.AddChild("Center");
        view._center.Transform.LocalPosition = new Vector3(0, -.75f, 0);
    }
}
