using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What a long list is seen through. The list gives its content the length of all items, so bounds, springs and scrollbars are those of
/// any scroll view; this adds what may stand before the first and behind the last row, and what gamepads need.
/// </summary>
public sealed class DynamicScrollRect : ScrollView
{
    Routine? _scrollingCoroutine;

    /// <summary>Scrolls along before the first row.</summary>
    public RectTransform? StartAdditionalContent { get; set; }

    /// <summary>Scrolls along behind the last row.</summary>
    public RectTransform? EndAdditionalContent { get; set; }

    public override bool HasRows => true;

    /// <summary>Scrolls one way until a part of the content is in view, in place of an earlier call that is still at it.</summary>
    /// <param name="step">Units a frame: up to what follows when it is positive, back when it is negative.</param>
    public void SetCurrentActiveOjbect(SceneObject obj, int step)
    {
        if (obj.RectOrNull is not { } part)
            return;
        if (!Vertical)
            throw new NotSupportedException("Only lists that run from top to bottom follow the focus.");
        _scrollingCoroutine?.Stop();
        _scrollingCoroutine = StartRoutine(ScrollTo(part, step));
    }

    IEnumerator ScrollTo(RectTransform part, int step)
    {
        StopMovement();
        while (part.Object.ActiveInHierarchy && !IsReached(part, step))
        {
            SetContentPosition(Content!.AnchoredPosition + new Vector2(0, step));
            yield return Wait.EndOfFrame;
        }
    }

    bool IsReached(RectTransform part, int step)
    {
        UpdateBounds();
        // Lower left and upper right.
        var corner = part.WorldCorners[step > 0 ? 0 : 2];
        return step == 0 || !View.TryToLocal(corner, out var p) || (step > 0 ? p.Y >= ViewBounds.Min.Y : p.Y <= ViewBounds.Max.Y);
    }
}
