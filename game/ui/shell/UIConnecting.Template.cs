/*
 * Builds the loading screen and hands the bar and the text to the view, whose SetProgress and
 * SetTextRxLocale drive them later.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIConnecting
{
    [Template(WindowNames.UIConnecting)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIConnecting>();
        Kit.Sea(root);
        CloudLook.Frame(root);
        var name = WordMark.Make(root).At(.5f, .4f);
        // With the pivot in the middle, the scale of 1.35 enlarges the mark evenly to all sides.
        name.Rect.Pivot = new(.5f);
        name.Rect.LocalScale = new(1.35f, 1.35f, 1);
        name.Wave(every: 3);
        view._loadingBar = Kit.Progress(root, Glaze.Sun).At(.5f, .74f, 0, 0, 720, 40);
        // Longer lines would end in the clouds.
        view._text = Kit.Text(root, TextStyle.Name with { Wraps = true }).OnWater().Aligned(Alignment.Upper).At(.5f, .8f, 0, 38, 1000, 92);
    }
}
