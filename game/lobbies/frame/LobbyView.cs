using System.Globalization;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// The view of a lobby for bets: water, piers with those who will play in the middle, panels on both sides. Its templates call
/// <see cref="AddFrame"/> first.
/// </summary>
public abstract class LobbyView : UIAnimatedWindowView
{
    SceneObject _groupTimerToStart = null!;
    Text _timerToStart = null!;

    /// <summary>Where the stakes stand.</summary>
    public SceneObject BetGroupPlaceholder { get; private set; } = null!;

    public SceneObject PlayButtonPanelPlaceholder { get; private set; } = null!;

    public void ShowTimerStartMatch(bool isShown) => _groupTimerToStart.Active = isShown;

    public void SetTimeStart(string seconds) => _timerToStart.Content = seconds;

    /// <summary>Shows how many seconds are left to the match.</summary>
    public void ShowCountdown(bool isVisible, double seconds)
    {
        ShowTimerStartMatch(isVisible);
        SetTimeStart(((int)seconds).ToString("d2", CultureInfo.InvariantCulture));
    }

    /// <summary>The places that all lobbies share. What lies over the piers comes later.</summary>
    protected void AddFrame()
    {
        this.Center();
        BetGroupPlaceholder = AddPlace("BetGroup", 28, 136, 500, 916);
        PlayButtonPanelPlaceholder = AddPlace("PlayButton", 625, 918, 620, 134);
        _groupTimerToStart = Plates.Add(Object).Place(935 - 170, 122, 340, 64).Object;
        var row = _groupTimerToStart.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Small);
        Kit.Text(_groupTimerToStart, TextStyle.Strong, Locales.GameUI.LobbyTxtTimeToStart).Toned(SKColors.White);
        _timerToStart = Kit.Text(_groupTimerToStart, TextStyle.Heading).Toned(Glaze.Sun.Light);
        _groupTimerToStart.Active = false;
    }

    protected SceneObject AddPlace(string name, float x, float y, float width, float height)
    {
        var place = Object.AddRect(name);
        place.Rect.Place(x, y, width, height);
        return place;
    }
}
