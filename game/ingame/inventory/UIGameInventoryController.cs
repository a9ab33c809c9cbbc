using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps what lies in the basin of the board in step with the match: money, cards, resorts. Every payment is seen to fly.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGamePlayInventory)]
public sealed class UIGameInventoryController(IContext context, GameView match) : Window<LogicAtomWindowGameplay>(context)
{
    /// <summary>Seconds that money needs between two players, and between one and the bank.</summary>
    const float PlayersDuration = 2,
        BankDuration = 1;

    IReadOnlyList<Cell> _resorts = [];
    PlayersOwnshipsTracker _owners = null!;
    UIGameInventory _view = null!;
    BoardManagerEvents _events = null!;
    Timeline _timeline = null!;

    /// <param name="args">
    /// The events of the board, the timeline, the board, the looks of money, the players, and where the things of each place lie.
    /// </param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        (_events, _timeline) = ((BoardManagerEvents)args[0]!, (Timeline)args[1]!);
        var (board, looks, players, placeOf) = (
            (IBoardManager)args[2]!,
            (MoneyDecorationsConfig)args[3]!,
            (IReadOnlyList<Player>)args[4]!,
            (Func<int, Transform?>)args[5]!
        );
        _view = CreateView<UIGameInventory>(binder, World.Templates.Get(WindowNames.UIGameInventory)!, _timeline.Object);
        foreach (var player in players)
            if (
                placeOf(player.PlaceInView) is { } place
                && looks.TryGetDecorationData(player.NetPlayer.RoomInfo?.MoneyType ?? default, out var look)
                && look.MoneyPrefab is { } money
            )
            {
                _view.AddPlace(player.PlaceInView, place.Object, money, player.Color);
                _view.UpdateWithPlayer(player.PlaceInView, player.PlayerInventory.Money, player.PlayerInventory.Cards.Count);
            }
            else
                Log.Error($"Failed to get MoneyDecorationsData of type {player.NetPlayer.RoomInfo?.MoneyType}");
        _resorts = board.Map.GetCellsByCondition(cell => cell.IsNotUpgradableBuildingCell());
        _owners = new PlayersOwnshipsTracker(board.Map);
        _owners.PlayerOwnshipChanged += OnPlayerOwnshipChanged;
        foreach (var player in players)
            OnPlayerOwnshipChanged(player, _owners.GetCells(player));
        _events.PlayerInventoryUpdated += OnInventoryUpdated;
        _events.PlayerBankrupted += OnPlayerBankrupted;
        _events.PlayerPayedMoneyToPlayer += OnPlayerPayedPlayer;
        _events.PlayerPayedMoneyToBank += OnPlayerPayedBank;
        _events.BankPayedMoneyToPlayer += OnBankPayedPlayer;
    }

    protected override void OnClose()
    {
        _events.PlayerInventoryUpdated -= OnInventoryUpdated;
        _events.PlayerBankrupted -= OnPlayerBankrupted;
        _events.PlayerPayedMoneyToPlayer -= OnPlayerPayedPlayer;
        _events.PlayerPayedMoneyToBank -= OnPlayerPayedBank;
        _events.BankPayedMoneyToPlayer -= OnBankPayedPlayer;
        _owners.Dispose();
    }

    void OnInventoryUpdated(int place, uint money, int cards) => Show(() => _view.UpdateWithPlayer(place, money, cards));

    void OnPlayerBankrupted(Player player, Player? landlord, bool selfDecision) => Show(() => _view.HidePlayerMoney(player.PlaceInView));

    void OnPlayerPayedPlayer(PlayerToPlayerPayment payment) =>
        ShowPayment(payment.MoneyAmount, PlayersDuration, () =>
            _view.MoneyFromPlayerToPlayer(
                payment.FromPlaceInView,
                payment.ToPlaceInView,
                payment.FromPlayerMoneyTotalAmount,
                payment.ToPlayerMoneyTotalAmount,
                payment.MoneyAmount,
                PlayersDuration
            )
        );

    void OnPlayerPayedBank(BankPayment payment) =>
        ShowPayment(payment.MoneyAmount, BankDuration, () =>
            _view.MoneyFromPlayerToBank(payment.FromPlaceInView, payment.FromPlayerMoneyTotalAmount, payment.MoneyAmount, BankDuration)
        );

    void OnBankPayedPlayer(BankPayment payment) =>
        ShowPayment(payment.MoneyAmount, BankDuration, () =>
            _view.MoneyFromBankToPlayer(payment.FromPlaceInView, payment.FromPlayerMoneyTotalAmount, payment.MoneyAmount, BankDuration)
        );

    /// <summary>What follows waits until the money has arrived, and a breath longer.</summary>
    void ShowPayment(uint money, float duration, Action fly)
    {
        if (money == 0)
            return;
        Show(() =>
        {
            if (match.GameViewConfig.MapSoundConfig.GetSoundName("money_move") is { } sound)
                AudioManager?.PlayFx(sound);
            fly();
        });
        _timeline.AddDelay(duration * 1.2);
    }

    void Show(Action show) =>
        _timeline.Add(() =>
        {
            if (_view.Alive())
                show();
        });

    void OnPlayerOwnshipChanged(Player player, IReadOnlyList<Cell> cells)
    {
        int[] owned = [.. Enumerable.Range(0, _resorts.Count).Where(i => cells.Contains(_resorts[i]))];
        Show(() => _view.UpdateCellsOwnshipIndicators(player.PlaceInView, owned));
    }
}
