/*
 * Decides which components hear of a pointer event and calls them. Takes answers for one component
 * or a whole object, Taker climbs the tree to the nearest object that takes the kind, and Send
 * calls the components of one object without climbing. Press therefore goes through Taker first,
 * while Pointer sends Enter and Leave to each object on the way up itself.
 */
namespace Mercavia.Engine;

/// <summary>Brings a kind of event to the components that take it.</summary>
static class PointerCalls
{
    /// <summary>
    /// An inactive component takes nothing. PointerEvents implements all the interfaces, so a type
    /// test would always succeed; its own Takes, which as an instance method goes before this
    /// extension, asks whether a handler is there.
    /// </summary>
    public static bool Takes(this Component component, PointerKind kind) =>
        component.ActiveAndEnabled
        && (
            component is PointerEvents events
                ? events.Takes(kind)
                : kind switch
                {
                    PointerKind.Enter => component is IPointerEnter,
                    PointerKind.Leave => component is IPointerLeave,
                    PointerKind.Hover => component is IPointerHover,
                    PointerKind.Down => component is IPointerDown,
                    PointerKind.Up => component is IPointerUp,
                    PointerKind.Click => component is IPointerClick,
                    PointerKind.DragReady => component is IDragReady,
                    PointerKind.DragBegin => component is IDragBegin,
                    PointerKind.Drag => component is IDrag,
                    PointerKind.DragEnd => component is IDragEnd,
                    PointerKind.Drop => component is IDrop,
                    PointerKind.Scroll => component is IScroll,
                    _ => false,
                }
        );

    public static bool Takes(this SceneObject o, PointerKind kind)
    {
        foreach (var component in o.Components)
            if (component.Takes(kind))
                return true;
        return false;
    }

    /// <summary>The nearest object that takes this kind of event, from an object upwards.</summary>
    public static SceneObject? Taker(this SceneObject? from, PointerKind kind)
    {
        // A null start gives null, so a press over empty space needs no check. Over a button that
        // takes only Click, a Scroll climbs on to the list around it.
        for (var o = from; o != null; o = o.Parent)
            if (o.Takes(kind))
                return o;
        return null;
    }

    /// <summary>Calls every component of the object that takes the event; false when none does.</summary>
    public static bool Send(this SceneObject o, PointerKind kind, PointerEvent e)
    {
        if (!o.Takes(kind))
            return false;
        // The copy lets handlers add or remove components during the loop. Takes is asked again
        // for each, since an earlier handler may have disabled the next component; that one is
        // skipped, and the result is still true.
        foreach (var component in o.Components.ToArray())
            if (component.Takes(kind))
                o.World.Guard((component, kind, e), static call => Call(call.component, call.kind, call.e));
        return true;
    }

    /// <summary>
    /// The casts hold only after Takes has said yes to the same kind. A new kind needs a case here
    /// as well as in Takes, or it is dropped in silence.
    /// </summary>
    static void Call(Component component, PointerKind kind, PointerEvent e)
    {
        switch (kind)
        {
            case PointerKind.Enter:
                ((IPointerEnter)component).OnPointerEnter(e);
                break;
            case PointerKind.Leave:
                ((IPointerLeave)component).OnPointerLeave(e);
                break;
            case PointerKind.Hover:
                ((IPointerHover)component).OnPointerHover(e);
                break;
            case PointerKind.Down:
                ((IPointerDown)component).OnPointerDown(e);
                break;
            case PointerKind.Up:
                ((IPointerUp)component).OnPointerUp(e);
                break;
            case PointerKind.Click:
                ((IPointerClick)component).OnPointerClick(e);
                break;
            case PointerKind.DragReady:
                ((IDragReady)component).OnDragReady(e);
                break;
            case PointerKind.DragBegin:
                ((IDragBegin)component).OnDragBegin(e);
                break;
            case PointerKind.Drag:
                ((IDrag)component).OnDrag(e);
                break;
            case PointerKind.DragEnd:
                ((IDragEnd)component).OnDragEnd(e);
                break;
            case PointerKind.Drop:
                ((IDrop)component).OnDrop(e);
                break;
            case PointerKind.Scroll:
                ((IScroll)component).OnScroll(e);
                break;
        }
    }
}
