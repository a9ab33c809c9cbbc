using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Parts of a day as <see cref="DaySys"/> tells them.</summary>
public enum TimeOfDay
{
    Morning = 0,
    Day = 1,
    Evening = 2,
    Night = 3,
}

/// <summary>
/// Tints the image on its object through morning, day, evening and night. All that stand in one world tell the same time, which moves on
/// with each of them.
/// </summary>
public sealed class DaySys : Component
{
    const float MorningTime = 16,
        DayTime = 40,
        EveningTime = 16,
        AllTime = 104;

    sealed class Clock
    {
        /// <summary>Seconds since the night ended. The game starts at daybreak.</summary>
        public float Elapsed = MorningTime;
    }

    Image? _image;

    public SKColor MorningColor { get; set; } = new(199, 168, 168);

    public SKColor DayColor { get; set; } = SKColors.White;

    public SKColor EveningColor { get; set; } = new(199, 168, 168);

    public SKColor NightColor { get; set; } = new(120, 120, 199);

    public SKColor AmbientColor { get; private set; } = SKColors.White;

    public TimeOfDay TimeOfDay { get; private set; }

    protected override void OnCreate() => _image = Get<Image>();

    protected override void OnStart() => Tint(DayColor);

    protected override void OnDestroy() => Tint(DayColor);

    protected override void OnUpdate()
    {
        var clock = World.Item(static _ => new Clock());
        float time = clock.Elapsed = (clock.Elapsed + World.Clock.Delta) % AllTime;
        (TimeOfDay, AmbientColor) = At(time);
        Tint(AmbientColor);
    }

    /// <summary>How the world looks so many seconds after the night's end.</summary>
    public (TimeOfDay, SKColor) At(float time)
    {
        if (time < MorningTime)
            return (TimeOfDay.Morning, Through(NightColor, MorningColor, DayColor, time / MorningTime));
        time -= MorningTime;
        if (time < DayTime)
            return (TimeOfDay.Day, DayColor);
        time -= DayTime;
        return time < EveningTime
            ? (TimeOfDay.Evening, Through(DayColor, EveningColor, NightColor, time / EveningTime))
            : (TimeOfDay.Night, NightColor);
    }

    static SKColor Through(SKColor first, SKColor middle, SKColor last, float share) =>
        share <= .5f ? Between(first, middle, share * 2) : Between(middle, last, share * 2 - 1);

    static SKColor Between(SKColor a, SKColor b, float share)
    {
        byte Part(byte from, byte to) => (byte)MathF.Round(from + (to - from) * share);
        return new SKColor(Part(a.Red, b.Red), Part(a.Green, b.Green), Part(a.Blue, b.Blue), Part(a.Alpha, b.Alpha));
    }

    void Tint(SKColor color)
    {
        if (_image.Alive())
            _image.Color = color;
    }
}
