using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class PaymentView
{
    public const string TemplateName = "PaymentView";

    /// <summary>Below the middle of the screen: in the basin of the board, or between the lower panels.</summary>
    const float Height = 190,
        Middle = TurnTray.Foot - Height / 2,
        Aside = 400;

    [Template(TemplateName)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<PaymentView>();
        view._all = root.Add<OpacityGroup>();
        // It grows out of the payer, who stands at its left end.
        var tray = Kit.Tray(root);
        view._tray = tray.Rect.At(.5f, .5f, -332, Middle, 664, Height, new Vector2(0, .5f));
        tray.TakesHits = false;
        view._payer = AddSide(tray.Object, 0, 1);
        view._receiver = AddSide(tray.Object, 1, -1);
        view._reason = Kit.Text(tray.Object, TextStyle.Name).OnWater().Aligned(Alignment.Center).At(.5f, 1, 0, -14, 330, 38);
        var arrow = Kit.Surface(tray.Object, new PaymentLook()).At(.5f, 0, 2, 14, 368, 128).Object;
        view._sum = Kit.Text(arrow, TextStyle.Hero).Aligned(Alignment.Center).Fill(24, 0, PaymentLook.Head - 18, 0);
        view._thing = Kit.Art(tray.Object, default, 190).At(.5f, 0, 10, -127);
        root.Active = false;
    }

    /// <param name="share">0 for the left end.</param>
    static Side AddSide(SceneObject tray, float share, float way) =>
        new(
            Kit.Avatar(tray, Glaze.Shell, default, 136).At(share, 0, way * 18, -6),
            Kit.Text(tray, TextStyle.Strong with { Color = SKColors.White })
                .OnWater()
                .Aligned(Alignment.Center)
                .At(share, 1, way * 16, -14, 140, 34)
        );
}
