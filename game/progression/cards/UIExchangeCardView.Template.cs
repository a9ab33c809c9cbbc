/*
 * Builds the window in which a present gives out its cards, and fills the view's fields with the
 * parts that OnCreate, Tell and Play work on later. All but the veil hangs from one middle of the
 * reference size, so the fixed positions are measured in that.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIExchangeCardView
{
    const float PresentSize = 620;

    [Template(WindowNames.UIExchangeCardView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIExchangeCardView>();
        view.Rect.Fill();
        view.AnswersBack = true;
        var veil = Kit.Veil(root);
        veil.Look = new VeilLook(.88f, .92f);
        var middle = root.AddRect("Cards");
        middle.Rect.At(.5f, .5f, 0, 0, Canvas.ReferenceWidth, Canvas.ReferenceHeight);
        Kit.Surface(middle, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f))).At(.5f, .5f, 0, -14, 1300, 1300);
        view._raysOfLight = Kit.Art(middle, root.World.Assets.Load<Sprite>("board/effects/Rays"), 1700).At(.5f, .5f, 0, -14);
        // It turns round its middle.
        view._raysOfLight.Rect.Pivot = new(.5f);
        (view._raysOfLight.Opacity, view._raysOfLight.Shadow) = (.42f, null);
        view._present = PresentView.Add(middle, PresentSize).At(.5f, .5f, 0, 200);
        view._cards = middle.AddRect("Row");
        // It has to fill the middle, because Deal places cards by fixed numbers in it, with 960 as
        // the centre across.
        view._cards.Rect.Fill();

        var words = middle.AddRect("Words");
        words.Rect.Fill();
        // Header and description share one group, so that they are hidden and faded in together.
        view._words = words.Add<OpacityGroup>();
        view._header = Kit.Text(words, TextStyle.Hero).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 40, 1400, 84);
        view._description = Kit.Text(words, TextStyle.Name).Toned(SKColors.White).Aligned(Alignment.Center).At(.5f, 0, 0, 122, 1400, 44);
        view._acceptButton = Kit.Button(middle, Glaze.Sun, Locales.GameUI.DailyTasksCompletedBtnTake).At(.5f, 1, 0, -44, 440, 116);
        view.Enter(middle.Add<OpacityGroup>(), veil);
    }
}
