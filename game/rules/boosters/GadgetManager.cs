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
    readonly List<GadgetController> _controllers = [];
    readonly List<IGadgetWidget> _widgets = [];
    GadgetUses? _uses;

    /// <param name="league">What the selected league allows; null outside leagues.</param>
    public GadgetManager(IContext context, GameModeSettings mode, GameConfig limits, GadgetsCountDefinition? league = null)
        : base(context)
    {
        (_mode, _limits, _league) = (mode, limits, league);
        _account = context.Get<IGadgetAccount>();
        Purchaser = new GadgetPurchaser(context, _account);
        if (_account != null)
            _account.Changed += Refresh;
    }

    public bool IsGadgetUsageEnabled => _mode.GadgetsMode != GadgetsMode.NoGadgets;

    internal GadgetPurchaser Purchaser { get; }

    internal bool IsUnrestricted => _mode.GadgetsMode == GadgetsMode.Unrestricted;

    public GadgetController GetGadgetController(GadgetID id, Player player, IGadgetButton button)
    {
        _uses ??= CountFor(player);
        var controller = new GadgetController(this, _uses, id, button);
        _controllers.Add(controller);
        return controller;
    }

    public void SetupWidget(IGadgetWidget widget)
    {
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
        _uses = null;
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
            if (!IsGadgetUsageEnabled || _uses is not { Left: > 0 })
                widget.SetVisible(false);
            else if (widget.GadgetType == GadgetWidgetType.Gold)
                widget.SetValueByText(Purchaser.CurrentGold.ToString(CultureInfo.InvariantCulture));
            else
                widget.SetValueByRxLocale(Localization.GetRxLocale("table_txt_bonus_left", _uses.Left)!);
        }
    }

    internal void TellThatNoneAreLeft() =>
        LobbyUIManager.ShowWindow(
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData().WithDescription("table_dlg_bonus_end").WithButton("gui_btn_ok", ButtonCommands.Close)
        );

    GadgetUses CountFor(Player player)
    {
        int free = Math.Max(0, (_league?.FreeUsesPerGame ?? 0) - player.SpendGadgets) + player.ExtraGadgets;
        int most = IsUnrestricted ? int.MaxValue : _league?.MaximumUsesPerGame ?? _limits.GetMaxGadgets(_mode);
        return new GadgetUses(_account, Purchaser, free, most - player.SpendGadgets);
    }
}
