namespace Mercavia.Engine;

/// <summary>Arranges what lies on canvases, once a frame or when asked. Only what was marked is looked at.</summary>
public sealed class Layout
{
    // Handlers that resize things while they are arranged get this many more rounds; the rest waits for the next frame.
    const int MaxRounds = 8,
        MaxNesting = 8;

    readonly HashSet<RectTransform> _marked = new();
    readonly HashSet<RectTransform> _seen = new();
    readonly List<(int Depth, RectTransform Rect)> _heads = new();
    int _nesting;

    /// <summary>Layouts are at work just now.</summary>
    public bool Running => _nesting > 0;

    /// <summary>Counts the passes, so that what was measured in one pass is kept for that pass.</summary>
    internal int Pass { get; private set; }

    /// <summary>Has this rectangle arranged before the frame is drawn.</summary>
    public void Mark(RectTransform rect) => _marked.Add(rect);

    /// <summary>Arranges this rectangle and all below it at once, texts set a line ago included.</summary>
    public void Rebuild(RectTransform rect)
    {
        if (!rect.Object.ActiveInHierarchy)
            return;
        if (_nesting >= MaxNesting)
        {
            Mark(rect);
            return;
        }
        var head = Head(rect);
        ArrangeAll(head);
        _marked.RemoveWhere(marked => marked.Object.IsWithin(head.Object));
    }

    /// <summary>Arranges everything that is marked at once, instead of at the end of the frame.</summary>
    public void RebuildMarked()
    {
        for (int round = 0; round < MaxRounds && _marked.Count > 0 && _nesting == 0; round++)
        {
            _heads.Clear();
            _seen.Clear();
            foreach (var rect in _marked)
                if (
                    rect.Object.ActiveInHierarchy
                    && Head(rect) is { } head
                    && (head.Group != null || head.Fitter != null)
                    && _seen.Add(head)
                )
                    _heads.Add((Depth(head), head));
            _marked.Clear();
            // From the outside in: an inner layout needs the size that an outer one gives it.
            _heads.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
            foreach (var (_, head) in _heads)
                Arrange(head);
        }
    }

    internal void Update() => RebuildMarked();

    /// <summary>The outermost rectangle whose layout depends on this one.</summary>
    static RectTransform Head(RectTransform rect)
    {
        while (rect.IsArranged)
            rect = rect.Object.Parent!.Rect;
        return rect;
    }

    static int Depth(RectTransform rect)
    {
        int depth = 0;
        for (var o = rect.Object.Parent; o != null; o = o.Parent)
            depth++;
        return depth;
    }

    void ArrangeAll(RectTransform rect)
    {
        if (!rect.IsArranged && (rect.Group != null || rect.Fitter != null))
            Arrange(rect);
        for (int i = 0; i < rect.Object.Children.Count; i++)
            if (rect.Object.Children[i] is { Active: true, RectOrNull: { } child })
                ArrangeAll(child);
    }

    void Arrange(RectTransform head)
    {
        _nesting++;
        Pass++;
        head.Object.World.Guard(head, static h =>
        {
            Arrange(h, Axis.Horizontal, placed: false);
            Arrange(h, Axis.Vertical, placed: false);
        });
        _nesting--;
    }

    static void Arrange(RectTransform rect, Axis axis, bool placed)
    {
        if (!placed && rect.Fitter?.Fits(axis) == true)
            rect.Arrange(axis, Measuring.Of(rect, axis).Preferred);
        if (rect.Group is not { } group)
            return;
        group.Arrange(axis);
        var members = group.Members;
        for (int i = 0; i < members.Count; i++)
            Arrange(members[i], axis, placed: true);
    }
}
