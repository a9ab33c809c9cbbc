using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIDailyBonus
{
    [Template(WindowNames.UIDailyBonus)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIDailyBonus>();
        var body = view.Frame(Locales.GameUI.DailybonusTxtHeader, 1640, 892, closes: false).Body;
        Kit.Surface(body, new PlateLook(SKColors.White, Radius.Panel, Shadow: Shadow.Pill)).Place(0, 0, 1576, 588);
        view._lagoon = body.AddRect("Lagoon");
        view._lagoon.Rect.Place(5, 5, 1566, 578);
        view._lagoon.Add<RectClip>().Radius = Radius.Panel - 5;
        Kit.Surface(view._lagoon, new SeaLook()).Fill(-100, -200, -100, -200);
        view._take = Kit.Button(body, Glaze.Sun, Locales.GameUI.DailybonusBtnReward).At(.5f, 0, 0, 616, 520, 116);
    }
}
