/*
 * Builds the controllers behind booster buttons and keeps them and the counter widgets current.
 * The first GetGadgetController call creates the usage counter and the factory; later calls share
 * them until ResetButtonsAndWidgets drops them. A change of the account, a use through a
 * controller and a new widget lead to Refresh, which updates the registered buttons and widgets.
 * Dispose detaches the manager and its purchaser from the account.
 */
using System.Globalization;

namespace Mercavia;

/// <summary>
/// The boosters of one match. A window that opens asks for a controller for each of its buttons and hands over its counters; when it
/// closes, it calls <see cref="ResetButtonsAndWidgets"/>.
/// </summary>
public sealed class GadgetManager : Entity, IDisposable
{
    readonly GameModeSettings _mode;
    readonly GameConfig _limits;
    readonly GadgetsCountDefinition? _league;
    readonly IGadgetAccount? _account;
    readonly GadgetPurchaser _nobody = new(null);
    readonly List<GadgetController> _controllers = [];
    readonly List<IGadgetWidget> _widgets = [];
    GadgetUsageCounter? _counter;
    RuntimeGadgetFactory? _factory;
    GadgetPurchaser? _buyer;

    /// <param name="league">What the selected league allows; null outside leagues.</param>
    public GadgetManager(IContext context, GameModeSettings mode, GameConfig limits, GadgetsCountDefinition? league = null)
        : base(context)
    {
        (_mode, _limits, _league) = (mode, limits, league);
        _account = context.Get<IGadgetAccount>();
        // Built before Refresh is subscribed: handlers run in the order they were added, so the
        // purchaser corrects CurrentGold before Refresh shows it.
        Purchaser = new GadgetPurchaser(_account);
        if (_account != null)
            _account.Changed += Refresh;
    }

    /// <summary>A player wants another booster than the match allows him.</summary>
    public event Action? NoneLeft;

    public bool IsGadgetUsageEnabled => _mode.GadgetsMode != GadgetsMode.NoGadgets;

    public GadgetPurchaser Purchaser { get; }

    internal bool IsUnrestricted => _mode.GadgetsMode == GadgetsMode.Unrestricted;

    public GadgetController GetGadgetController(GadgetID id, Player player, IGadgetButton button)
    {
        // Uses are counted for the player of the first call, so a reset must come before buttons
        // for another player.
        _counter ??= CountFor(player);
        // Guests at this machine have what the match gives them, and nothing of its owner's.
        bool isOwner = player.NetPlayer.RoomInfo is not { IsMember: false };
        _buyer = isOwner ? Purchaser : _nobody;
        // A trial gets neither the account nor its purchaser, whoever plays.
        _factory ??= _mode.IsTrial
            ? new RuntimeGadgetFactory(null, new TrialGadgetsPurchaser(), _league, _counter, player)
            : new RuntimeGadgetFactory(isOwner ? _account : null, _buyer, _league, _counter, player);
        // Odd and Even both become booster_odd_even here, while the controller keeps the id it was
        // given and reports that one in AppliedGadget.
        var gadget = IsGadgetUsageEnabled ? _factory.Create(id.Item) : new AlwaysLockedGadget();
        var controller = new GadgetController(this, gadget, id, button);
        _controllers.Add(controller);
        return controller;
    }

    public void SetupWidget(IGadgetWidget widget)
    {
        // Without a limit the remaining uses tell nothing, so this widget is hidden and never
        // registered for Refresh.
        if (widget.GadgetType == GadgetWidgetType.TotalUsage && IsUnrestricted)
            widget.SetVisible(false);
        else if (!_widgets.Contains(widget))
            _widgets.Add(widget);
        Refresh();
    }

    public void ResetButtonsAndWidgets()
    {
        _controllers.Clear();
        _widgets.Clear();
        _counter = null;
        _factory = null;
    }

    public void Dispose()
    {
        ResetButtonsAndWidgets();
        Purchaser.Dispose();
        if (_account != null)
            _account.Changed -= Refresh;
    }

    internal void Refresh()
    {
        foreach (var controller in _controllers)
            controller.UpdateStatus();
        foreach (var widget in _widgets)
        {
            // Until a controller was asked for there is no counter, so widgets are hidden, just as
            // when no uses remain.
            if (!IsGadgetUsageEnabled || _counter is not { RemainingUses: > 0 })
                widget.SetVisible(false);
            else if (widget.GadgetType == GadgetWidgetType.Gold)
                widget.SetValueByText((_buyer ?? Purchaser).CurrentGold.ToString(CultureInfo.InvariantCulture));
            else
                widget.SetValueByRxLocale(Localization.GetRxLocale("table_txt_bonus_left", _counter.RemainingUses)!);
        }
    }

    internal void TellThatNoneAreLeft() => NoneLeft?.Invoke();

    /// <summary>
    /// A league's maximum goes before the configured one, and uses already spent come off: 5
    /// allowed and 2 spent leave 3.
    /// </summary>
    GadgetUsageCounter CountFor(Player player) =>
        new((IsUnrestricted ? int.MaxValue : _league?.MaximumUsesPerGame ?? _limits.GetMaxGadgets(_mode)) - player.SpendGadgets);
}
