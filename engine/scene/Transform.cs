using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Where an object stands: x to the right, y up, z away from the viewer, angles in degrees counter-clockwise. Places within the
/// parent are settable, places in the world follow. A scale of 0 is normal, and nothing can be hit there.
/// </summary>
public class Transform
{
    Vector3 _position;
    float _rotation;
    Vector3 _scale = Vector3.One;
    Matrix3x2 _toWorld = Matrix3x2.Identity;
    float _depth;
    bool _stale = true;

    internal Transform(SceneObject o) => Object = o;

    public SceneObject Object { get; }

    protected Transform? Parent => Object.Parent?.Transform;

    /// <summary>Place of the pivot, measured from the parent's pivot.</summary>
    public virtual Vector3 LocalPosition
    {
        get => _position;
        set
        {
            if (_position == value)
                return;
            if (_position.Z != value.Z)
                Object.World.Drawing.OrderChanged();
            _position = value;
            Changed();
        }
    }

    public float LocalRotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
                return;
            _rotation = value;
            Changed();
        }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set
        {
            if (_scale == value)
                return;
            _scale = value;
            Changed();
        }
    }

    /// <summary>From local points (pivot at 0, y up) to points of the world.</summary>
    public Matrix3x2 ToWorldMatrix
    {
        get
        {
            Settle();
            return _toWorld;
        }
    }

    public Vector3 Position
    {
        get
        {
            Settle();
            return new Vector3(_toWorld.M31, _toWorld.M32, _depth);
        }
        set
        {
            if (Object.Destroyed)
                return;
            var parent = Parent;
            if (parent == null)
                LocalPosition = value;
            else if (parent.TryToLocal(new Vector2(value.X, value.Y), out var local))
                LocalPosition = new Vector3(local, value.Z - parent.Position.Z);
        }
    }

    public float Rotation
    {
        get => Parent is { } parent ? parent.Rotation + (parent.Mirrored ? -_rotation : _rotation) : _rotation;
        set => LocalRotation = Parent is { } parent ? (parent.Mirrored ? parent.Rotation - value : value - parent.Rotation) : value;
    }

    /// <summary>Product of the scales from the top down.</summary>
    public Vector3 Scale
    {
        get => Parent is { } parent ? parent.Scale * _scale : _scale;
        set
        {
            var above = Parent?.Scale ?? Vector3.One;
            static float Part(float whole, float parent, float old) => parent == 0 ? old : whole / parent;
            LocalScale = new Vector3(Part(value.X, above.X, _scale.X), Part(value.Y, above.Y, _scale.Y), Part(value.Z, above.Z, _scale.Z));
        }
    }

    bool Mirrored => Scale is { X: < 0, Y: >= 0 } or { X: >= 0, Y: < 0 };

    internal (Vector3 Position, float Rotation, Vector3 Scale) WorldPlace
    {
        get => (Position, Rotation, Scale);
        set
        {
            Scale = value.Scale;
            Rotation = value.Rotation;
            Position = value.Position;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, ToWorldMatrix);

    /// <summary>False where the scale leaves nothing of the object.</summary>
    public bool TryToLocal(Vector2 world, out Vector2 local)
    {
        if (!Matrix3x2.Invert(ToWorldMatrix, out var inverse))
        {
            local = default;
            return false;
        }
        local = Vector2.Transform(world, inverse);
        return float.IsFinite(local.X) && float.IsFinite(local.Y);
    }

    protected virtual Vector3 PositionInParent => _position;

    void Settle()
    {
        if (!_stale)
            return;
        _stale = false;
        var p = PositionInParent;
        var local =
            Matrix3x2.CreateScale(_scale.X, _scale.Y)
            * Matrix3x2.CreateRotation(_rotation * (MathF.PI / 180))
            * Matrix3x2.CreateTranslation(p.X, p.Y);
        _toWorld = Parent is { } parent ? local * parent.ToWorldMatrix : local;
        _depth = p.Z + (Parent?.Position.Z ?? 0);
    }

    /// <summary>The place in the world is no longer what it was, here and below.</summary>
    protected internal void Changed()
    {
        if (_stale)
            return;
        _stale = true;
        Object.World.Drawing.Changed();
        foreach (var child in Object.Children)
            child.Transform.Changed();
    }

    internal virtual void ParentChanged() => Changed();

    internal virtual void ChildrenChanged() { }

    internal virtual void VisibilityChanged() { }
}
