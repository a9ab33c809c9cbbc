using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Piles up things, such as coins: those that are switched on lie close, the others leave no gap.</summary>
public sealed class StackableGameobjects(Vector3 origin, Vector3 step, params SceneObject[] objects)
{
    public void Refresh()
    {
        var place = origin;
        foreach (var o in objects)
            if (o.Active)
            {
                o.Transform.LocalPosition = place;
                place += step;
            }
    }
}
