using Mercavia.Engine;

namespace Mercavia;

/// <summary>Throws the dice of whoever has the turn, from his panel onto the board.</summary>
public interface IDiceThrowManager
{
    /// <summary>The dice lie still.</summary>
    event Action<Player, IDiceRollResult>? DiceResultShown;

    /// <summary>Lets the player's dice fly, though it isn't known yet what they will show. They tumble until they are told.</summary>
    void Cast(Player player, Action onBeforeRoll);

    /// <summary>Adds a throw to what is shown, and the time to read it. Dice that fly already land with it.</summary>
    /// <param name="onAfterRoll">The dice lie still.</param>
    /// <param name="onDoubleShow">Told when a double begins and ends to show.</param>
    void ThrowDice(Player player, IDiceRollResult result, Action onBeforeRoll, Action onAfterRoll, Action<bool>? onDoubleShow);

    void HideDice();
}

/// <inheritdoc cref="IDiceThrowManager"/>
public sealed class DiceThrowManager : IDiceThrowManager
{
    const int UsualDice = 2;

    /// <summary>Seconds to read the dice before a pawn sets off. They lie there as long as they flew.</summary>
    const double Reading = .3;

    /// <summary>Over all signs of the board; over the players' panels.</summary>
    const int OrderOnBoard = 1000,
        OrderOnPanel = 49_000;

    readonly GameView _view;
    readonly SceneObject _parent;
    readonly Dictionary<DiceDefinition, DiceSkinData> _diceCollection = [];
    readonly DiceEndPointsProvider _diceEndPointsProvider;
    readonly DiceViewThrowCalculate _diceViewThrowCalculate;

    /// <param name="parent">What lies on the board stands below it.</param>
    public DiceThrowManager(GameView view, SceneObject parent)
    {
        (_view, _parent) = (view, parent);
        _diceEndPointsProvider = new DiceEndPointsProvider(view, parent.Transform);
        _diceViewThrowCalculate = new DiceViewThrowCalculate(view.World, new CalculateDiceStartPoint(view.World.Camera, view.UIManager));
    }

    /// <summary>Tells whether the dice were thrown again before they were to go.</summary>
    int _throws;

    /// <summary>Dice that don't know yet what they will show.</summary>
    Flight? _inAir;

    public event Action<Player, IDiceRollResult>? DiceResultShown;

    /// <summary>Lays everybody's dice ready, so that the first throw needn't wait for them.</summary>
    public void Prepare(IEnumerable<Player> players)
    {
        foreach (var player in players)
            GetDiceSkin(player.DiceId).GetDice(UsualDice);
    }

    public void Cast(Player player, Action onBeforeRoll)
    {
        var timeline = _view.Timeline;
        var ends = _diceEndPointsProvider.GetDiceEndPointDatas(player.PlaceInView, UsualDice);
        var flights = _diceViewThrowCalculate.Calculate(player.PlaceInView, ends);
        // They fly over whatever is still told there.
        double start = _view.Stage.Await();
        timeline.Add(() => _throws++, start);
        timeline.Add(onBeforeRoll, start);
        var skin = GetDiceSkin(player.DiceId);
        foreach (var (i, die) in skin.GetDice(flights.Count).Index())
        {
            var end = ends[i];
            timeline.Add(() => Lay(die, end, skin), start);
            die.Throw(flights[i], timeline, start);
        }
        _inAir = new Flight(player, start, [.. flights.Select(flight => flight.TotalTime)]);
    }

    public void ThrowDice(Player player, IDiceRollResult result, Action onBeforeRoll, Action onAfterRoll, Action<bool>? onDoubleShow)
    {
        if (_inAir?.Player != player)
            Cast(player, onBeforeRoll);
        var (_, start, times) = _inAir!;
        _inAir = null;
        var timeline = _view.Timeline;
        var skin = GetDiceSkin(player.DiceId);
        foreach (var (i, die) in skin.GetDice(times.Count).Index())
        {
            var face = skin.GetValue(result.Values[i]);
            timeline.Add(
                () =>
                {
                    die.Stop();
                    die.SetSprite(face);
                },
                start + times[i]
            );
        }
        float time = times.Max();
        timeline.Add(HandleAfterRoll, start + time);
        timeline.AddDelay(Reading);

        void HandleAfterRoll()
        {
            int number = _throws;
            void Leave()
            {
                if (result.IsEqual)
                    onDoubleShow?.Invoke(false);
                if (number == _throws)
                    Hide();
            }
            _view.World.Tweens.Sequence(_parent).Rest(time).Call(Leave);
            _view.Stage.Enter(() =>
            {
                Leave();
                _view.CloseDiceSum();
            });
            onAfterRoll();
            DiceResultShown?.Invoke(player, result);
            if (result.IsEqual)
                onDoubleShow?.Invoke(true);
        }
    }

    public void HideDice()
    {
        _inAir = null;
        Hide();
    }

    void Hide()
    {
        foreach (var skin in _diceCollection.Values)
            skin.HideDice();
    }

    static void Lay(IDieView die, DiceEndPointData end, DiceSkinData skin)
    {
        die.SetParent(end.Parent);
        die.SetScale(end.IsOnPanel ? end.Scale / skin.AnimationsArray[0].Size.X : end.Scale);
        if (end.IsOnPanel)
            die.SetSortingOrder(DrawingLayers.UI, OrderOnPanel);
        else
            die.SetSortingOrder(DrawingLayers.Signs, OrderOnBoard);
    }

    DiceSkinData GetDiceSkin(string diceId)
    {
        var definition = _view.DiceSet.GetDefinitionOrDefault(diceId);
        if (!_diceCollection.TryGetValue(definition, out var skin))
            _diceCollection[definition] = skin = new DiceSkinData(_view.World, definition, _parent);
        return skin;
    }

    /// <param name="Start">On the timeline's clock.</param>
    /// <param name="Times">Seconds that each die flies.</param>
    sealed record Flight(Player Player, double Start, IReadOnlyList<float> Times);
}
