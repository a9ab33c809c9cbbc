using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Those who might come out of the portal pass by behind it, one after another.</summary>
public sealed class SilhouettesController : Component
{
    /// <summary>Seconds for which each of them can be made out.</summary>
    const float Glimpse = 1.1f;

    static readonly Picture[] Silhouettes =
    [
        Emoji.RabbitFace,
        Emoji.TigerFace,
        Emoji.Unicorn,
        Emoji.Bear,
        Emoji.Frog,
        Emoji.Penguin,
        Emoji.Panda,
    ];

    readonly Surface[] _figures = new Surface[3];
    OpacityGroup _group = null!;
    Routine? _currentAnimationRoutine;

    public void StartAnimation()
    {
        World.Tweens.Kill(_group);
        _group.Opacity = 1;
        _currentAnimationRoutine?.Stop();
        _currentAnimationRoutine = StartRoutine(PassBy());
    }

    /// <summary>They make way for the one who comes.</summary>
    public void Hide() => _group.FadeTo(0, Pace.Screen);

    /// <summary>The one in the middle steps back, and the next one comes forward.</summary>
    IEnumerator PassBy()
    {
        for (int i = World.Random.Next(Silhouettes.Length); _group.Opacity > 0; i++)
        {
            foreach (var (place, figure) in _figures.Index())
                figure.Look = new SilhouetteLook(Silhouettes[(i + place) % Silhouettes.Length].Load(World)!);
            var middle = _figures[1].Transform;
            middle.LocalScale = new Vector3(.5f, .5f, 1);
            middle.ScaleTo(1, Pace.Screen).By(Eases.Back).Alone();
            yield return Wait.Seconds(Glimpse);
        }
    }

    public static SilhouettesController Add(SceneObject portal)
    {
        var view = portal.AddRect("Silhouettes").Add<SilhouettesController>().Fill();
        view._group = view.Object.Add<OpacityGroup>();
        foreach (var (i, x, y, size, opacity) in new[] { (0, -125, 44, 158, .3f), (2, 125, 44, 158, .3f), (1, 0, 10, 294, .95f) })
        {
            view._figures[i] = Kit.Surface(view.Object, null!).At(.5f, .5f, x, y, size, size);
            view._figures[i].Opacity = opacity;
        }
        Kit.Text(view.Object, TextStyle.Hero with { Size = 150 }, "?")
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .At(.5f, .5f, 0, 30, 200, 180);
        return view;
    }
}
