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

    /// <summary>The last step, and whether it has been taken back before.</summary>
    (SceneObject From, SceneObject To, Vector2 Way, bool IsTakenBack)? _step;

    internal Selection(World world) => _world = world;

    /// <summary>The user pressed a control that answers, with whatever he has. It has done already what it does.</summary>
    public event Action<Selectable>? Answered;

    public SceneObject? Current { get; private set; }

    /// <summary>A pointer chose it, so there is no need to show where the keys go, and Enter doesn't press it.</summary>
    public bool ByPointer { get; private set; }

    /// <summary>The user is writing, or was when the frame began: keys are letters now, not shortcuts.</summary>
    public bool Typing => _typed || Writer != null;

    /// <summary>Where writing goes on in the window, in pixels; null while nobody writes.</summary>
    public SKRect? CaretArea => Writer?.CaretArea;

    ITyping? Writer => Current?.Get<ITyping>() is { Typing: true } writer ? writer : null;

    public event Action<SceneObject?>? Changed;

    /// <summary>The user goes from control to control by keys, so one should always have them. A press of a pointer ends it.</summary>
    public bool ByKeys
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            ByKeysChanged.Raise(_world, value);
        }
    }

    public event Action<bool>? ByKeysChanged;

    /// <summary>What keys work while no control has them.</summary>
    public IKeyGround? Ground { get; set; }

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
    /// it shows more, and a text that only can be read moves on. The opposite step leads back to where one came from. False when there is nothing.
    /// </summary>
    public bool Step(Vector2 way)
    {
        if (Current is not { } from)
        {
            Select(Reach.Beside(_world, way));
            return Current != null;
        }
        if ((from.Get<ILeads>()?.Towards(way) ?? TakeBack(from, way) ?? Reach.Beside(from, way)) is not { } next)
            return Reach.Scroll(from, way);
        if (_step is not var (before, to, led, _) || (before, to, led) != (from, next, way) && (before, to, led) != (next, from, -way))
            _step = (from, next, way, false);
        Select(next);
        return true;
    }

    /// <summary>
    /// Where the last step began, if this one is its opposite. Whoever goes to and fro a second time wants something else that lies there, and
    /// a list goes on as it stands.
    /// </summary>
    SceneObject? TakeBack(SceneObject from, Vector2 way)
    {
        if (_step is not var (before, to, led, isTakenBack) || isTakenBack || (to, led) != (from, -way))
            return null;
        if (!before.Alive() || before.Get<Selectable>() is not { } control || !Reach.CanTake(control))
            return null;
        if (from.GetInParents<ScrollView>() is { } list && Reach.Beside(from, way)?.IsWithin(list.Object) == true)
            return null;
        _step = (before, to, led, true);
        return before;
    }

    /// <summary>The object that keys or gamepads pressed last, and when, in seconds of the world's real time.</summary>
    public (SceneObject Object, double Time)? LastSubmitted { get; private set; }

    /// <summary>Says yes to the selected object. What something else covers doesn't hear it.</summary>
    public void Submit()
    {
        if (Current is not { } o)
            return;
        var control = o.Get<Selectable>();
        if (control != null && Reach.IsCovered(control))
            return;
        LastSubmitted = (o, _world.Clock.RealTime);
        control?.GiveWay();
        Tell<ISubmit>(o, static s => s.OnSubmit());
    }

    /// <summary>
    /// The key that means no belongs to a control in this frame: it ends the writing or closes a list. Windows stay open.
    /// </summary>
    public bool TakesCancel => _cancelled || Canceller != null;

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
        ByKeys = false;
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
        bool tab = keys[Key.Tab].Pressed,
            yes = !Typing && (keys[Key.Enter].Pressed || keys[Key.NumpadEnter].Pressed || keys[Key.Space].Pressed),
            no = !Typing && keys[Key.Escape].Pressed;
        if (!tab && !yes && !no && step == default)
            return;
        // Whoever plays with the mouse uses Escape, too.
        if (no)
            Cancel();
        else if (TakeUpKeys())
            return;
        else if (tab)
            Tab(keys[Key.LeftShift].Down || keys[Key.RightShift].Down);
        else if (step != default)
            Go(step);
        else if (Current == null)
            Ground?.Press();
        else if (!ByPointer)
            Submit();
    }

    /// <summary>Whether the press did nothing but to show where the keys are.</summary>
    bool TakeUpKeys()
    {
        if (ByKeys)
            return false;
        var before = Current;
        ByKeys = true;
        return before == null && (Current != null || Ground != null);
    }

    void Tab(bool back)
    {
        if (Current != null || Ground?.Leave() != true)
            TabOrder.Move(_world, back);
    }

    internal void TellAnswered(Selectable control) => Answered.Raise(_world, control);

    void Go(Vector2 way)
    {
        if (Ground?.Takes(Current, way) != true)
            Step(way);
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
