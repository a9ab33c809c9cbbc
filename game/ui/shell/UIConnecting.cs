using Mercavia.Engine;

namespace Mercavia;

/// <summary>The screen that stands there while the game loads: its name, a bar, and what is being loaded.</summary>
public sealed partial class UIConnecting : BaseView
{
    /// <summary>Of the whole bar, a second.</summary>
    const float Speed = 1;

    Engine.Progress _loadingBar = null!;
    Text _text = null!;
    float _goal;

    /// <summary>Reports since the bar last stood still: the more come, the faster it runs.</summary>
    int _reports;

    public void Say(LocaleKey key) => _text.Translate(key);

    /// <summary>Lets the bar run up to a share of its length; it goes back at once.</summary>
    public void SetGoal(float share)
    {
        _goal = Math.Clamp(share, 0, 1);
        _reports++;
        Follow(0);
    }

    protected override void OnUpdate()
    {
        if (_reports > 0)
            Follow(World.Clock.Delta * Speed * _reports);
    }

    void Follow(float step)
    {
        float value = Math.Min(_loadingBar.Value + step, _goal);
        _loadingBar.Jump(value);
        if (value == _goal)
            _reports = 0;
    }
}
