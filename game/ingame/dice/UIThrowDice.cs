using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The tray from which dice are thrown, in the basin of the board; while the board is seen from near, at the foot of the screen.</summary>
public sealed partial class UIThrowDice : BaseView
{
    TileButton _throw = null!,
        _accept = null!;
    SceneObject _container = null!;
    bool _isZoomed,
        _isThrown;

    /// <summary>The boosters that have a button here.</summary>
    public IReadOnlyDictionary<GadgetID, GadgetButton> Gadgets { get; private set; } = new Dictionary<GadgetID, GadgetButton>();

    public IReadOnlyList<IGadgetWidget> Widgets { get; private set; } = [];

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _throw.BindSource(binder, EventSource.WndDiceThrowThrowBtn);
        _accept.BindSource(binder, EventSource.WndDiceThrowConfirmBtn);
        Gadgets[GadgetID.ThrowAgain].Button.BindSource(binder, EventSource.WndDiceThrowReRollBtn);
        void Bind(GadgetID gadget, EventSource click, EventSource over, EventSource away)
        {
            var button = Gadgets[gadget].Button;
            button.BindSource(binder, click);
            var pointer = button.Object.GetOrAdd<PointerEvents>();
            button.Object.GetOrAdd<FocusHover>();
            binder.BindSource(over, new EventTriggerEventSource(pointer, PointerKind.Enter));
            binder.BindSource(away, new EventTriggerEventSource(pointer, PointerKind.Leave));
        }
        Bind(GadgetID.Odd, EventSource.WndDiceThrowOddBtn, EventSource.WndDiceThrowOddHighlightOn, EventSource.WndDiceThrowOddHighlightOff);
        Bind(
            GadgetID.Even,
            EventSource.WndDiceThrowEvenBtn,
            EventSource.WndDiceThrowEvenHighlightOn,
            EventSource.WndDiceThrowEvenHighlightOff
        );
        Bind(
            GadgetID.Double,
            EventSource.WndDiceThrowPairBtn,
            EventSource.WndDiceThrowPairHighlightOn,
            EventSource.WndDiceThrowPairHighlightOff
        );
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.WndDiceThrowThrowBtn, 0)] = _throw.Object;
        elements[(EventSource.WndDiceThrowOddBtn, 0)] = Gadgets[GadgetID.Odd].Object;
        elements[(EventSource.WndDiceThrowEvenBtn, 0)] = Gadgets[GadgetID.Even].Object;
        elements[(EventSource.WndDiceThrowPairBtn, 0)] = Gadgets[GadgetID.Double].Object;
        elements[(EventSource.WndDiceThrowReRollBtn, 0)] = Gadgets[GadgetID.ThrowAgain].Object;
    }

    /// <summary>The dice are in the air: nothing hides them.</summary>
    public void ShowThrown()
    {
        _isThrown = true;
        _throw.Object.Active = _container.Active = false;
    }

    /// <summary>The dice lie still, and may be thrown once more.</summary>
    public void ShowOffer()
    {
        _container.Active = _accept.Object.Active = true;
        Arrange(0);
    }

    /// <summary>Makes room for the board while it is seen from near.</summary>
    public void Follow(IZoomService zoom)
    {
        void Arrange(bool isZoomed, float seconds)
        {
            _isZoomed = isZoomed;
            this.Arrange(seconds);
        }
        Arrange(zoom.Zoomed.CurrentValue, 0);
        zoom.Zoomed.Skip(1).Subscribe(isZoomed => Arrange(isZoomed, zoom.ZoomTimeInSeconds)).AddTo(this);
    }

    void Arrange(float seconds)
    {
        var (anchor, place) = _isZoomed
            ? (new Vector2(.5f, 0), new Vector2(0, 24 + Height / 2))
            // Below the dice that lie in the basin.
            : (new Vector2(.5f), new Vector2(0, _isThrown ? -90 : Height / 2 - TurnTray.Foot));
        World.Tweens.Kill(_container);
        _container.Rect.AnchorsTo(anchor, anchor, seconds);
        _container.Rect.SlideTo(place, seconds);
    }
}
