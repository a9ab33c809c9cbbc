using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Finds what lies under a point, the topmost first: exactly the reverse of the order in which things are drawn.</summary>
sealed class HitTest(World world)
{
    /// <summary>The topmost hit; a list gets the covered ones too.</summary>
    public Hit? Find(Vector2 point, List<Hit>? all = null)
    {
        var order = world.Drawing.Ranks;
        Hit? first = null;
        for (int i = order.Count - 1; i >= 0 && (first == null || all != null); i--)
        {
            var renderer = order[i].Renderer;
            if (renderer is not IHitTarget { TakesHits: true } target || !target.Contains(point) || !Reaches(renderer, point))
                continue;
            first ??= new Hit(renderer);
            all?.Add(new Hit(renderer));
        }
        return first;
    }

    /// <summary>Whether nothing above the object in the tree hides it, cuts the point off or lets it through.</summary>
    static bool Reaches(Renderer renderer, Vector2 point)
    {
        bool masked = true;
        for (var o = renderer.Object; o != null; o = o.Parent)
        {
            foreach (var component in o.Components)
                switch (component)
                {
                    // A mask doesn't cut the picture on its own object.
                    case Clip { ActiveAndEnabled: true } clip when masked && o != renderer.Object && !clip.Contains(point):
                    case OpacityGroup { ActiveAndEnabled: true, TakesHits: false }:
                    case Canvas { Enabled: false }:
                    case IHitFilter filter when component.ActiveAndEnabled && !filter.Accepts(point):
                        return false;
                }
            masked &= o.Get<Canvas>() is not { Masked: false };
        }
        return true;
    }
}
