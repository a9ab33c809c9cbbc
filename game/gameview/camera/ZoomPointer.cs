using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A frame that follows the pointer over a view, switched on and off by a button. It stays on the screen, and goes when the pointer leaves the view.</summary>
public sealed class ZoomPointer : Component
{
    RectTransform _viewport = null!,
        _originalView = null!;
    Vector2 _edgeOffset,
        _viewportOriginalPos;
    bool _isActive;

    /// <param name="edgeOffset">How far the pointer may leave the view, in the view's own units.</param>
    public void Initialize(Button button, RectTransform viewport, RectTransform originalView, Vector2 edgeOffset)
    {
        (_viewport, _originalView, _edgeOffset) = (viewport, originalView, edgeOffset);
        _viewportOriginalPos = viewport.AnchoredPosition;
        _viewport.Object.Active = false;
        button.Clicked.Set(OnButtonClick);
    }

    public void Begin() => _viewport.Object.Active = _isActive = true;

    public void Stop()
    {
        _viewport.Object.Active = _isActive = false;
        _viewport.AnchoredPosition = _viewportOriginalPos;
    }

    void OnButtonClick()
    {
        if (_isActive)
            Stop();
        else
            Begin();
    }

    protected override void OnLateUpdate()
    {
        if (!_isActive)
            return;
        var pointer = World.Camera.ToWorld(World.Input.Mouse.Position);
        if (!IsOverView(pointer))
        {
            Stop();
            return;
        }
        var corners = _viewport.WorldCorners;
        var screen = World.Camera.View;
        // The lower left corner is at the pointer.
        var corner = Vector2.Max(screen.Min, Vector2.Min(pointer, screen.Max - (corners[2] - corners[0])));
        _viewport.Position += new Vector3(corner - corners[0], 0);
    }

    bool IsOverView(Vector2 point) =>
        _originalView.TryToLocal(point, out var local)
        && Vector2.Clamp(local, _originalView.Min - _edgeOffset, _originalView.Max + _edgeOffset) == local;
}
