using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps what lies in the basin of the board in step with the match: money, cards, resorts. Every payment is seen to fly.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGamePlayInventory)]
public sealed class UIGameInventoryController(IContext context, GameView match) : Window<LogicAtomWindowGameplay>(context)
{
    /// <summary>Seconds that money needs between two players, and between one and the bank.</summary>
    const float PlayersDuration = 2,
        BankDuration = 1;

    /// <summary>The share of its way after which money begins to land.</summary>
    const float Landing = .75f;

    /// <summary>Seconds that a payment is told, as long as nothing else is.</summary>
    const float Longest = 1.9f;

    /// <summary>The share after which the rest of the board goes on.</summary>
    const float Reading = .4f;

    /// <summary>Seconds until money from one player reaches another.</summary>
    public const float PlayersLanding = PlayersDuration * Landing;

    IReadOnlyList<Cell> _resorts = [];
    IReadOnlyList<Player> _players = [];
    PaymentView _payment = null!;
    UIGameInventory _view = null!;

    /// <summary>The board has wonders in place of resorts.</summary>
    bool _isMagic;

    /// <summary>A payment is being told in the middle of the board.</summary>
    public bool IsPaying => _payment.Object.Active;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var (board, events, looks) = (match.Board, match.Board.Events, match.GameViewConfig.MoneyConfig);
        _view = CreateView<UIGameInventory>(binder, World.Templates.Get(WindowNames.UIGameInventory)!, match.Timeline.Object);
        AtClose(_view.HideCellsOwnshipIndicators);
        _players = board.PlayersHolder.Players;
        _resorts = board.Map.GetCellsByCondition(cell => cell.IsNotUpgradableBuildingCell());
        _isMagic = _resorts.Any(cell => cell.CellData.CellType == CellType.Obelisk);
        // Below the windows: whoever opens one has read enough.
        var layer = UIRoot.GuiLayerHolder.GetLayer(GUILayer.Windows);
        _payment = World.Templates.Get(PaymentView.TemplateName)!.Instantiate<PaymentView>(layer!.Transform.Object);
        AtClose(_payment.Object.Destroy);
        foreach (var player in _players)
            if (
                match.GetPlaceOfThings(player.PlaceInView) is { } place
                && looks.TryGetDecorationData(player.NetPlayer.RoomInfo?.MoneyType ?? default, out var look)
                && look.MoneyPrefab is { } money
            )
            {
                _view.AddPlace(
                    player.PlaceInView,
                    place.Object,
                    money,
                    player.Color,
                    (_isMagic ? Emoji.CrystalBall : Emoji.BeachWithUmbrella, _resorts.Count)
                );
                _view.UpdateWithPlayer(player.PlaceInView, player.PlayerInventory.Money, player.PlayerInventory.Cards.Count);
            }
            else
                Log.Error($"Failed to get MoneyDecorationsData of type {player.NetPlayer.RoomInfo?.MoneyType}");
        var owners = AtClose(new PlayersOwnshipsTracker(board.Map));
        owners.PlayerOwnshipChanged += OnPlayerOwnshipChanged;
        foreach (var player in _players)
            OnPlayerOwnshipChanged(player, owners.GetCells(player));
        events.PlayerInventoryUpdated += OnInventoryUpdated;
        AtClose(() => events.PlayerInventoryUpdated -= OnInventoryUpdated);
        events.PlayerBankrupted += OnPlayerBankrupted;
        AtClose(() => events.PlayerBankrupted -= OnPlayerBankrupted);
        events.PlayerPayedMoneyToPlayer += OnPlayerPayedPlayer;
        AtClose(() => events.PlayerPayedMoneyToPlayer -= OnPlayerPayedPlayer);
        events.PlayerPayedMoneyToBank += OnPlayerPayedBank;
        AtClose(() => events.PlayerPayedMoneyToBank -= OnPlayerPayedBank);
        events.BankPayedMoneyToPlayer += OnBankPayedPlayer;
        AtClose(() => events.BankPayedMoneyToPlayer -= OnBankPayedPlayer);
    }

    void OnInventoryUpdated(int place, uint money, int cards) => Show(() => _view.UpdateWithPlayer(place, money, cards));

    void OnPlayerBankrupted(Player player, Player? landlord, bool selfDecision) => Show(() => _view.HidePlayerMoney(player.PlaceInView));

    void OnPlayerPayedPlayer(PlayerToPlayerPayment payment) =>
        ShowPayment(payment.FromPlaceInView, payment.ToPlaceInView, payment.MoneyAmount, payment.Cause, PlayersDuration, () =>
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
        ShowPayment(payment.FromPlaceInView, null, payment.MoneyAmount, payment.Cause, BankDuration, () =>
            _view.MoneyFromPlayerToBank(payment.FromPlaceInView, payment.FromPlayerMoneyTotalAmount, payment.MoneyAmount, BankDuration)
        );

    void OnBankPayedPlayer(BankPayment payment) =>
        ShowPayment(null, payment.FromPlaceInView, payment.MoneyAmount, payment.Cause, BankDuration, () =>
            _view.MoneyFromBankToPlayer(payment.FromPlaceInView, payment.FromPlayerMoneyTotalAmount, payment.MoneyAmount, BankDuration)
        );

    /// <summary>The money flies on while the board does, and what is told of it stays until the middle of the board is needed.</summary>
    /// <param name="from">Place of the payer; null for the bank, like the receiver.</param>
    void ShowPayment(int? from, int? to, uint money, PaymentCause cause, float duration, Action fly)
    {
        if (money == 0)
            return;
        match.Stage.Await();
        foreach (int? place in new[] { from, to })
            if (place is { } changed)
                match.Hud?.ShowSumNext(changed);
        Show(() =>
        {
            match.PlayFx(SoundOf(from, to, cause), -7 * PaymentView.WeightOf(money));
            fly();
            var thing = cause is { Reason: PaymentReason.Rent or PaymentReason.BuyOut, Cell: { } cell }
                ? match.MapView.GetCellViewById(cell.Id).Portrait
                : null;
            _payment.IsAside = match.ZoomService.IsZoomed;
            _payment.Show(PartyAt(from), PartyAt(to), money, cause.Describe(match.Board), thing, Longest);
            match.Stage.Enter(_payment.Leave);
            if (from is { } payer)
                match.Hud?.ShowChange(payer, -money, 0);
            // Nobody has it before it lands.
            if (to is { } receiver)
                match.Hud?.ShowChange(receiver, money, duration * Landing);
        });
        match.AwaitPayment(duration * Reading, PaymentView.ReadingTimeOf(money));
    }

    /// <summary>Who sits here hears whether money comes or is lost. What he buys is no loss.</summary>
    string SoundOf(int? from, int? to, PaymentCause cause)
    {
        bool isPurchase =
            cause.Reason == PaymentReason.BuyOut
            || (cause.Reason == PaymentReason.Place && cause.Cell?.CellData.CellType.IsBuilding() == true);
        return IsHere(to) ? Sounds.MoneyGain
            : IsHere(from) && !isPurchase ? Sounds.MoneyLoss
            : Sounds.MoneyMove;
    }

    bool IsHere(int? place) => _players.Any(player => player.PlaceInView == place && player.IsLocalPerson);

    PaymentParty PartyAt(int? place) =>
        _players.FirstOrDefault(player => player.PlaceInView == place) is { } player
            ? new(match.NameOf(player) ?? "", player.Color.Glaze(), this.GetFace(player))
            : PaymentParty.Bank;

    void Show(Action show) =>
        match.Timeline.Add(() =>
        {
            if (_view.Alive())
                show();
        });

    void OnPlayerOwnshipChanged(Player player, IReadOnlyList<Cell> cells)
    {
        // Wonders have a use of their own each. They are counted only where all of them win.
        if (_isMagic && !match.Board.RulesConfig.WinConditions.Contains(WinConditionType.ResortsMonopoly))
            return;
        int[] owned = [.. Enumerable.Range(0, _resorts.Count).Where(i => cells.Contains(_resorts[i]))];
        Show(() => _view.UpdateCellsOwnshipIndicators(player.PlaceInView, owned));
    }
}
