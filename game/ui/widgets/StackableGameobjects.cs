using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Piles up things, such as coins: those that are switched on lie close, the others leave no gap.</summary>
public sealed class StackableGameobjects
{
    SceneObject[] _objects = [];

    public Vector3 OriginOffset { get; set; }

    public Vector3 ObjectsDistances { get; set; }

    /// <summary>What each thing adds to the order of drawing, counted from <see cref="RenderingOrderStart"/>; null leaves the order alone.</summary>
    public int? RenderingOrderStep { get; set; }

    public int RenderingOrderStart { get; set; }

    /// <summary>Takes things as they stand in the tree.</summary>
    public void Init(IEnumerable<SceneObject> objects) => _objects = [.. objects.OrderBy(o => o.SiblingIndex)];

    public void Refresh()
    {
        var place = OriginOffset;
        for (int i = 0; i < _objects.Length; i++)
        {
            if (!_objects[i].Active)
                continue;
            _objects[i].Transform.LocalPosition = place;
            place += ObjectsDistances;
            if (RenderingOrderStep is { } step)
                _objects[i].Get<SpriteRenderer>()?.Order = RenderingOrderStart + step * i;
        }
    }
}
