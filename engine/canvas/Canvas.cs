using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// The ground of an interface. At the top it hangs before the camera and follows its place and zoom, 1080 units high whatever the
/// window's size. Below another canvas it only gives what stands on it an order of its own. Switched off, it hides what stands on it,
/// which lives on.
/// </summary>
public sealed class Canvas : Component
{
    public const float ReferenceHeight = 1080,
        ReferenceWidth = 1920;

    string? _layer;
    int? _order;

    Canvas? Above => Object.Parent?.GetInParents<Canvas>();

    public bool IsRoot => Above == null;

    /// <summary>How far from the camera it hangs; nearer canvases of one order cover farther ones.</summary>
    public float Distance { get; set; } = 100;

    /// <summary>Whether it hangs before the camera, or stands in the world like any other thing.</summary>
    public bool FollowsCamera { get; set; } = true;

    public string Layer
    {
        get => _layer ?? Above?.Layer ?? Drawing.DefaultLayer;
        set
        {
            _layer = value;
            World.Drawing.OrderChanged();
        }
    }

    /// <summary>Order in the layer; the canvas above gives it until it is set.</summary>
    public int Order
    {
        get => _order ?? Above?.Order ?? 0;
        set
        {
            _order = value;
            World.Drawing.OrderChanged();
        }
    }

    /// <summary>Whether the masks above cut it too. An open drop-down list reaches out of the scroll view that its control lies in.</summary>
    public bool Masked
    {
        get;
        set
        {
            field = value;
            World.Drawing.OrderChanged();
        }
    } = true;

    protected override void OnCreate() => Follow();

    /// <summary>Hangs the canvas before the camera as it stands now.</summary>
    public void Follow()
    {
        if (!FollowsCamera || !IsRoot)
            return;
        var camera = World.Camera;
        // A narrow window shows the whole width and more height, never less than the reference.
        float height = Math.Max(ReferenceHeight, ReferenceWidth / camera.Aspect),
            scale = camera.Height / height;
        Rect.Size = new Vector2(height * camera.Aspect, height);
        Rect.LocalScale = new Vector3(scale, scale, 1);
        Rect.Position = camera.Transform.Position + new Vector3((Rect.Pivot - new Vector2(.5f)) * Rect.Size * scale, Distance);
    }

    protected override void OnEnable() => World.Drawing.OrderChanged();

    protected override void OnDisable() => World.Drawing.OrderChanged();

    protected override void OnLateUpdate() => Follow();
}
