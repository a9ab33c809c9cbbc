using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// What moves round the board without anybody's doing: boats on their lanes, and light that comes and goes on the waves. All of it is slow
/// and pale: eyes belong to the match.
/// </summary>
static class SeaLife
{
    /// <summary>
    /// Parallel to the board's edges, from outside the screen to where signs of cells, players' panels or what shows beside them begin: nothing
    /// ever lies over a boat.
    /// </summary>
    static readonly (Vector2 From, Vector2 To)[] Lanes =
    [
        (new(-10.4f, -1.3f), new(-7.7f, -2.65f)),
        (new(10.6f, 1.3f), new(8.6f, 2.3f)),
        (new(-10.6f, 1.3f), new(-8.4f, 2.4f)),
    ];

    public static void AddTo(SceneObject root, Field field)
    {
        var glitter = root.AddChild("Glitter").Add<Particles>();
        (glitter.Sprite, glitter.Layer, glitter.Order) = (
            root.World.Assets.Load<Sprite>($"board/{field.Ripples}"),
            DrawingLayers.Background,
            1
        );
        (glitter.Rate, glitter.Life, glitter.Size, glitter.Speed) = (1.6f, (2.5f, 4), (.6f, 1.1f), .06f);
        (glitter.Direction, glitter.Area) = (0, new Vector2(21, 11.4f));
        glitter.Colors = [field.Foam.Faint(.45f), field.Foam.Faint(.3f)];
        for (int i = 0; i < Lanes.Length; i++)
            Boat.Launch(root, field.Boats[i % field.Boats.Count], Lanes[i], .3f + i * .37f % .6f);
    }
}

/// <summary>Sails to and fro on its lane, with a rest out of sight after each passage.</summary>
sealed class Boat : Component
{
    /// <summary>Units of the world in a second.</summary>
    const float Speed = .16f;

    /// <summary>Whoever sees no more than so many units of the world's height doesn't see the whole board.</summary>
    const float WholeBoard = 10;

    /// <summary>Seconds in which it comes out of the haze, and is lost in it again.</summary>
    const float HazeTime = 3;

    SpriteRenderer _picture = null!;
    Vector3 _from,
        _to;
    float _start;

    /// <param name="start">How far it is on its way when the match begins.</param>
    public static void Launch(SceneObject root, string picture, (Vector2 From, Vector2 To) lane, float start)
    {
        var boat = root.AddChild("Boat").Add<Boat>();
        (boat._from, boat._to, boat._start) = (new Vector3(lane.From, 0), new Vector3(lane.To, 0), start);
        boat._picture = boat.Object.Add<SpriteRenderer>();
        (boat._picture.Layer, boat._picture.Order, boat._picture.CanWait) = (DrawingLayers.Background, 2, true);
        boat._picture.Sprite = root.World.Assets.Load<Sprite>("board/boats/" + picture);
    }

    protected override void OnEnable() => StartRoutine(Sail());

    // From near, panels and trays lie over its lane.
    protected override void OnUpdate() => _picture.Enabled = World.Camera.Height > WholeBoard;

    IEnumerator Sail()
    {
        while (true)
        {
            // Drawn with its bow to the left.
            _picture.FlipX = _to.X > _from.X;
            Transform.LocalPosition = Vector3.Lerp(_from, _to, _start);
            float time = Vector3.Distance(Transform.LocalPosition, _to) / Speed;
            World.Tweens.Kill(_picture);
            _picture.Color = SKColors.White.WithAlpha(0);
            _picture.FadeTo(1, HazeTime);
            var passage = Transform.MoveLocalTo(_to, time).By(Eases.Linear);
            yield return Wait.Seconds(Math.Max(HazeTime, time - HazeTime));
            _picture.FadeTo(0, HazeTime);
            yield return passage.End;
            yield return Wait.Seconds(10 + 20 * World.Random.NextSingle());
            (_from, _to, _start) = (_to, _from, 0);
        }
    }
}
