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
    Text _timerToStart = null!,
        _status = null!;
    Phrase _search;

    /// <summary>Where the stakes stand.</summary>
    public SceneObject BetGroupPlaceholder { get; private set; } = null!;

    public SceneObject PlayButtonPanelPlaceholder { get; private set; } = null!;

    /// <summary>Says who is still waited for; nobody counts down meanwhile.</summary>
    public void ShowSearch(Phrase words)
    {
        _search = words;
        ShowCountdown(false, 0);
    }

    /// <summary>Shows how many seconds are left to the match.</summary>
    public void ShowCountdown(bool isVisible, double seconds)
    {
        _groupTimerToStart.Active = isVisible || !_search.IsEmpty;
        _timerToStart.Object.Active = isVisible;
        _status.Say(isVisible ? Locales.GameUI.LobbyTxtTimeToStart : _search);
        _timerToStart.Content = ((int)seconds).ToString("d2", CultureInfo.InvariantCulture);
    }

    /// <summary>The places that all lobbies share. What lies over the piers comes later.</summary>
    protected void AddFrame()
    {
        this.Center();
        Object.Add<Entrance>();
        BetGroupPlaceholder = AddPlace("BetGroup", 28, 136, 500, 916);
        PlayButtonPanelPlaceholder = AddPlace("PlayButton", 625, 918, 620, 134);
        _groupTimerToStart = Plates.Add(Object).Place(935 - 220, 116, 440, 76).Object;
        var row = _groupTimerToStart.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.FollowsReading) = (Alignment.Center, Space.Normal, true);
        _status = Kit.Text(_groupTimerToStart, TextStyle.Name).Toned(SKColors.White);
        _timerToStart = Kit.Text(_groupTimerToStart, TextStyle.Title).Toned(Glaze.Sun.Light);
        _groupTimerToStart.Active = false;
    }

    protected SceneObject AddPlace(string name, float x, float y, float width, float height)
    {
        var place = Object.AddRect(name);
        place.Rect.Place(x, y, width, height);
        return place;
    }
}
