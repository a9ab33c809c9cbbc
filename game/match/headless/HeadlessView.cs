namespace Mercavia;

/// <summary>
/// The view of a match that nobody watches. It shows nothing, but lets the time pass that each thing takes on the screen, so that matches
/// last as long as in life while tests run through them in moments.
/// </summary>
public sealed class HeadlessView : IMatchView
{
    const double Step = .22;
    const double FastStep = .15;
    const double Growth = .6;

    readonly IContext _context;
    readonly List<(double Time, Action Action)> _waiting = [];
    double _shownUntil;

    public HeadlessView(IContext context, BoardManagerEvents events)
    {
        _context = context;
        context.Get<IGameLoop>()!.Tick += OnTick;

        events.PlayerSetupToField += _ => Spend(.1);
        events.PlayerSetupToCell += (player, _) => Spend(.2, () => events.PlayerInCell(player));
        events.FirstPlayerSelected += _ => Spend(3);
        // Whether to take a throw isn't thought about for long. The others have thought before they are heard.
        events.ActivePlayerChanged += (player, turn, _) =>
            Spend(turn == TurnType.ThrowAgain ? 0 : 1 + (player.NetPlayer.IsMine ? Thinking() : 0));
        events.PlayerThrowDice += (_, _, _, _, _) => Spend(1.3);
        events.PlayerMoved += (_, _, cells) => Spend(cells.Count * (cells.Count > 6 ? FastStep : Step));
        events.PlayerTeleported += (_, _, _) => Spend(1);
        events.PlayerBankrupted += (_, _, _) => Spend(.5);
        events.PlayerDrawnCard += (_, _) => Spend(3.6);
        events.CardApplied += _ => Spend(3.6);
        events.CellLevelIncreased += (_, _, _) => Spend(Growth);
        events.HotelBuilt += (_, _, _) => Spend(Growth);
        events.ResortBuilt += (_, _, _) => Spend(Growth);
        events.RoyalGiftApplyed += (_, _) => Spend(Growth);
        events.PlayerSoldCells += (_, _) => Spend(Growth);
        events.EarthQuackeDestroyedCell += _ => Spend(Growth);
        events.PlayerDestroyedCellViaDowngrade += (_, _) => Spend(Growth);
        events.PlayerDowngradedCell += (_, _) => Spend(Growth);
    }

    /// <summary>Seconds that a player takes to think.</summary>
    public Func<double> Thinking { get; init; } = static () => 0;

    /// <summary>Plays the windows of humans; without it there are none.</summary>
    public Func<LogicAtomWindowGameplay, object?[], ITurnWindow>? OpenWindow { get; set; }

    /// <summary>When the next thing happens that the match waits for, by the world's real time; null when it waits for nothing.</summary>
    public double? NextTime => _waiting.Count == 0 ? null : _waiting.Min(item => item.Time);

    double Now => _context.World.Clock.RealTime;

    public void WhenShown(Action action) => _waiting.Add((Math.Max(Now, _shownUntil), action));

    public ITurnWindow ShowWindowForPlayerTurn(LogicAtomWindowGameplay id, IForceStrategySelector selector, params object?[] arguments) =>
        OpenWindow?.Invoke(id, arguments) ?? throw new NotSupportedException($"Nobody is there to use {id}.");

    public ITurnWindow ShowWindowForPlayerTurnWithoutCallback(
        LogicAtomWindowGameplay id,
        IForceStrategySelector selector,
        params object?[] arguments
    ) => ShowWindowForPlayerTurn(id, selector, arguments);

    public void ForceEndTurnAction() { }

    public void AskToEndWithoutWinner(Action end) { }

    public void Welcome(string changes) { }

    public void TellThatNoGadgetsAreLeft() { }

    public string? NameOf(Player? player) => player?.NetPlayer.RoomInfo?.DisplayedName;

    public LocaleKey GetText(LocalesTypes type, params object?[] arguments) => type.ToString().ToLowerInvariant();

    public void Dispose()
    {
        _context.Get<IGameLoop>()!.Tick -= OnTick;
        _waiting.Clear();
    }

    void Spend(double seconds, Action? then = null)
    {
        _shownUntil = Math.Max(Now, _shownUntil) + seconds;
        if (then != null)
            WhenShown(then);
    }

    void OnTick(object? sender, double delta)
    {
        // What these add waits for the next frame.
        var due = _waiting.FindAll(item => item.Time <= Now);
        _waiting.RemoveAll(due.Contains);
        foreach (var (_, action) in due)
            action();
    }
}

/// <summary>For matches without a screen.</summary>
/// <param name="thinking">As in <see cref="HeadlessView.Thinking"/>.</param>
public sealed class HeadlessViews(Func<double>? thinking = null) : IMatchViews
{
    public IMatchView Open(GameplayManager match, bool isUnderWay) =>
        new HeadlessView(match.Context, match.BoardManager.Events) { Thinking = thinking ?? (static () => 0) };
}
