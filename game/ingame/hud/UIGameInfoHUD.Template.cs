/*
 * Builds the line at the foot of the screen, with the version on the left and the table on the
 * right.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIGameInfoHUD
{
    [Template(WindowNames.UIGameInfoHUD)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIGameInfoHUD>();
        var plate = Kit.Plate(root, .45f).At(.5f, 1, 0, -8, 620, 32);
        plate.TakesHits = false;
        var style = TextStyle.Tiny with { Weight = Weight.Medium };
        // Of the plate's 620 the version gets 620 - 18 - 430 = 172, and the longer table text 422.
        view._version = Kit.Text(plate.Object, style).Fill(18, 0, 430, 0);
        view._tableInfo = Kit.Text(plate.Object, style).Aligned(Alignment.Right).Fill(180, 0, 18, 0);
    }
}
