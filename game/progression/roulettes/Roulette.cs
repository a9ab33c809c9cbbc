using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A wheel of prizes that turns. It runs until it's told where to stop, gets slower and slower, and clicks whenever the pointer falls from a
/// pin of its rim. Where it stops on a pin that it can't pass any more, the pointer pushes it back.
/// </summary>
public sealed class Roulette : Component
{
    /// <summary>Degrees between two pins, and from where on one bends the pointer.</summary>
    const float Pins = 15,
        Contact = 5;

    /// <summary>Degrees a second. It is drawn back before it runs.</summary>
    const float FullSpeed = 620,
        FirstSpeed = -150,
        Acceleration = 1100;

    /// <summary>Degrees that stay free beside the edges of a prize, and the least that it turns while it gets slower.</summary>
    const float EndOffset = 3,
        LeastWay = 560;

    /// <summary>Power of the curve by which it gets slower: the higher, the longer it creeps.</summary>
    const float Slowness = 2.6f;

    /// <summary>Seconds in which the pointer pushes the wheel back, and in which nothing happens before the prize is called.</summary>
    const float FallTime = .3f,
        Breath = .35f;

    /// <summary>Of the pointer: how far it bends, and how it swings back.</summary>
    const float MostBend = 26,
        Stiffness = 900,
        Friction = 14;

    /// <summary>Seconds between two clicks that can still be told apart.</summary>
    const float LeastPause = .045f;

    readonly List<RectTransform> _prizes = [];
    RectTransform _wheel = null!,
        _pointer = null!;
    Surface _light = null!,
        _field = null!;
    WheelLights _lights = null!;

    /// <summary>Degrees clockwise since it was made.</summary>
    float _angle;
    float _speed,
        _bend,
        _swing,
        _sinceClick;
    bool _isRunning,
        _isSkipped;
    (float From, float Way, float Time, float Left)? _end;
    (int? Prize, Action Then)? _stop;

    /// <summary>The pointer has fallen from a pin. Tells how fast the wheel is, up to 1.</summary>
    public event Action<float>? Clicked;

    public bool IsTurning => _isRunning || _end != null;

    float OnePieAngle => 360f / _prizes.Count;

    /// <summary>Shows other prizes, clockwise from the pointer.</summary>
    public void PopulateElements(IReadOnlyList<Thing> prizes)
    {
        foreach (var old in _prizes)
            old.Object.Destroy();
        _light.Opacity = 0;
        _prizes.Clear();
        _wheel.Object.Get<Surface>()!.Look = new WheelLook([.. prizes.Select(prize => prize.Glaze)]);
        _field.Look = new FieldLightLook(prizes.Count);
        foreach (var (i, prize) in prizes.Index())
            _prizes.Add(RoulettePrize.Add(_wheel.Object, prize, i * MathF.Tau / prizes.Count, _wheel.Width / 2));
        _angle = 0;
        Turn();
    }

    /// <summary>Begins to turn, before anybody knows what comes.</summary>
    public void PrepareToSpin()
    {
        (_isRunning, _isSkipped, _speed, _stop, _end) = (true, false, FirstSpeed, null, null);
        Mark(null);
        _lights.Blink();
    }

    /// <summary>Lets it end there.</summary>
    /// <param name="prize">Its place, or null for any.</param>
    public void SpinTheWheel(int? prize, Action then)
    {
        _stop = (prize, then);
        _lights.GoOut(sparkle: prize != null);
        if (_isSkipped)
            SkipSpinAnimation();
    }

    /// <summary>It stands where it would have stopped, as soon as that is known.</summary>
    public void SkipSpinAnimation()
    {
        _isSkipped = true;
        if (_stop is not { } stop)
            return;
        float last = _end is { } end ? end.From + end.Way : FindEnd(stop.Prize);
        (_angle, _bend, _swing) = (last - Fall(last), 0, 0);
        Turn();
        Finish();
    }

    /// <summary>The prize has been taken. It may not even have stopped for it.</summary>
    public void Rest()
    {
        (_isRunning, _end, _stop) = (false, null, null);
        _field.Object.Active = false;
        Mark(null);
        _lights.GoOut(sparkle: false);
    }

    protected override void OnUpdate()
    {
        float delta = Math.Min(World.Clock.Delta, 1 / 20f),
            before = _angle;
        if (_end is { } end)
            Slow(end, delta);
        else if (_isRunning)
            Run(delta);
        Bend(delta);
        if (_angle == before)
            return;
        Turn();
        _sinceClick += delta;
        if (PinsUntil(_angle) <= PinsUntil(before) || _sinceClick < LeastPause)
            return;
        _sinceClick = 0;
        Clicked?.Invoke((_angle - before) / delta / FullSpeed);
    }

    void Run(float delta)
    {
        _speed = Math.Min(FullSpeed, _speed + Acceleration * delta);
        _angle += _speed * delta;
        if (_speed < FullSpeed || _stop is not { } stop)
            return;
        float way = FindEnd(stop.Prize) - _angle;
        // With this time it begins as fast as it is.
        float time = Slowness * way / FullSpeed;
        _end = (_angle, way, time, time);
        _isRunning = false;
    }

