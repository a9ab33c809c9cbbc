using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The one object that keys and gamepads speak to.</summary>
public sealed class Selection
{
    /// <summary>Seconds between the steps of an arrow key that is held.</summary>
    const double Pace = .12;

    static readonly (Key Key, Vector2 Way)[] Arrows =
    [
        (Key.Up, new(0, 1)),
        (Key.Down, new(0, -1)),
        (Key.Left, new(-1, 0)),
        (Key.Right, new(1, 0)),
    ];

    readonly World _world;
    readonly KeyRepeat _steps = new(Pace);
    bool _typed,
        _cancelled;

    internal Selection(World world) => _world = world;

    public SceneObject? Current { get; private set; }

    /// <summary>A pointer chose it, so there is no need to show where the keys go, and Enter doesn't press it.</summary>
    public bool ByPointer { get; private set; }

    /// <summary>The user is writing, or was when the frame began: keys are letters now, not shortcuts.</summary>
    public bool Typing => _typed || Writer != null;

    /// <summary>Where writing goes on in the window, in pixels; null while nobody writes.</summary>
    public SKRect? CaretArea => Writer?.CaretArea;

    ITyping? Writer => Current?.Get<ITyping>() is { Typing: true } writer ? writer : null;

    public event Action<SceneObject?>? Changed;

    public void Select(SceneObject? o) => Select(o, byPointer: false);

    internal void Select(SceneObject? o, bool byPointer)
    {
        if (o is { ActiveInHierarchy: false })
            o = null;
        if (o == Current)
        {
            // Chosen again by other means: now the focus shows.
            if (ByPointer && !byPointer)
            {
                ByPointer = false;
                if (o != null)
                    Tell<ISelected>(o, static s => s.OnSelect());
            }
            return;
        }
        var before = Current;
        Current = o;
        ByPointer = byPointer;
        if (before.Alive())
            Tell<ISelected>(before, static s => s.OnDeselect());
        // The one that lost the selection may have given it to a third.
        if (Current != o)
            return;
        if (o != null)
            Tell<ISelected>(o, static s => s.OnSelect());
        Changed.Raise(_world, o);
    }

    /// <summary>
    /// Goes on to the control that lies in a direction, or that a part of the control names (<see cref="ILeads"/>). Where a list ends,
    /// it shows more. False when there is nothing.
    /// </summary>
    public bool Step(Vector2 way)
    {
        if (Current is not { } from)
        {
            Select(Reach.Beside(_world, way));
            return Current != null;
        }
        if ((from.Get<ILeads>()?.Towards(way) ?? Reach.Beside(from, way)) is { } next)
            Select(next);
        else
            return from.GetInParents<ScrollView>()?.GoOn(way) == true;
        return true;
    }

    /// <summary>Says yes to the selected object.</summary>
    public void Submit()
    {
        if (Current is not { } o)
            return;
        o.Get<Selectable>()?.GiveWay();
        Tell<ISubmit>(o, static s => s.OnSubmit());
    }

    /// <summary>
    /// The key that means no belongs to a control in this frame: it ends the writing or closes a list. Windows stay open.
    /// </summary>
    public bool TakesCancel => Typing || _cancelled || Canceller != null;

    /// <summary>The selected control has something to say no to: an open list.</summary>
    public bool CanCancel => Canceller != null;

    /// <summary>The selected object, or the nearest one above, that has something to cancel.</summary>
    ICancel? Canceller
    {
        get
        {
            for (var o = Current; o != null; o = o.Parent)
                foreach (var component in o.Components)
                    if (component is ICancel { CanCancel: true } listener && component.ActiveAndEnabled)
                        return listener;
            return null;
        }
    }

    /// <summary>Says no to the selected object, or to the nearest one above that minds.</summary>
    public void Cancel()
    {
        if (Canceller is not { } listener)
            return;
        _cancelled = true;
        _world.Guard(listener, static l => l.OnCancel());
    }

    /// <summary>Tells the selected object that it is selected still; whoever works the interface does so once a frame.</summary>
    public void SendUpdate()
    {
        if (Current is { ActiveInHierarchy: false })
            Select(null);
        if (Current is { } o)
            Tell<ISelectedUpdate>(o, static s => s.OnSelectedUpdate());
    }

    /// <summary>A press anywhere else takes the selection away.</summary>
    internal void Pressed(SceneObject? target)
    {
        for (var o = target; o != null; o = o.Parent)
            if (o.Get<ISelected>() != null)
            {
                if (o != Current)
                    Select(null);
                return;
            }
        Select(null);
    }

    internal void BeginFrame()
    {
        // The key that ends the writing does nothing else.
        _typed = Writer != null;
        _cancelled = false;
    }

    /// <summary>What the keyboard does to controls. Called once a frame by whoever works the interface.</summary>
    public void Update()
    {
        var keys = _world.Input.Keyboard;
        var step = Arrows.FirstOrDefault(arrow => _steps.Pressed(_world, arrow.Key)).Way;
        // Asked before the control moves its caret or handle.
        if (step != default && Current?.Get<Selectable>()?.TakesStep(step) == true)
            step = default;
        SendUpdate();
        if (keys[Key.Tab].Pressed)
            TabOrder.Move(_world, keys[Key.LeftShift].Down || keys[Key.RightShift].Down);
        else if (step != default)
            Step(step);
        else if (Typing)
            return;
        else if (!ByPointer && (keys[Key.Enter].Pressed || keys[Key.NumpadEnter].Pressed || keys[Key.Space].Pressed))
            Submit();
        else if (keys[Key.Escape].Pressed)
            Cancel();
    }

    void Tell<T>(SceneObject o, Action<T> call)
        where T : class
    {
        foreach (var component in o.Components.ToArray())
            if (component is T listener && component.ActiveAndEnabled)
                _world.Guard(listener, call);
    }
}

/// <summary>A component that turns keys into text while it is selected.</summary>
interface ITyping
{
    bool Typing { get; }

    SKRect CaretArea { get; }
}
