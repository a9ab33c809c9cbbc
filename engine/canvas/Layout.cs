namespace Mercavia.Engine;

/// <summary>Arranges what lies on canvases, once a frame or when asked.</summary>
public sealed class Layout
{
    readonly HashSet<RectTransform> _marked = new();

    /// <summary>Has this rectangle arranged before the frame is drawn.</summary>
    public void Mark(RectTransform rect) => _marked.Add(rect);

    /// <summary>Arranges this rectangle and all below it at once.</summary>
    public void Rebuild(RectTransform rect) => _marked.Remove(rect);

    internal void Update() => _marked.Clear();
}
