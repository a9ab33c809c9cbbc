using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Lets the board step back while a window is about some of its cells: they stay in the light with whoever stands on them, a shade lies over
/// the rest. It ends with the object that it was added to, or when another one takes its place.
/// </summary>
public sealed class BoardLight : Component
{
    /// <summary>Above all pawns.</summary>
    const int ShadeOrder = 10_000;

    /// <summary>Under all signs: names of other cells may stand before a raised one.</summary>
    const int Lifted = -4 * ShadeOrder;

    readonly Dictionary<Renderer, Lift> _lifts = [];
    readonly List<ICellView> _cells = [];
    GameView _match = null!;
    SceneObject _shade = null!;

    /// <param name="shade">Null for the light one, under which play goes on.</param>
    /// <param name="owner">Whose end brings the light back, as a window's view.</param>
    public static BoardLight Add(SceneObject owner, GameView match, IEnumerable<int> cellIds, Look? shade = null)
    {
        var light = owner.Add<BoardLight>();
        light._match = match;
        light.Open(shade ?? new PlateLook(Ink.Dark.Faint(.4f), 0));
        light.Reveal([.. cellIds]);
        return light;
    }

    void Open(Look shade)
    {
        _shade = new Template("Shade", static root => root.Add<Canvas>()).Instantiate(World);
        var canvas = _shade.Get<Canvas>()!;
        (canvas.Layer, canvas.Order) = (DrawingLayers.Characters, ShadeOrder);
        var surface = Kit.Surface(_shade, shade).Fill();
        surface.TakesHits = false;
        surface.Opacity = 0;
        World.Tweens.To(0f, 1f, Pace.Change, share => surface.Opacity = share, surface);
    }

    /// <summary>Lifts further cells out of the shade.</summary>
    public void Reveal(IReadOnlyCollection<int> cellIds)
    {
        _cells.AddRange(_match.MapView.GetCellsByIds(cellIds));
        Follow();
    }

    /// <summary>Play goes on under the light shade: houses are built anew, pawns come and go and change their order.</summary>
    protected override void OnLateUpdate() => Follow();

    void Follow()
    {
        var lit = _cells
            .Where(cell => cell.Transform.Object.Alive())
            .SelectMany(cell => GetPawns(cell).Prepend(cell.Transform.Object))
            .SelectMany(thing => thing.GetAllInChildren<Renderer>(alsoHidden: true))
            .ToHashSet();
        foreach (var part in _lifts.Keys.Where(part => !lit.Contains(part)).ToArray())
            Lower(part);
        foreach (var part in lit)
            Raise(part);
    }

    IEnumerable<SceneObject> GetPawns(ICellView cell) =>
        cell
            .CurrentPlayersArray.Append(cell.GetPlayerInCenterPoint())
            .OfType<Player>()
            .Select(_match.GetCharacterView)
            .OfType<Component>()
            .Select(pawn => pawn.Object);

    void Raise(Renderer part)
    {
        // What it has been given since counts as its own.
        var (layer, order) = OwnPlaceOf(part);
        // What floats over the board is there already.
        if (layer is not (DrawingLayers.GameField or DrawingLayers.Characters))
            return;
        // One layer holds both, and pawns stay before the board.
        int raised = order + Lifted + (layer == DrawingLayers.Characters ? ShadeOrder : 0);
        _lifts[part] = new(layer, order, raised);
        (part.Layer, part.Order) = (DrawingLayers.Signs, raised);
    }

    void Lower(Renderer part)
    {
        if (part.Alive())
            (part.Layer, part.Order) = OwnPlaceOf(part);
        _lifts.Remove(part);
    }

    (string Layer, int Order) OwnPlaceOf(Renderer part) =>
        _lifts.TryGetValue(part, out var lift)
            ? (part.Layer == DrawingLayers.Signs ? lift.Layer : part.Layer, part.Order == lift.Raised ? lift.Order : part.Order)
            : (part.Layer, part.Order);

    protected override void OnDestroy()
    {
        foreach (var part in _lifts.Keys.ToArray())
            Lower(part);
        _shade.Destroy();
    }

    /// <summary>Where a part belongs, and its order while it is in the light.</summary>
    readonly record struct Lift(string Layer, int Order, int Raised);
}
