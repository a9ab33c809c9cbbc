/*
 * Plays an endless loop of throws for the dice skin that is shown. Add lays out the ways and
 * shadows once, while Show makes new dice for each skin and pairs them with those ways. Show and
 * OnEnable both go through Begin, which ends the old loop, lays the dice down and starts Play if
 * it can. Play waits, throws all dice together, and waits again until the last has landed.
 */
using System.Collections;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A pair of dice that is thrown up again and again, as it flies and lands in matches.</summary>
public sealed class SelectedDicePreview : SelectedSteamItemPreview<DiceDefinition>
{
    /// <summary>Seconds between two throws.</summary>
    const float RestTime = 2;

    SceneObject _dice = null!;
    /// <summary>
    /// Has to be set before Way and AddShadow run, as both measure in it.
    /// </summary>
    float _edge;
    DiceTrajectory[] _trajectories = [];
    Surface[] _shadows = [];
    DiceSkinData? _skin;
    /// <summary>
    /// Empty until the first Show; Begin relies on that to tell whether there is anything to throw.
    /// </summary>
    DiceAnimation[] _animations = [];
    Routine? _throws;

    /// <summary>Its place is the point on which the dice lie.</summary>
    /// <param name="edge">Of a die. It looks twice as wide, and flies up to five times as high.</param>
    public static SelectedDicePreview Add(SceneObject parent, float edge)
    {
        var preview = parent.AddRect("Dice").Add<SelectedDicePreview>().Sized(0, 0);
        preview._edge = edge;
        // With an edge of 84 the first die rests at about (-87, -64) and turns back at about
        // (-113, -344); negative values lead left and up. The numbers of ways and dice are the
        // same, as Show asks for as many dice as there are ways.
        preview._trajectories = [preview.Way(-1.04f, -.76f, -1.35f, -4.1f, value: 6), preview.Way(1.06f, -.46f, 1.3f, -4.9f, value: 5)];
        preview._shadows = [.. preview._trajectories.Select(way => preview.AddShadow(way.StartPoint))];
        preview._dice = preview.Object.AddRect("Pair");
        preview._dice.Add<CanvasSprites>();
        return preview;
    }

    /// <summary>All in edges, to the right and down.</summary>
    DiceTrajectory Way(float x, float y, float topX, float topY, int value)
    {
        SceneObject Point(string name, float right, float down)
        {
            var point = Object.AddRect(name);
            point.Rect.At(.5f, .5f, right * _edge, down * _edge, 0, 0);
            return point;
        }
        return new DiceTrajectory(Point("Start", x, y), Point("Top", topX, topY), value);
    }

    /// <summary>Stays on the ground while the die flies; one that lies has its own.</summary>
    Surface AddShadow(SceneObject start)
    {
        var shadow = Kit.Surface(start, new ShadowLook(_edge)).At(.5f, .5f, .25f * _edge, .64f * _edge, 3 * _edge, 1.6f * _edge);
        (shadow.Rect.Pivot, shadow.TakesHits, shadow.Object.Active) = (new(.5f), false, false);
        return shadow;
    }

    protected override void Show(DiceDefinition definition)
    {
        // The last skin is let go before its successor is made; the first time there is none.
        _skin?.Release();
        _skin = new DiceSkinData(World, definition, _dice);
        // Each die gets the way of the same index, and the face for that way's value, so the pair
        // comes to rest as 6 and 5.
        _animations =
        [
            .. _skin.GetDice(_trajectories.Length).Zip(_trajectories, (die, way) => new DiceAnimation(die, way, _skin.GetValue(way.Value))),
        ];
        foreach (var (order, animation) in _animations.Index())
        {
            animation.DieView.SetScale(_edge / ItemPictures.DieEdge);
            // Steps of two give the dice the orders 0 and 2.
            animation.DieView.SetSortingOrder(DrawingLayers.UI, 2 * order);
            animation.DieView.Transform.Object.Active = true;
        }
        Begin();
    }

    /// <summary>
    /// This can come before any item was shown; Begin then finds no animations and starts nothing.
    /// </summary>
    protected override void OnEnable() => Begin();

    void Begin()
    {
        // The loop ends first, so it can't throw again. Rest then kills the moves still under way,
        // so a die cut off in the air goes back to its start.
        _throws?.Stop();
        foreach (var animation in _animations)
            animation.Rest();
        ShowShadows(false);
        // A preview that is not active only lays its dice down; OnEnable starts the throws later.
        if (_animations.Length > 0 && ActiveAndEnabled)
            _throws = StartRoutine(Play());
    }

    IEnumerator Play()
    {
        while (true)
        {
            yield return Wait.Seconds(RestTime);
            // Declared inside the loop, so each round counts its own dice. With two it goes 2, 1,
            // 0 as they land.
            int flying = _animations.Length;
            ShowShadows(true);
            foreach (var animation in _animations)
            {
                animation.Throw();
                animation.MoveUp(() =>
                    animation.MoveDown(() =>
                    {
                        animation.Stop();
                        flying--;
                    })
                );
            }
            // A round ends with the slowest die, so ways with different durations would still
            // start their next throw together.
            yield return Wait.Until(() => flying == 0);
            ShowShadows(false);
        }
    }

    void ShowShadows(bool areShown)
    {
        foreach (var shadow in _shadows)
            shadow.Object.Active = areShown;
    }

    sealed record ShadowLook(float Edge) : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area) => canvas.Spot(area.MidX, area.MidY, Edge, Edge * .42f, .24f, Edge * .16f);
    }
}
