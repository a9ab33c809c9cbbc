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

    readonly List<(Renderer Part, string Layer, int Order)> _lifted = [];
    SceneObject _shade = null!;

    /// <param name="shade">Null for the light one, under which play goes on.</param>
    /// <param name="owner">Whose end brings the light back, as a window's view.</param>
    public static BoardLight Add(SceneObject owner, GameView match, IEnumerable<int> cellIds, Look? shade = null)
    {
        var light = owner.Add<BoardLight>();
        light.Open(shade ?? new PlateLook(Ink.Dark.Faint(.4f), 0));
        light.Reveal(match, [.. cellIds]);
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
    public void Reveal(GameView match, IReadOnlyCollection<int> cellIds)
    {
        foreach (var cell in match.MapView.GetCellsByIds(cellIds))
            Lift(cell.Transform.Object);
        foreach (var player in match.Board.PlayersHolder.Players.Where(player => cellIds.Contains(player.CurrentCellId)))
            if (match.GetCharacterView(player) is Component pawn)
                Lift(pawn.Object);
    }

    void Lift(SceneObject thing)
    {
        foreach (var part in thing.GetAllInChildren<Renderer>(alsoHidden: true))
            // What floats over the board is there already.
            if (part.Layer is DrawingLayers.GameField or DrawingLayers.Characters)
            {
                _lifted.Add((part, part.Layer, part.Order));
                // One layer holds both, and pawns stay before the board.
                int order = part.Layer == DrawingLayers.Characters ? Lifted + ShadeOrder : Lifted;
                (part.Layer, part.Order) = (DrawingLayers.Signs, part.Order + order);
            }
    }

    protected override void OnDestroy()
    {
        foreach (var (part, layer, order) in _lifted)
            if (part.Alive())
                (part.Layer, part.Order) = (layer, order);
        _shade.Destroy();
    }
}
