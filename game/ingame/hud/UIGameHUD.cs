using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What stands round the board all through a match: the players in the corners, and the tools on the water beside them.</summary>
public sealed partial class UIGameHUD : BaseView
{
    TileButton _pause = null!,
        _goldStore = null!,
        _zoom = null!,
        _smiles = null!;
    Button _missClick = null!;
    SceneObject _double = null!;

    /// <summary>By their places: the first is this client's own player.</summary>
    public IReadOnlyList<PlayerView> Panels { get; private set; } = [];

    public BasketView Basket { get; private set; } = null!;

    public Vector3 SmilesPosition => new(_smiles.Rect.ToWorld((_smiles.Rect.Min + _smiles.Rect.Max) / 2), 0);

    public UIClaimVictoryView ClaimVictory { get; private set; } = null!;

    public PingView Ping { get; private set; } = null!;

    public TableNotes Notes { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _pause.BindSource(binder, EventSource.WndGameHudPauseBtn);
        _goldStore.BindSource(binder, EventSource.WndButtonOpenGoldStore);
        _zoom.BindSource(binder, EventSource.WndGameHudZoom);
        _smiles.BindSource(binder, EventSource.WndGameHudShowSmilesBtn);
        _missClick.BindSource(binder, EventSource.WndGameHudMissClick);
        ClaimVictory.BindSource(binder);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.WndGameHudPauseBtn, 0)] = _pause.Object;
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

    /// <summary>While the emoji are open, a press elsewhere closes them.</summary>
    public void ShowMissClick(bool isShown) => _missClick.Object.Active = isShown;

    /// <summary>Nobody throws anything in a match that is only watched.</summary>
    public void ShowBasket(bool isShown) => Basket.Object.Active = isShown;

    /// <summary>The lesson needs no tools but the menu.</summary>
    public void HideForTutorial()
    {
        foreach (var tool in (TileButton[])[_goldStore, _zoom, _smiles])
            tool.Object.Active = false;
        ShowBasket(false);
        foreach (var panel in Panels)
            panel.ActivateBotIndicator(false);
    }

    public void ShowZoom(bool isShown) => _zoom.Object.Active = isShown;

    /// <summary>The button says what it would do.</summary>
    public void SetZoomed(bool isZoomed) =>
        _zoom.Icon.Picture = isZoomed ? Symbol.MagnifyingGlassMinusBold : Symbol.MagnifyingGlassPlusBold;
}
