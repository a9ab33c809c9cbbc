/*
 * Turns the pointer and touch actions from PointerInput into streams that tell what was hit. The
 * constructor subscribes handlers to the actions and then enables the set; from then on a tap or
 * drag goes first to a general stream and then, after a hit test at the last known position, to a
 * stream for what lies there. A second finger silences drags and starts a routine that measures
 * the pinch instead. The controller owns its action set, streams and routine, and Dispose ends
 * them together.
 */
using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>What mouse and fingers do, sorted by what lies under them: the interface, something on the board, or nothing.</summary>
public interface IPointerController
{
    /// <summary>In pixels.</summary>
    Vector2 PointerPosition { get; }
    Observable<Vector2> ObservePointerUp { get; }
    Observable<Vector2> ObservePointerDown { get; }
    Observable<Vector2> ObservePointerTap { get; }
    Observable<Vector2> ObservePointerDoubleTap { get; }
    Observable<Vector2> ObservePointerPosition { get; }

    /// <summary>By how many pixels it moved.</summary>
    Observable<Vector2> ObservePointerDrag { get; }
    Observable<Vector2> ObserveUiDrag { get; }
    Observable<Vector2> ObserveWorldDrag { get; }

    /// <summary>By how many pixels two fingers went apart.</summary>
    Observable<float> ObserveWorldZoom { get; }
    Observable<float> ObserveUiZoom { get; }
    Observable<Hit> ObserveTapOnObject { get; }
    Observable<Hit> ObserveDoubleTapOnObject { get; }

    /// <summary>On a control that answers.</summary>
    Observable<Unit> ObserveTapOnSelectableUi { get; }
    Observable<Unit> ObserveTapOnUI { get; }
    Observable<Unit> ObserveDoubleTapOnUI { get; }
    Observable<Unit> ObserveTapOnEmpty { get; }
    Observable<Unit> ObserveDoubleTapOnEmpty { get; }
    Observable<(Vector2 Delta, Hit Hit)> ObserveUiDragOnObject { get; }
    Observable<(float Zoom, Hit Hit)> ObserveUiZoomOnObject { get; }
}

/// <inheritdoc cref="IPointerController"/>
public sealed class PointerController : IPointerController, IDisposable
{
    readonly World _world;
    readonly ActionSet _input;
    /// <summary>
    /// A ReactiveProperty keeps its last value: PointerPosition reads it for the hit tests, and a
    /// new subscriber is given it at once. It is (0, 0) until the first Position action.
    /// </summary>
    readonly ReactiveProperty<Vector2> _pointerPosition = new();
    readonly Subject<Vector2> _pointerUp = new(),
        _pointerDown = new(),
        _pointerTap = new(),
        _pointerDoubleTap = new(),
        _pointerDrag = new(),
        _uiDrag = new(),
        _worldDrag = new();
    readonly Subject<float> _worldZoom = new(),
        _uiZoom = new();
    readonly Subject<Hit> _tapOnObject = new(),
        _doubleTapOnObject = new();
    readonly Subject<Unit> _tapOnSelectableUi = new(),
        _tapOnUI = new(),
        _doubleTapOnUI = new(),
        _tapOnEmpty = new(),
        _doubleTapOnEmpty = new();
    readonly Subject<(Vector2, Hit)> _uiDragOnObject = new();
    readonly Subject<(float, Hit)> _uiZoomOnObject = new();
    Routine? _zoomDetection;
    bool _disposed;

    public PointerController(World world)
    {
        _world = world;
        _input = PointerInput.Create(world);
        // Looks the action up by name, so the names below must match those PointerInput adds to
        // its Pointer map.
        void On(string action, Action<InputAction> handler) => _input["Pointer"][action].Performed += handler;
        On("Position", action => _pointerPosition.Value = action.Value);
        On("Up", _ => _pointerUp.OnNext(PointerPosition));
        On("Down", _ => _pointerDown.OnNext(PointerPosition));
        On("Drag", action => Drag(action.Value));
        On("Tap", _ => Tap(_pointerTap, _tapOnUI, _tapOnObject, _tapOnEmpty, _tapOnSelectableUi));
        // Double taps on selectable controls have no stream, hence the null.
        On("Double tap", _ => Tap(_pointerDoubleTap, _doubleTapOnUI, _doubleTapOnObject, _doubleTapOnEmpty, null));
        // A new contact stops the routine of the one before, so that two routines don't measure
        // the same pinch and report it twice.
        SecondFinger.Started += _ =>
        {
            _zoomDetection?.Stop();
            _zoomDetection = world.Routines.Start(Zoom());
        };
        SecondFinger.Cancelled += _ => _zoomDetection?.Stop();
        // Comes last, so that the handlers are in place before the first action fires.
        _input.Enable();
    }

    InputAction SecondFinger => _input["Touch"]["SecondaryTouchContact"];

