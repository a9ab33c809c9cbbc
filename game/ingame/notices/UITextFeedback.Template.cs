/*
 * Lays out a picture with a glow behind it and a ribbon at the foot, all in one group that enters
 * together; colour, art and words come with Show.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UITextFeedback
{
    [Template(WindowNames.UITextFeedback)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UITextFeedback>();
        var news = root.AddRect("News");
        news.Rect.At(.5f, .5f, 0, -50, 860, 330);
        // Has no look yet, since its colour depends on the type of news.
        view._glow = Kit.Surface(news, null!).At(.5f, 0, 0, -30, 300, 300);
        view._art = Kit.Art(news, default, 190).At(.5f, 0, 0, 22);
        view._glow.TakesHits = false;
        view._ribbon = Kit.Ribbon(news, Glaze.Sea, TextStyle.Name with { Wraps = true }).At(.5f, 1, 0, -24, 0, 92);
        // The longest news take two lines, between the piers.
        view._ribbon.MaxWidth = 600;
        view.Enter(news.Add<OpacityGroup>());
    }
}