    void Slow((float From, float Way, float Time, float Left) end, float delta)
    {
        float left = end.Left - delta,
            share = Math.Max(0, left / end.Time);
        _end = end with { Left = left };
        _angle = end.From + end.Way * (1 - MathF.Pow(share, Slowness));
        if (left > 0)
            return;
        // The pointer is stronger in the end.
        float back = Eases.InOutSine(Math.Min(1, -left / FallTime));
        _angle -= back * Fall(_angle);
        if (left <= -FallTime - Breath)
            Finish();
    }

    void Finish()
    {
        var stop = _stop;
        (_isRunning, _end, _stop) = (false, null, null);
        Mark(stop?.Prize);
        _field.Object.Active = false;
        stop?.Then();
    }

    /// <summary>Somewhere on the prize, after enough turns.</summary>
    float FindEnd(int? prize)
    {
        float middle = -(prize ?? World.Random.Next(_prizes.Count)) * OnePieAngle,
            room = OnePieAngle / 2 - EndOffset,
            end = middle + (World.Random.NextSingle() * 2 - 1) * room,
            least = _angle + LeastWay;
        return end + MathF.Ceiling((least - end) / 360) * 360;
    }

    static float PinsUntil(float angle) => MathF.Floor(angle / Pins - .5f);

    /// <summary>How far the next pin has bent the pointer, up to 1.</summary>
    static float PushAt(float angle)
    {
        float share = angle / Pins - .5f;
        return 1 - (1 - (share - MathF.Floor(share))) * Pins / Contact;
    }

    /// <summary>Degrees that the wheel falls back when it stops there.</summary>
    static float Fall(float angle) => Math.Max(0, PushAt(angle)) * Contact;

    void Bend(float delta)
    {
        _swing -= (Stiffness * _bend + Friction * _swing) * delta;
        _bend += _swing * delta;
        if (PushAt(_angle) * MostBend is > 0 and var push && push > _bend)
            (_bend, _swing) = (push, 0);
        _pointer.LocalRotation = _bend;
    }

    void Turn()
    {
        _wheel.LocalRotation = -_angle;
        // Prizes hang like the cabins of a Ferris wheel.
        foreach (var prize in _prizes)
            prize.LocalRotation = _angle;
        _field.Object.Active = IsTurning;
        _field.Rect.LocalRotation = -MathF.Round(-_angle / OnePieAngle) * OnePieAngle;
    }

    /// <summary>Lights a prize.</summary>
    void Mark(int? place)
    {
        foreach (var (i, prize) in _prizes.Index())
            prize.ScaleTo(i == place ? 1.3f : 1, Pace.Screen).By(Eases.Back).Alone();
        if (place is { } won)
            _light.Rect.AnchoredPosition = _prizes[won].AnchoredPosition;
        _light.FadeTo(place == null ? 0 : 1, Pace.Change).Alone();
    }

    /// <summary>As a square round its rim. The pointer stands over it.</summary>
    public static Roulette Add(SceneObject parent, float size)
    {
        var place = parent.AddRect("Roulette");
        place.Rect.Size = new(size);
        var roulette = place.Add<Roulette>();
        Kit.Surface(place, new WheelFrameLook(IsHub: false)).Fill();
        roulette._wheel = Kit.Surface(place, new WheelLook()).At(.5f, .5f, 0, 0, size, size).Rect;
        roulette._wheel.Pivot = new(.5f);
        // It turns with the wheel, and lies on the field that is under the pointer.
        roulette._field = Kit.Surface(roulette._wheel.Object, new FieldLightLook(1)).Fill();
        roulette._field.Rect.Pivot = new(.5f);
        roulette._field.Object.Active = false;
        roulette._light = Kit.Surface(roulette._wheel.Object, new GlowLook(SKColors.White)).At(.5f, .5f, 0, 0, size * .36f, size * .36f);
        roulette._light.Opacity = 0;
        Kit.Surface(place, new WheelFrameLook(IsHub: true)).Fill();
        roulette._lights = WheelLights.Add(place, size / 2 * (1 + WheelLook.Inner) / 2);
        roulette._pointer = Kit.Surface(place, new PointerLook()).Rect.At(.5f, 0, 0, -2, 68, 94, new(.5f, .64f));
        return roulette;
    }

    /// <summary>Light on the first field of a wheel with so many.</summary>
    sealed record FieldLightLook(int Count) : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            float radius = area.Width / 2 * WheelLook.Inner,
                step = 360f / Count;
            using var light = Brush.Fill(SKColors.White.Faint(.38f));
            canvas.Shape(light, path =>
            {
                path.MoveTo(area.MidX, area.MidY);
                path.ArcTo(
                    new SKRect(area.MidX - radius, area.MidY - radius, area.MidX + radius, area.MidY + radius),
                    -90 - step / 2,
                    step,
                    false
                );
                path.Close();
            });
        }
    }
}
