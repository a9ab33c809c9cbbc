using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows one of several things, another one each time. The heavier ones come more often.</summary>
public sealed class RandomizedObjectSelector : Component
{
    public List<(SceneObject Object, float Weight)> Selection { get; } = [];

    protected override void OnCreate()
    {
        if (Selection.Count == 0)
            return;
        var chosen = Selection.MaxBy(entry => World.Random.NextSingle() * entry.Weight).Object;
        foreach (var (o, _) in Selection)
            o.Active = o == chosen;
    }
}
