using Mercavia.Engine;

namespace Mercavia;

/// <summary>What stands round the board all through a match: the players in the corners, and the tools on the water beside them.</summary>
public sealed partial class UIGameHUD : BaseView
{
    TileButton _pause = null!,
        _goldStore = null!,
        _zoom = null!;
    SceneObject _double = null!;

    /// <summary>By their places: the first is this client's own player.</summary>
    public IReadOnlyList<PlayerView> Panels { get; private set; } = [];

    public PingView Ping { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _pause.BindSource(binder, EventSource.WndGameHudPauseBtn);
        _goldStore.BindSource(binder, EventSource.WndButtonOpenGoldStore);
        _zoom.BindSource(binder, EventSource.WndGameHudZoom);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        for (int place = 0; place < Panels.Count; place++)
            elements[(EventSource.WndGameHudPlayer, place)] = Panels[place].Object;
    }

    /// <summary>Two equal dice lie on the board.</summary>
    public void ShowDouble(bool isShown)
    {
        if (_double.Active == isShown)
            return;
        _double.Active = isShown;
        if (isShown)
            _double.Get<Entrance>()!.Appear();
    }

    public void ShowGoldStore(bool isShown) => _goldStore.Object.Active = isShown;

    public void ShowZoom(bool isShown) => _zoom.Object.Active = isShown;

    /// <summary>The button says what it would do.</summary>
    public void SetZoomed(bool isZoomed) =>
        _zoom.Icon.Picture = isZoomed ? Symbol.MagnifyingGlassMinusBold : Symbol.MagnifyingGlassPlusBold;
}
