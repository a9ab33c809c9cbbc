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

    /// <summary>Seconds until money from one player reaches another.</summary>
    public const float PlayersLanding = PlayersDuration * Landing;

    IReadOnlyList<Cell> _resorts = [];
    IReadOnlyList<Player> _players = [];
    PaymentView _payment = null!;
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
        _players = players;
        // Below the windows: whoever opens one has read enough.
        var layer = UIRoot.GuiLayerHolder.GetLayer(GUILayer.Windows);
        _payment = World.Templates.Get(PaymentView.TemplateName)!.Instantiate<PaymentView>(layer!.Transform.Object);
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
        _payment.Object.Destroy();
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

    /// <summary>What follows waits until the money has arrived, and a breath longer.</summary>
    /// <param name="from">Place of the payer; null for the bank, like the receiver.</param>
    void ShowPayment(int? from, int? to, uint money, PaymentCause cause, float duration, Action fly)
    {
        if (money == 0)
            return;
        Show(() =>
        {
            match.PlayFx("money_move", -7 * PaymentView.WeightOf(money));
            fly();
            var thing = cause is { Reason: PaymentReason.Rent or PaymentReason.BuyOut, Cell: { } cell }
                ? match.MapView.GetCellViewById(cell.Id).Portrait
                : null;
            _payment.IsAside = match.ZoomService.IsZoomed;
            _payment.Show(PartyAt(from), PartyAt(to), money, WordsFor(cause), thing, duration * 1.2f);
            if (from is { } payer)
                match.Hud?.ShowChange(payer, -money, 0);
            // Nobody has it before it lands.
            if (to is { } receiver)
                match.Hud?.ShowChange(receiver, money, duration * Landing);
        });
        _timeline.AddDelay(duration * 1.2);
    }

    PaymentParty PartyAt(int? place) =>
        _players.FirstOrDefault(player => player.PlaceInView == place) is { } player
            ? new(player.NetPlayer.RoomInfo?.DisplayedName ?? "", player.Color.Glaze(), this.GetFace(player))
            : PaymentParty.Bank;

    /// <summary>"Rent, Cairo"</summary>
    static IRxLocale? WordsFor(PaymentCause cause)
    {
        string? reason = cause.Reason switch
        {
            PaymentReason.Rent => "city_txt_info_toll",
            PaymentReason.BuyOut => "payment_txt_buyout",
            PaymentReason.Birthday => "chance_card4_name",
            PaymentReason.Court => "chance_card8_name_wonderland",
            PaymentReason.Fine => "table_txt_name_cell30_wonderland",
            PaymentReason.Sale => "sale_txt_header",
            PaymentReason.Reward => "result_txt_table_reward",
            _ => null,
        };
        if (cause.Cell?.NameLocalizationKey is not { } place)
            return reason == null ? null : Localization.GetRxLocale(reason);
        return reason == null
            ? Localization.GetRxLocale(place)
            : Localization.GetRxLocale("payment_txt_place", Localization.GetTranslation(reason), Localization.GetTranslation(place));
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
