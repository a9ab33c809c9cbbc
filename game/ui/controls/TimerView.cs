using Mercavia.Engine;

namespace Mercavia;

/// <summary>How long something still lasts: what it is, and the time that is left.</summary>
public sealed class TimerView : Component
{
    IDisposable? _timerDisposable;

    public Text? Label { get; set; }

    public Text? Time { get; set; }

    /// <summary>Follows a live text, which stays its owner's.</summary>
    public void SetTimerRxLocale(IRxLocale locale)
    {
        _timerDisposable?.Dispose();
        _timerDisposable = locale.Subscribe(Time.SetText);
    }

    public void SetDescriptionLocalizationKey(LocaleKey key) => Label.Translate(key);

    public void SetActive(bool active) => Object.Active = active;

    protected override void OnDestroy() => _timerDisposable?.Dispose();
}
