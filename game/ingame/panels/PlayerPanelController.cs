using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Keeps a panel in step with its player. What he has is read when it changes, and shown when everything before has been shown.
/// </summary>
public sealed partial class PlayerPanelController : Entity
{
    readonly Timeline? _timeline;
    GameTurnTimer? _timer;

    /// <summary>Keeps the newest sum from showing at its time.</summary>
    Action _skipSum = () => { };

    /// <param name="timeline">Without one everything shows at once.</param>
    public PlayerPanelController(IContext context, PlayerView view, Player player, Timeline? timeline)
        : base(context)
    {
        (View, Player, _timeline) = (view, player, timeline);
        view.SetColor(player.Color);
        this.ShowPlayer(view.Avatar, player);
        var seat = player.NetPlayer.RoomInfo;
        seat.InitPlayerNameRxLocale(view, name => view.SetPlayerName(name, seat?.SlotIndex ?? 0));
        view.SetMoney(player.PlayerInventory.Money);
        view.ActivateBankruptIndicator(player.IsBankrupt);
        OnPlayerStateChanged();
        view.Object.Active = true;
        player.PlayerStateChanged += OnPlayerStateChanged;
        player.BankruptStateChanged += OnBankruptStateChanged;
        player.PlayerInventory.MoneyChanged += OnMoneyChanged;
        InitializeVoiceChat();
    }

    public Player Player { get; }

    public PlayerView View { get; }

    /// <summary>The panel no longer follows its player.</summary>
    public void Release()
    {
        Player.PlayerStateChanged -= OnPlayerStateChanged;
        Player.BankruptStateChanged -= OnBankruptStateChanged;
        Player.PlayerInventory.MoneyChanged -= OnMoneyChanged;
        _timer?.ProgressChanged -= OnProgressChanged;
    }

    /// <summary>Shows how much is left of the player's time whenever he thinks.</summary>
    public void FollowTime(GameTurnTimer timer)
    {
        _timer = timer;
        timer.ProgressChanged += OnProgressChanged;
    }

    // While the board moves, its player has decided.
    void OnProgressChanged(int place, float left)
    {
        bool isThinking = !_timeline.Alive() || _timeline.GetLastTweenEndTime() <= _timeline.GetCurrentTime();
        View.SetProgress(place == Player.PlaceInView && isThinking ? left : 0);
    }

    // Who is gone is played like a bot.
    void OnPlayerStateChanged() => View.ActivateBotIndicator(Player.IsBot || !Player.IsConnected);

    void OnBankruptStateChanged()
    {
        bool isBankrupt = Player.IsBankrupt;
        Show(() => View.ActivateBankruptIndicator(isBankrupt));
    }

    void OnMoneyChanged()
    {
        uint money = Player.PlayerInventory.Money;
        Log.Info($"Player's {Player.Id} money is set to {money}");
        bool isSkipped = false;
        _skipSum = () => isSkipped = true;
        Show(() =>
        {
            if (!isSkipped)
                View.SetMoney(money);
        });
    }

    /// <summary>A payment waits until the one before has been read: what he has after it shows then.</summary>
    public void ShowSumNext()
    {
        _skipSum();
        OnMoneyChanged();
    }

    void Show(Action show)
    {
        if (_timeline.Alive())
            _timeline.Add(() =>
            {
                if (View.Alive())
                    show();
            });
        else
            show();
    }
}
