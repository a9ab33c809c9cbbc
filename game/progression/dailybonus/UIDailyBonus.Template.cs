/*
 * Builds the daily bonus window and fills the fields that the rest of UIDailyBonus works with. The
 * lagoon stays without piers until ShowTrack adds them.
 */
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
        // Leaves a rim of 5 on each side: 1576 - 2 * 5 = 1566 and 588 - 2 * 5 = 578. The clip's
        // radius shrinks by the same 5.
        view._lagoon.Rect.Place(5, 5, 1566, 578);
        view._lagoon.Add<RectClip>().Radius = Radius.Panel - 5;
        Kit.Surface(view._lagoon, new SeaLook()).Fill(-100, -200, -100, -200);
        view._take = Kit.Button(body, Glaze.Sun, Locales.GameUI.DailybonusBtnReward).At(.5f, 0, 0, 616, 520, 116);
        view._factor = Kit.Surface(body, null!).At(.5f, 0, -340, 634, 120, 80);
        view._factorText = Kit.Text(view._factor.Object, TextStyle.Title).Toned(SKColors.White).Aligned(Alignment.Center).Fill();
        view._multiply = Kit.Button(body, Glaze.Leaf, default).At(.5f, 0, 370, 628, 180, 92);
        // Hidden until SetMultiplier runs, as the factor's surface has no look before that.
        view._factor.Object.Active = view._multiply.Object.Active = false;
    }
}
