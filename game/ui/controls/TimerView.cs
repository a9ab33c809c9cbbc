using System.Text.RegularExpressions;
using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// How long something still lasts: a sign, what it is, and the time that is left. Near the end the time changes its colour. Made by one of
/// the methods below, it is as wide as its words; high ones have the words above the time.
/// </summary>
public sealed partial class TimerView : Component
{
    IDisposable? _timerDisposable;
    TimeSpan? _shown;
    SKColor _calm,
        _urgent,
        _calmSign;

    public Text? Label { get; set; }

    public Text? Time { get; set; }

    public Icon? Sign { get; set; }

    /// <summary>From when on it is urgent.</summary>
    public TimeSpan Urgent { get; set; } = TimeSpan.FromMinutes(1);

    /// <summary>On a small tile only days or hours are said.</summary>
    public bool IsShort { get; set; }

    /// <summary>Counts down to a moment of the game's clock, also while it is hidden, and ends with its object.</summary>
    /// <param name="then">What happens at the end, once, or with the next frame when that has passed already.</param>
    public void Run(ITimeProvider clock, DateTime end, Action? then = null)
    {
        Stop();
        var left = clock.TillTime(end);
        Tell(left);
        // Counted from whole seconds before the end, it changes when a second is over.
        var start = end.AddSeconds(-Math.Ceiling(left.TotalSeconds));
        _timerDisposable = clock
            .CreateTimer(start, end)
            .Subscribe(left =>
            {
                Tell(left);
                if (left > TimeSpan.Zero)
                    return;
                Stop();
                then?.Invoke();
            })
            .AddTo(this);
    }

    public void Stop()
    {
        _timerDisposable?.Dispose();
        _timerDisposable = null;
    }

    void Tell(TimeSpan left)
    {
        // "0:01" stands until the last second is over. From an hour on only minutes are said.
        left = TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling(left.TotalSeconds)));
        var shown = left.TotalHours < 1 ? left : TimeSpan.FromMinutes(Math.Floor(left.TotalMinutes));
        if (IsShort && shown.TotalHours >= 1)
            shown = shown.Days > 0 ? TimeSpan.FromDays(shown.Days) : TimeSpan.FromHours(shown.Hours);
        if (shown == _shown || Time == null)
            return;
        _shown = shown;
        shown.ToCountdown().Tell(Time, Write);
        // On a button the time wears the button's colours.
        if (Sign == null)
            return;
        bool isUrgent = left <= Urgent;
        (Time.Color, Sign.Tone) = isUrgent ? (_urgent, _urgent) : (_calm, _calmSign);
    }

    void Write(string words)
    {
        Time!.Content = words;
        // Words and time are one sentence, which begins where reading does.
        if (Time.Object.Parent?.Get<RowLayout>() is { } sentence && Sign != null)
            sentence.Reversed = World.Fonts.RightToLeft;
        // Digits differ in width: without this the plate would tremble every second.
        if (Time.Object.Get<LayoutElement>() is { } room)
            room.PreferredWidth = World.Fonts.Measure(Digit().Replace(words, "0"), Time.Size, Time.Weight) + 2;
    }

    [GeneratedRegex("[0-9]")]
    private static partial Regex Digit();

    /// <summary>Follows a live text, which stays its owner's.</summary>
    public void SetTimerRxLocale(IRxLocale locale)
    {
        Stop();
        _timerDisposable = locale.Subscribe(Time.SetText).AddTo(this);
    }

    public void SetDescriptionLocalizationKey(LocaleKey key) => Label.Translate(key);

    public void SetActive(bool active) => Object.Active = active;
}
