using Mercavia.Engine;

namespace Mercavia;

/// <summary>The screen that stands there while the game loads: its name, a bar, and what is being loaded.</summary>
public sealed partial class UIConnecting : BaseView
{
    /// <summary>Of the whole bar, a second.</summary>
    const float PROGRESS_SPEED = 1;

    ProgressBar _loadingBar = null!;
    Text _text = null!;
    float _currentProgress;

    /// <summary>Reports since the bar last stood still: the more come, the faster it runs.</summary>
    int _reports;

    /// <summary>Only hides what is behind it: the match's panels, too, and the captain of the lesson, who speaks among the dialogs.</summary>
    public void BecomeCurtain()
    {
        _loadingBar.Object.Active = false;
        Object.Add<Canvas>().Order = UIRoot.OrderOf(GUILayer.ModalDialog) + 1;
    }

    public void SetTextRxLocale(IRxLocale? locale) => _text.Translate(locale);

    /// <summary>Lets the bar run up to a share of its length; it goes back at once.</summary>
    public void SetProgress(float share)
    {
        _currentProgress = Math.Clamp(share, 0, 1);
        _reports++;
        Follow(0);
    }

    protected override void OnUpdate()
    {
        if (_reports > 0)
            Follow(World.Clock.Delta * PROGRESS_SPEED * _reports);
    }

    void Follow(float step)
    {
        float value = Math.Min(_loadingBar.Value + step, _currentProgress);
        _loadingBar.Jump(value);
        if (value == _currentProgress)
            _reports = 0;
    }
}
