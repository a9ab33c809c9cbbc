using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Throws the dice of whoever has the turn: from his panel onto the board, or into his panel while the board is seen from near.</summary>
public sealed class DiceThrowManager
{
    /// <summary>Distance of two dice, and how far one may miss its place, as shares of the board's width on the screen.</summary>
    const float DicesDx = .05f, RndPosX = .01f, RndPosY = .02f;

    /// <summary>How far above the board's place the dice land.</summary>
    const float YOffset = 1.2f;

    const float ScaleOnBoard = 1.2f;

    const int UsualDice = 2;

    /// <summary>Distance of the dice when they are thrown, in units of the world.</summary>
    const float InHand = .8f;

    readonly GameView _view;
    readonly SceneObject _parent;
    readonly Dictionary<DiceDefinition, DiceSkin> _skins = [];

    /// <param name="parent">What lies on the board.</param>
    public DiceThrowManager(GameView view, SceneObject parent) => (_view, _parent) = (view, parent);

    /// <summary>The dice lie still.</summary>
    public event Action<Player, IDiceRollResult>? DiceResultShown;

    World World => _view.World;

    /// <summary>Lays everybody's dice ready, so that the first throw needn't wait for them.</summary>
    public void Prepare(IEnumerable<Player> players)
    {
        foreach (var player in players)
            GetDiceSkin(player.DiceId).GetDice(UsualDice);
    }

    /// <summary>Adds a throw to what is shown, and the time to read it.</summary>
    /// <param name="onDoubleShow">Told when a double begins and ends to show.</param>
    public void ThrowDice(Player player, IDiceRollResult result, Action onBeforeRoll, Action onAfterRoll, Action<bool>? onDoubleShow)
    {
        var timeline = _view.Timeline;
        double start = timeline.GetLastTweenEndTime();
        var skin = GetDiceSkin(player.DiceId);
        var dice = skin.GetDice(result.Values.Count);
        DiceFlight[] flights = [.. dice.Select(_ => new DiceFlight(World.Random))];
        timeline.Add(Throw, start);
        for (int i = 0; i < dice.Count; i++)
        {
            var (die, face) = (dice[i], skin.GetValue(result.Values[i]));
            timeline.Add(() => die.Land(face), start + flights[i].Duration);
        }
        float longest = flights.Max(flight => flight.Duration);
        timeline.Add(AfterRoll, start + longest);
        // As long again to read it.
        timeline.AddDelay(longest);
        if (result.IsEqual && onDoubleShow != null)
            timeline.Add(() => onDoubleShow(false));

        void Throw()
        {
            onBeforeRoll();
            var from = GetStart(player.PlaceInView);
            var targets = GetTargets(player.PlaceInView, dice.Count);
            for (int i = 0; i < dice.Count; i++)
                dice[i].Throw(from + new Vector2(InHand * (i - (dice.Count - 1) / 2f), 0), targets[i], flights[i]);
        }

        void AfterRoll()
        {
            onAfterRoll();
            DiceResultShown?.Invoke(player, result);
            if (result.IsEqual)
                onDoubleShow?.Invoke(true);
        }
    }

    public void HideDice()
    {
        foreach (var skin in _skins.Values)
            skin.HideDice();
    }

    DiceSkin GetDiceSkin(string id)
    {
        var definition = _view.DiceSet.GetDefinitionOrDefault(id);
        if (!_skins.TryGetValue(definition, out var skin))
            _skins[definition] = skin = new DiceSkin(definition, _parent);
        return skin;
    }

    /// <summary>A player's panel; the corner where it belongs while it isn't there.</summary>
    Vector2 GetStart(int place)
    {
        if (_view.UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndGameHud)
            && _view.UIManager.GetWindow(LogicAtomWindowGameplay.WndGameHud).GetElement(EventSource.WndGameHudPlayer, place) is { } panel)
            return new Vector2(panel.Transform.Position.X, panel.Transform.Position.Y);
        return World.Camera.FromShare(new Vector2(place is 0 or 3 ? .88f : .12f, place is 0 or 1 ? .08f : .92f));
    }

    DiceTarget[] GetTargets(int place, int count)
    {
        if (_view.ZoomService.IsZoomed && _view.Hud is { } hud)
        {
            var places = hud.GetDicesThrowTransform(place);
            if (places.Count == count)
                return [.. places.Select(place => new DiceTarget(place.Object, new Vector2(place.Position.X, place.Position.Y), place.Width, IsOnPanel: true))];
            World.Log.Error($"There are mismatch between GameHud dices target places {places.Count} and {count} dices");
        }
        var camera = World.Camera;
        var middle = camera.ToShare(_parent.Transform.Position + new Vector3(0, YOffset, 0));
        float unit = _view.MapView.MapSize.X / camera.Width;
        float Miss(float most) => unit * most * (World.Random.NextSingle() - .5f);
        return
        [
            .. Enumerable.Range(0, count).Select(i => new DiceTarget(
                _parent,
                camera.FromShare(middle + new Vector2(unit * DicesDx * (i - (count - 1) / 2f) + Miss(RndPosX), Miss(RndPosY))),
                ScaleOnBoard,
                IsOnPanel: false
            )),
        ];
    }
}