    public Vector2 PointerPosition => _pointerPosition.Value;
    public Observable<Vector2> ObservePointerUp => _pointerUp;
    public Observable<Vector2> ObservePointerDown => _pointerDown;
    public Observable<Vector2> ObservePointerTap => _pointerTap;
    public Observable<Vector2> ObservePointerDoubleTap => _pointerDoubleTap;
    public Observable<Vector2> ObservePointerPosition => _pointerPosition;
    public Observable<Vector2> ObservePointerDrag => _pointerDrag;
    public Observable<Vector2> ObserveUiDrag => _uiDrag;
    public Observable<Vector2> ObserveWorldDrag => _worldDrag;
    public Observable<float> ObserveWorldZoom => _worldZoom;
    public Observable<float> ObserveUiZoom => _uiZoom;
    public Observable<Hit> ObserveTapOnObject => _tapOnObject;
    public Observable<Hit> ObserveDoubleTapOnObject => _doubleTapOnObject;
    public Observable<Unit> ObserveTapOnSelectableUi => _tapOnSelectableUi;
    public Observable<Unit> ObserveTapOnUI => _tapOnUI;
    public Observable<Unit> ObserveDoubleTapOnUI => _doubleTapOnUI;
    public Observable<Unit> ObserveTapOnEmpty => _tapOnEmpty;
    public Observable<Unit> ObserveDoubleTapOnEmpty => _doubleTapOnEmpty;
    public Observable<(Vector2 Delta, Hit Hit)> ObserveUiDragOnObject => _uiDragOnObject;
    public Observable<(float Zoom, Hit Hit)> ObserveUiZoomOnObject => _uiZoomOnObject;

    /// <summary>The interface lies over the board.</summary>
    static bool IsUi(Hit hit) => hit.Renderer is Graphic;

    /// <summary>
    /// Sends one tap to the general stream and then to exactly one of ui, thing or empty. A tap on
    /// a usable button of the interface reaches any, ui and control, in that order; one on a piece
    /// of the board reaches any and thing.
    /// </summary>
    void Tap(Subject<Vector2> any, Subject<Unit> ui, Subject<Hit> thing, Subject<Unit> empty, Subject<Unit>? control)
    {
        any.OnNext(PointerPosition);
        if (_world.Pointers.HitAt(PointerPosition) is not { } hit)
            empty.OnNext(Unit.Default);
        else if (!IsUi(hit))
            thing.OnNext(hit);
        else
        {
            ui.OnNext(Unit.Default);
            // The hit may be a label or picture inside a control, so the search goes through the
            // parents. A control that is not interactable still counts as interface, but not as
            // selectable.
            if (hit.Object.GetInParents<Selectable>() is { Interactable: true })
                control?.OnNext(Unit.Default);
        }
    }

    void Drag(Vector2 moved)
    {
        // Two fingers zoom.
        if (SecondFinger.Pressed)
            return;
        _pointerDrag.OnNext(moved);
        // The test is made anew for each movement, so one drag that crosses the edge of a panel
        // changes from one stream to the other. Things on the board count as world here, just like
        // empty space.
        if (_world.Pointers.HitAt(PointerPosition) is { } hit && IsUi(hit))
        {
            _uiDrag.OnNext(moved);
            _uiDragOnObject.OnNext((moved, hit));
        }
        else
            _worldDrag.OnNext(moved);
    }

    IEnumerator Zoom()
    {
        float Distance() =>
            Vector2.Distance(_input["Touch"]["PrimaryFingerPosition"].Value, _input["Touch"]["SecondaryFingerPosition"].Value);
        // The starting distance is taken once, before the first step. The loop also ends by itself
        // when the second finger is found lifted.
        for (float before = Distance(); SecondFinger.Pressed; )
        {
            float zoom = Distance() - before;
            // Moves the base to the present distance, so a step reports only its own change: from
            // 100 to 130 pixels gives 30, then from 130 to 125 gives −5.
            before += zoom;
            // The place tested is that of the pointer, not the middle between the fingers.
            if (_world.Pointers.HitAt(PointerPosition) is { } hit && IsUi(hit))
            {
                _uiZoom.OnNext(zoom);
                _uiZoomOnObject.OnNext((zoom, hit));
            }
            else
                _worldZoom.OnNext(zoom);
            yield return null;
        }
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        _world.Log.Info("Dispose of PointerController");
        // The sources end before the streams, so that neither the routine nor an action pushes a
        // value into a stream already disposed.
        _zoomDetection?.Stop();
        _input.Dispose();
        foreach (
            var stream in new IDisposable[]
            {
                _pointerPosition,
                _pointerUp,
                _pointerDown,
                _pointerTap,
                _pointerDoubleTap,
                _pointerDrag,
                _uiDrag,
                _worldDrag,
                _worldZoom,
                _uiZoom,
                _tapOnObject,
                _doubleTapOnObject,
                _tapOnSelectableUi,
                _tapOnUI,
                _doubleTapOnUI,
                _tapOnEmpty,
                _doubleTapOnEmpty,
                _uiDragOnObject,
                _uiZoomOnObject,
            }
        )
            stream.Dispose();
    }
}
