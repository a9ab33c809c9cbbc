using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The hub of everything outside a match: games to play on the right, places to visit along the lower edge, the town in between.</summary>
public sealed partial class UIMainMenu : UIAnimatedWindowView
{
    readonly Dictionary<EventSource, TileButton> _buttons = [];
    readonly List<SceneObject> _links = [];
    SceneObject _grid = null!,
        _town = null!,
        _tutorialPanelComplete = null!,
        _online = null!;
    UIGameWithoutBet _roomToJoin = null!;
    Text _playersOnline = null!;
    Art _wheelArt = null!;
    TimerView _wheelTimer = null!;

    public OfferButtonView Offer { get; private set; } = null!;

    public string RoomToJoinId => _roomToJoin.InputText;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        foreach (var (control, button) in _buttons)
            button.BindSource(binder, control);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        foreach (var (control, button) in _buttons)
            elements[(control, 0)] = button.Object;
    }

    /// <summary>A button that leads nowhere isn't there.</summary>
    public void ShowButton(EventSource control, bool isShown)
    {
        if (_buttons.TryGetValue(control, out var button))
            button.Object.Active = isShown;
        ShowPlate();
    }

    /// <summary>Shows on a button how much waits behind it.</summary>
    public void Follow(EventSource control, Observable<int> waiting) => _buttons[control].Badge.Follow(waiting);

    public void ShowTutorial(bool isCompleted) => _tutorialPanelComplete.Active = isCompleted;

    /// <param name="next">When the wheel of fortune can be turned again; null while it can be turned today.</param>
    public void UpdateRouletteState(ITimeProvider clock, DateTime? next)
    {
        _wheelTimer.Object.Active = next != null;
        _wheelArt.At(next == null ? .5f : 0, 0, next == null ? 0 : 2, -14);
        if (next != null)
            _wheelTimer.Run(clock, next.Value);
    }

    public void SetPlayersOnlineRxLocale(Phrase text)
    {
        _playersOnline.Object.Active = !text.IsEmpty;
        _playersOnline.Say(text);
        ShowPlate();
    }

    /// <summary>Shows doors to the pages of the community, in place of those before.</summary>
    public void ShowLinks(IEnumerable<(Picture Sign, string Name, string Address)> links)
    {
        foreach (var link in _links)
            link.Destroy();
        _links.Clear();
        foreach (var (sign, name, address) in links)
        {
            var link = Kit.IconButton(_online, Glaze.Night, sign, 48).Hinted(() => name);
            link.Object.Add<SocialMediaButton>().WebUrl = address;
            _links.Add(link.Object);
        }
        ShowPlate();
    }

    // It has a place only for what is in it.
    void ShowPlate() => _online.Active = _online.Children.Any(part => part.Active);

    /// <summary>Somebody stands in the town; the last one in front.</summary>
    public void AddPawn(ICharacterView pawn, PlayerColor color, float a, float b, float size)
    {
        var place = TownLook.Place(a, b);
        pawn.Setup(color, isUi: true);
        CanvasPawn.Add(_town, pawn, size * TownSize).Place(place.X * TownSize, place.Y * TownSize, 0, 0);
    }

    /// <summary>The player has pressed for another screen, and no button answers any more.</summary>
    public bool IsLeaving => _grid.Get<OpacityGroup>() is { Frozen: true };

    public void ShowButtons()
    {
        if (_grid.Get<OpacityGroup>() is { } group)
            group.Frozen = false;
    }

    /// <summary>Makes way for something else. The menu stands until that is there, and then one fades into the other.</summary>
    public void ShowCloseAnimation(Action? callback)
    {
        World.Log.Info("Start Show close animation");
        _grid.GetOrAdd<OpacityGroup>().Frozen = true;
        callback?.Invoke();
    }
}
