/*
 * Builds the sum's window around a label that must be set here before Show can write to it; the
 * view then enters with the plate.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIDiceSum
{
    [Template(WindowNames.UIDiceSum)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIDiceSum>();
        var plate = Kit.Surface(root, new PlateLook(Ink.Dark.Faint(.72f), Radius.Button, SKColors.White.Faint(.34f), 2.5f, Shadow.Pill))
            .At(.5f, .5f, 0, 6, 104, 72);
        // Lets the pointer through to what lies under the plate.
        plate.TakesHits = false;
        view._sum = Kit.Text(plate.Object, TextStyle.Hero with { Size = 52, Color = SKColors.White })
            .Aligned(Alignment.Center)
            .Fill(8, 0, 8, 0);
        view.Enter(plate);
    }
}
