using Mercavia.Services;

namespace Mercavia;

/// <summary>What a wheel has given.</summary>
/// <param name="Then">Follows when the player has taken it.</param>
public sealed record WheelPrize(Reward Prize, Action? Then = null) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndFortuneRouletteReward;
}

/// <summary>Shows a single prize on a card, before its wheel. A chest can be opened at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndFortuneRouletteReward)]
public sealed class UIFortuneRouletteRewardController(IContext context) : RequestWindow<WheelPrize>(context)
{
    UIFortuneRouletteReward _view = null!;
    WheelPrize _request = null!;

    protected override void Open(IUIBinder binder, WheelPrize request)
    {
        _request = request;
        // The sums may be told before the player has taken what makes them rise.
        AtClose(Purse.Hold(World));
        _view = CreateView<UIFortuneRouletteReward>(binder, WindowNames.UIFortuneRouletteReward, GUILayer.TopWindows, WindowId);
        _view.Show(SkinIndicatorFactory.Describe(request.Prize.Type, (ulong)request.Prize.Value)!);
    }

    protected override void OnBindAction(IUIBinder binder) => binder.BindAction(EventSource.CardRewardAccept, OnAccepted, WindowId);

    public override void Escape() => OnAccepted();

    void OnAccepted()
    {
        if (IsClosing)
            return;
        _view.TakeHome();
        OnAfterClosed(_ =>
        {
            _request.Then?.Invoke();
            LootboxesManager.OfferToOpen([_request.Prize.Type]);
        });
        Close();
    }
}
