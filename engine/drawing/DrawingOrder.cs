namespace Mercavia.Engine;

/// <summary>The one order in which a world is drawn: layer, order, distance, place in the tree.</summary>
sealed class DrawingOrder(World world)
{
    readonly List<string> _layers = [Drawing.DefaultLayer];
    readonly List<Shown> _sorted = new();
    readonly Block _top = new();
    int _place;

    public List<string> Layers => _layers;

    /// <summary>Everything that shows, from the back to the front.</summary>
    public List<Shown> Sorted => _sorted;

    /// <summary>Finds the order anew.</summary>
    public void Sort()
    {
        _top.Members.Clear();
        _place = 0;
        foreach (var root in world.Scenes.Top)
            Walk(root, new Surroundings { Block = _top });
        _sorted.Clear();
        Flatten(_top);
    }

    void Walk(SceneObject o, Surroundings around)
    {
        if (!o.ActiveInHierarchy)
            return;
        if (o.Get<Canvas>() is { Masked: false })
            around.Clip = null;
        var clip = around.Clip;
        foreach (var component in o.Components)
            switch (component)
            {
                case Canvas canvas:
                    if (!canvas.Enabled)
                        around.Fading = Fading.Hidden;
                    around.Canvas = canvas;
                    around.Key = new Key(LayerOf(canvas.Layer), canvas.Order, canvas.Transform.Position.Z);
                    break;
                case OpacityGroup { ActiveAndEnabled: true } group:
                    around.Fading = new Fading(around.Fading, group);
                    break;
                case Clip { ActiveAndEnabled: true } own:
                    // A shape cuts what lies below its object, not what sits beside it.
                    own.Node.Above = clip;
                    clip = own.Node;
                    break;
                case SortingGroup { ActiveAndEnabled: true } group:
                    var block = new Block
                    {
                        Key = new Key(LayerOf(group.Layer), group.Order, group.Transform.Position.Z),
                        Place = _place++,
                    };
                    around.Block.Members.Add(block);
                    around.Block = block;
                    break;
            }
        foreach (var component in o.Components)
            if (component is Renderer { Showing: { } shown } renderer)
            {
                shown.Key =
                    renderer is Graphic && around.Canvas != null
                        ? around.Key
                        : new Key(LayerOf(renderer.Layer), renderer.Order, renderer.Transform.Position.Z);
                shown.Place = _place++;
                shown.Clip = around.Clip;
                shown.Fading = around.Fading;
                around.Block.Members.Add(shown);
            }
        around.Clip = clip;
        foreach (var child in o.Children)
            Walk(child, around);
    }

    int LayerOf(string name) => Math.Max(0, _layers.IndexOf(name));

    void Flatten(Block block)
    {
        block.Members.Sort();
        foreach (var member in block.Members)
            if (member is Block inner)
                Flatten(inner);
            else
                _sorted.Add((Shown)member);
    }

    /// <summary>What the objects above give to those below.</summary>
    struct Surroundings
    {
        public Block Block;
        public Canvas? Canvas;
        public Key Key;
        public ClipNode? Clip;
        public Fading? Fading;
    }

    public readonly record struct Key(int Layer, int Order, float Distance);

    /// <summary>Something with a place in the order.</summary>
    public abstract class Member : IComparable<Member>
    {
        public Key Key;
        public int Place;

        public int CompareTo(Member? other) =>
            other == null ? 1
            : Key.Layer != other.Key.Layer ? Key.Layer.CompareTo(other.Key.Layer)
            : Key.Order != other.Key.Order ? Key.Order.CompareTo(other.Key.Order)
            : Key.Distance != other.Key.Distance ? other.Key.Distance.CompareTo(Key.Distance)
            : Place.CompareTo(other.Place);
    }

    sealed class Block : Member
    {
        public List<Member> Members { get; } = new();
    }
}

/// <summary>The groups that fade something, from the nearest up. Without a group it is hidden.</summary>
sealed class Fading(Fading? above, OpacityGroup? group)
{
    public static readonly Fading Hidden = new(null, null);

    /// <summary>The uppermost group that fades: everything below it fades as one picture, so that nothing shines through its parts.</summary>
    public OpacityGroup? Layer => above?.Layer ?? (group is { Opacity: < 1 } ? group : null);

    /// <summary>What the groups below <see cref="Layer"/> leave.</summary>
    public float Opacity => group == null ? 0 : (group == Layer ? 1 : group.Opacity) * (above?.Opacity ?? 1);
}
