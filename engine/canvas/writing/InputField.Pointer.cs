/*
 * Turns the pointer's position into an index of the text: a left press sets the caret or selects,
 * then begins the writing, and a drag moves the selection's end.
 */
using System.Numerics;

namespace Mercavia.Engine;

// What pointers do to a field: they place the caret and select.
public partial class InputField : IDragReady, IDrag
{
    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Left || !CanInteract || IndexAt(e) is not { } index)
            return;
        if (e.Clicks == 2)
            _editor.SelectWord(index);
        else if (e.Clicks > 2)
            _editor.SelectAll();
        else
            _editor.MoveTo(index, InputKeys.Shift(World));
        Edit();
    }

    void IDragReady.OnDragReady(PointerEvent e) => e.DragsAtOnce = true;

    public virtual void OnDrag(PointerEvent e)
    {
        // Once the writing has ended, as by Escape, a drag still going on selects nothing.
        if (e.Button != PointerButton.Left || !Typing || IndexAt(e) is not { } index)
            return;
        _editor.MoveTo(index, select: true);
        Show();
    }

    /// <summary>
    /// The label counts y downwards, its rect upwards, hence the changed sign.
    /// </summary>
    int? IndexAt(PointerEvent e) =>
        Label.Alive() && Label.Rect.TryToLocal(e.World, out var p) ? Label.IndexAt(new Vector2(p.X, -p.Y)) : null;
}
