using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Keeps everything that is drawn in its one order, and draws it as the world's camera sees it.</summary>
public sealed class Drawing
{
    public const string DefaultLayer = "Default";

    readonly World _world;
    readonly List<Entry> _entries = new();
    readonly Dictionary<Renderer, Entry> _byRenderer = new();
    readonly List<string> _layers = [DefaultLayer];
    bool _unsorted;

    internal Drawing(World world) => _world = world;

    /// <summary>Names of the sorting layers, from the back to the front.</summary>
    public IReadOnlyList<string> Layers => _layers;

    public SKColor Background { get; set; } = SKColors.Black;

    /// <summary>Whether anything looks different from the frame drawn last.</summary>
    public bool Dirty { get; private set; } = true;

    public void SetLayers(params ReadOnlySpan<string> names)
    {
        _layers.Clear();
        _layers.AddRange(names);
        if (!_layers.Contains(DefaultLayer))
            _layers.Insert(0, DefaultLayer);
        OrderChanged();
    }

    internal void Add(Renderer renderer)
    {
        var entry = new Entry(renderer);
        _byRenderer[renderer] = entry;
        _entries.Add(entry);
        OrderChanged();
    }

    internal void Remove(Renderer renderer)
    {
        if (_byRenderer.Remove(renderer, out var entry))
            _entries.Remove(entry);
        Dirty = true;
    }

    /// <summary>Something moved or faded.</summary>
    public void Changed() => Dirty = true;

    internal void Changed(Renderer renderer) => Dirty = true;

    /// <summary>Layers, orders, parents or masks changed, so the order must be found anew.</summary>
    public void OrderChanged() => _unsorted = Dirty = true;

    /// <summary>Everything that shows, from the back to the front.</summary>
    public IEnumerable<Renderer> InOrder()
    {
        Sort();
        return _entries.Select(entry => entry.Renderer);
    }

    /// <summary>Draws the world onto a canvas of the screen's size.</summary>
    public void Draw(SKCanvas canvas)
    {
        Sort();
        canvas.Clear(Background);
        var camera = _world.Camera;
        var eye = camera.Transform.Position;
        float zoom = camera.PixelsPerUnit;
        // World to pixels: y turns over on the way.
        var view = Matrix3x2.CreateTranslation(-eye.X, -eye.Y) * Matrix3x2.CreateScale(zoom, -zoom)
            * Matrix3x2.CreateTranslation(_world.Screen.Width / 2f, _world.Screen.Height / 2f);
        var screen = new SKRect(0, 0, _world.Screen.Width, _world.Screen.Height);
        foreach (var entry in _entries)
        {
            float distance = entry.Renderer.Transform.Position.Z - eye.Z;
            if (distance < camera.Near || distance > camera.Far)
                continue;
            float opacity = 1;
            foreach (var group in entry.Groups)
                opacity *= group.Opacity;
            if (opacity <= 0)
                continue;
            var matrix = Picture(entry.Renderer.Transform, view);
            if (!matrix.MapRect(entry.Renderer.Bounds).IntersectsWith(screen))
                continue;
            canvas.Save();
            foreach (var clip in entry.Clips)
            {
                canvas.SetMatrix(Picture(clip.Transform, view));
                clip.Apply(canvas);
            }
            canvas.SetMatrix(matrix);
            _world.Guard(entry.Renderer, renderer => renderer.Paint(canvas, opacity));
            canvas.Restore();
        }
        Dirty = false;
    }

    /// <summary>From drawing points of an object (y down) to pixels.</summary>
    static SKMatrix Picture(Transform transform, Matrix3x2 view)
    {
        var m = Matrix3x2.CreateScale(1, -1) * transform.ToWorldMatrix * view;
        return new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
    }

    void Sort()
    {
        if (!_unsorted)
            return;
        _unsorted = false;
        int place = 0;
        foreach (var root in _world.Scenes.Top)
            Number(root, ref place);
        foreach (var entry in _entries)
            entry.Look(_layers);
        _entries.Sort();
    }

    void Number(SceneObject o, ref int place)
    {
        if (!o.ActiveInHierarchy)
            return;
        foreach (var component in o.Components)
            if (component is Renderer renderer && _byRenderer.TryGetValue(renderer, out var entry))
                entry.Place = place++;
        foreach (var child in o.Children)
            Number(child, ref place);
    }

    sealed class Entry(Renderer renderer) : IComparable<Entry>
    {
        int _layer, _order;
        float _distance;

        public readonly Renderer Renderer = renderer;
        public readonly List<Clip> Clips = new();
        public readonly List<OpacityGroup> Groups = new();
        public int Place;

        public void Look(List<string> layers)
        {
            _layer = Math.Max(0, layers.IndexOf(Renderer.Layer));
            _order = Renderer.Order;
            _distance = Renderer is Graphic { Canvas: { } canvas } ? canvas.Transform.Position.Z : Renderer.Transform.Position.Z;
            Clips.Clear();
            Groups.Clear();
            for (var o = Renderer.Object; o != null; o = o.Parent)
                foreach (var component in o.Components)
                    if (component is Clip { ActiveAndEnabled: true } clip && o != Renderer.Object)
                        Clips.Add(clip);
                    else if (component is OpacityGroup { ActiveAndEnabled: true } group)
                        Groups.Add(group);
        }

        public int CompareTo(Entry? other) =>
            other == null ? 1
            : _layer != other._layer ? _layer.CompareTo(other._layer)
            : _order != other._order ? _order.CompareTo(other._order)
            : _distance != other._distance ? other._distance.CompareTo(_distance)
            : Place.CompareTo(other.Place);
    }
}
