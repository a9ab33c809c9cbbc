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
    /// <summary>Of the plate that says what is waited for. Below it is air, and then the heads of those who stand farthest away.</summary>
    protected const float PlateTop = 104,
        PlateHeight = 68;

    SceneObject _groupTimerToStart = null!,
        _advicePlate = null!;
    Text _advice = null!,
        _timerToStart = null!,
        _timeToStart = null!,
        _search = null!,
        _allHere = null!,
        _begins = null!;
    bool _isSearching,
        _isCounting,
        _hasAdvice;

    /// <summary>Where the stakes stand.</summary>
    public SceneObject BetGroupPlaceholder { get; private set; } = null!;

    public SceneObject PlayButtonPanelPlaceholder { get; private set; } = null!;

    /// <summary>Says who is still waited for; nobody counts down meanwhile.</summary>
    public void ShowSearch(Phrase words)
    {
        _isSearching = !words.IsEmpty;
        _search.Say(words);
        ShowCountdown(false, 0);
    }

    /// <summary>Says in place of that what else to do. Empty words take it back.</summary>
    public void ShowAdvice(Phrase words)
    {
        _hasAdvice = !words.IsEmpty;
        _advice.Say(words);
        ShowPlates();
    }

    void ShowPlates()
    {
        _advicePlate.Active = _hasAdvice && !_isCounting;
        _groupTimerToStart.Active = _isCounting || _isSearching && !_hasAdvice;
    }

    /// <summary>Nobody else can come: the count may be shorter than it was.</summary>
    public bool AreAllHere { get; set; }

    /// <summary>Shows how many seconds are left to the match. When there are none, it begins.</summary>
    public virtual void ShowCountdown(bool isVisible, double seconds)
    {
        bool isCounting = isVisible && seconds > 0;
        _isCounting = isVisible;
        ShowPlates();
        _search.Object.Active = !isVisible;
        _begins.Object.Active = isVisible && !isCounting;
        _timerToStart.Object.Active = isCounting;
        _timeToStart.Object.Active = isCounting && !AreAllHere;
        _allHere.Object.Active = isCounting && AreAllHere;
        _timerToStart.Content = ((int)seconds).ToString("d2", CultureInfo.InvariantCulture);
    }

    /// <summary>The places that all lobbies share. What lies over the piers comes later.</summary>
    /// <param name="middle">Where those who will play stand.</param>
    protected void AddFrame(float middle = 935)
    {
        this.Center();
        Object.Add<Entrance>();
        BetGroupPlaceholder = AddPlace("BetGroup", 28, 136, 500, 916);
        PlayButtonPanelPlaceholder = AddPlace("PlayButton", middle - 310, 918, 620, 134);
        _groupTimerToStart = Plates.Add(Object).Place(middle - 260, PlateTop, 520, PlateHeight).Object;
        var row = _groupTimerToStart.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.FollowsReading) = (Alignment.Center, Space.Normal, true);
        _search = Kit.Text(_groupTimerToStart, TextStyle.Name).Toned(SKColors.White);
        _timeToStart = Kit.Text(_groupTimerToStart, TextStyle.Name, Locales.GameUI.LobbyTxtTimeToStart).Toned(SKColors.White);
        _allHere = Kit.Text(_groupTimerToStart, TextStyle.Name, (LocaleKey)"lobby_txt_all_here").Toned(SKColors.White);
        _begins = Kit.Text(_groupTimerToStart, TextStyle.Name, (LocaleKey)"lobby_txt_begins").Toned(SKColors.White);
        _timerToStart = Kit.Text(_groupTimerToStart, TextStyle.Title).Toned(Glaze.Sun.Light);
        _advicePlate = Plates.Add(Object).Place(middle - 320, PlateTop, 640, 98).Object;
        _advice = Kit.Text(_advicePlate, TextStyle.Strong with { Wraps = true })
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Fill(36, 6, 36, 6);
        ShowPlates();
    }

    protected SceneObject AddPlace(string name, float x, float y, float width, float height)
    {
        var place = Object.AddRect(name);
        place.Rect.Place(x, y, width, height);
        return place;
    }
}
