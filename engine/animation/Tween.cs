namespace Mercavia.Engine;

/// <summary>
/// A value on its way. It plays from the frame that makes it; the methods here set it up in the same statement. It reads its start
/// value when it first plays, and ends silently when what it moves is destroyed.
/// </summary>
public abstract class Tween
{
    const int Forever = int.MaxValue;

    /// <summary>Sums of frame lengths miss a round figure by about this much, in seconds.</summary>
    const double Slack = 1e-5;

    readonly World _world;
    readonly object? _owner;
    object? _id;
    double _time;
    float _delay;
    int _passes = 1,
        _pass;
    bool _backAndForth,
        _ended;
    Action? _then;
    long _since;

    /// <param name="owner">The object or component with which the tween ends.</param>
    private protected Tween(World world, object? owner, Ease ease)
    {
        _world = world;
        _owner = owner;
        Curve = ease;
        _since = world.Clock.Frame;
        world.Tweens.Add(this);
    }

    /// <summary>Seconds of one pass, without the delay.</summary>
    public float Duration { get; private protected set; }

    /// <summary>Seconds from the start to the end: delay and all passes. Endless ones give infinity.</summary>
    public float FullDuration => _passes == Forever ? float.PositiveInfinity : _delay + Duration * _passes;

    public bool Paused { get; private set; }

    /// <summary>Whether it is over, however it ended.</summary>
    public bool Ended => _ended || _owner is Component { Destroyed: true } or SceneObject { Destroyed: true };

    /// <summary>What a routine yields to go on when the tween is over.</summary>
    public Wait End => Wait.Until(() => Ended);

    internal bool Held { get; private set; }

    private protected Ease Curve { get; private set; }

    private protected bool Begun { get; private set; }

    /// <summary>Whether it came to its end; false again when a sequence turns back.</summary>
    internal bool Done { get; private set; }

    public Tween By(Ease ease)
    {
        Curve = ease;
        return this;
    }

    /// <summary>Waits this many seconds before the first pass.</summary>
    public Tween After(float seconds)
    {
        TakeBack();
        _delay = seconds;
        return this;
    }

    /// <summary>Plays several passes, each from the start or every second one backwards.</summary>
    public Tween Repeat(int passes, bool backAndForth = false)
    {
        _passes = Math.Max(1, passes);
        _backAndForth = backAndForth;
        return this;
    }

    public Tween Endless(bool backAndForth = false) => Repeat(Forever, backAndForth);

    /// <summary>Calls this when the tween reaches its end, in place of what was to be called before.</summary>
    public Tween Then(Action? action)
    {
        _then = action;
        return this;
    }

    /// <summary>A name or thing by which <see cref="Tweens.Kill"/> finds it, besides what it moves.</summary>
    public Tween Named(object id)
    {
        _id = id;
        return this;
    }

    /// <summary>Ends all others that move the same value of the same target.</summary>
    public Tween Alone()
    {
        _world.Tweens.KillRivals(this);
        return this;
    }

    public Tween Pause()
    {
        TakeBack();
        Paused = true;
        return this;
    }

    public void Play()
    {
        if (!Paused)
            return;
        Paused = false;
        _since = _world.Clock.Frame;
    }

    /// <summary>
    /// Ends the tween where it stands, or at its end with its callback. An endless one finishes its pass, or its way there and back.
    /// </summary>
    public void Kill(bool complete = false)
    {
        if (Ended)
            return;
        // One that a sequence has played to its end has called back already.
        if (complete && !Done)
        {
            if (_passes == Forever)
                _passes = _backAndForth ? (_pass / 2 + 1) * 2 : _pass + 1;
            Finish();
        }
        _ended = true;
    }

    internal bool Is(object what) =>
        ReferenceEquals(what, _owner)
        || what.Equals(_id)
        || IsOf(what)
        || (what is SceneObject o && _owner is Component component && component.Object == o);

    private protected virtual bool IsOf(object target) => false;

    /// <summary>Whether the other moves the same value of the same target.</summary>
    internal virtual bool IsRival(Tween other) => false;

    /// <summary>The tween itself and those that it plays.</summary>
    internal virtual IEnumerable<Tween> All => [this];

    /// <summary>Shows the value after a share of one pass.</summary>
    private protected abstract void Show(float share);

    /// <summary>Reads where to start.</summary>
    private protected virtual void Begin() { }

    /// <summary>A tween that a sequence plays is no longer the world's to play.</summary>
    internal void Hold()
    {
        TakeBack();
        Held = true;
    }

    /// <summary>What takes no time has been applied already; it must not show before its turn.</summary>
    void TakeBack()
    {
        if (!Begun || Duration > 0)
            return;
        Show(0);
        Begun = false;
    }

    internal void Advance(float delta)
    {
        if (Paused || Ended)
            return;
        double time = _time + (_since == _world.Clock.Frame ? 0 : delta);
        if (time >= FullDuration - Slack)
            Finish();
        else
            Seek(time);
    }

    void Finish()
    {
        Seek(FullDuration);
        if (Ended)
            return;
        _ended = true;
        _then?.Invoke();
    }

    /// <summary>Plays as part of a sequence, forwards or backwards.</summary>
    internal void Seek(double time, bool forwards)
    {
        bool done = forwards && time >= FullDuration - Slack;
        Seek(done ? FullDuration : time);
        if (done && !Done)
            _then?.Invoke();
        Done = done;
    }

    private protected void Seek(double time)
    {
        _time = time;
        double running = time - _delay;
        if (!Begun)
        {
            if (running < 0)
                return;
            Begun = true;
            Begin();
        }
        // What takes no time shows its start before its turn and its end from then on.
        float instant = running < 0 ? 0 : 1;
        running = Math.Max(0, running);
        int pass = Duration > 0 ? (int)Math.Min(running / Duration, _passes - 1) : 0;
        while (_pass != pass && !_ended)
        {
            bool on = _pass < pass;
            Show(Place(_pass, on ? 1 : 0));
            _pass += on ? 1 : -1;
            Show(Place(_pass, on ? 0 : 1));
        }
        if (!_ended)
            Show(Place(pass, Duration > 0 ? (float)Math.Min(1, running / Duration - pass) : instant));
    }

    float Place(int pass, float share) => _backAndForth && pass % 2 == 1 ? 1 - share : share;
}
