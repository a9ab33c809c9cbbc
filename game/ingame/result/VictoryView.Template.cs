/*
 * Builds the winner's scene, which the other half of VictoryView fills and times. Ribbon, reason
 * and button are kept in its fields, while the pawns are added only by Show. All of these hang in
 * one box, which Play hides until the winning cells are lit, so whatever is added to the box
 * appears and leaves with it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class VictoryView
{
    public const string TemplateName = "VictoryView";

    /// <summary>At 1 a figure is 58 high. It stands this far below the upper edge.</summary>
    const float PawnSize = 3.2f,
        PawnFoot = 214;

    [Template(TemplateName)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<VictoryView>();
        view._map = root.Add<NavigationMap>();
        var middle = root.AddRect("Winner");
        // Children are placed down from the box's upper edge; the button, the lowest, ends at 448
        // + 92 = 540 of 560.
        view._middle = middle.Rect.At(.5f, .5f, 0, 0, 640, 560);
        Surface Light(Look look, float y, float size)
        {
            var light = Kit.Surface(middle, look).At(.5f, 0, 0, y, size, size);
            light.TakesHits = false;
            return light;
        }
        Light(new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f)), -170, 600);
        Light(new ArtLook(root.World.Assets.Load<Sprite>("board/effects/Rays")!, null), -190, 640).Opacity = .7f;
        view._ribbon = Kit.Ribbon(middle, Glaze.Sun, TextStyle.Hero).At(.5f, 0, 0, 256);
        view._reason = Kit.Text(middle, TextStyle.Name).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 388, 760, 40);
        view._continue = Kit.Button(middle, Glaze.Sun, Locales.GameUI.GuiBtnOk).At(.5f, 0, 0, 448, 340, 92);
        // Play and Leave look this up on the box and count on finding it.
        middle.Add<Entrance>().Window = view._middle;
    }
}
