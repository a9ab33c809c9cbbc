using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where a die comes to rest.</summary>
/// <param name="Parent">A panel, or what lies on the board.</param>
/// <param name="Position">In the world.</param>
/// <param name="Scale">On the board a multiple of the die's own size, on a panel its width there.</param>
/// <param name="IsOnPanel">The board is seen from near.</param>
public sealed record DiceEndPointData(SceneObject Parent, Vector3 Position, float Scale, bool IsOnPanel);

/// <summary>Chooses where dice land: side by side in the middle of the board, or on the thrower's panel while the board is seen from near.</summary>
/// <param name="boardTransform">What lies on the board stands below it.</param>
public sealed class DiceEndPointsProvider(GameView view, Transform boardTransform)
{
    /// <summary>Distance of two dice, and how far one may miss its place, as shares of the board's width on the screen.</summary>
    const float DICES_DX = .05f,
        RND_POS_X = .01f,
        RND_POS_Y = .02f;

    /// <summary>From the board's place up to where the dice land.</summary>
    const float Y_OFFSET = 1.2f;

    const float ScaleOnBoard = 1.2f;

    public IReadOnlyList<DiceEndPointData> GetDiceEndPointDatas(int playerPlaceInView, int dicesCount)
    {
        var world = view.World;
        if (view.ZoomService.IsZoomed && view.Hud is { } hud)
        {
            var places = hud.GetDicesThrowTransform(playerPlaceInView);
            if (places.Count >= dicesCount)
                return
                [
                    .. places
                        .Take(dicesCount)
                        .Select(place => new DiceEndPointData(place.Object, place.Position, place.Width, IsOnPanel: true)),
                ];
            world.Log.Error(
                $"There are mismatch between GameHud dices target places GetDicesThrowTransform - {places.Count} places and GetDiceEndPointDatas dicesCount argument - {dicesCount} dices"
            );
        }
        var center = world.Camera.ToShare(boardTransform.Position + new Vector3(0, Y_OFFSET, 0));
        float width = view.MapView.MapSize.X / world.Camera.Width;
        float Miss(float most) => width * most * (world.Random.NextSingle() - .5f);
        DiceEndPointData Place(int die)
        {
            var share = center + new Vector2(width * DICES_DX * (die - (dicesCount - 1) / 2f) + Miss(RND_POS_X), Miss(RND_POS_Y));
            return new DiceEndPointData(
                boardTransform.Object,
                new Vector3(world.Camera.FromShare(share), 0),
                ScaleOnBoard,
                IsOnPanel: false
            );
        }
        return [.. Enumerable.Range(0, dicesCount).Select(Place)];
    }
}
