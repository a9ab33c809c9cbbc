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
        news.Rect.At(.5f, .5f, 0, -24, 860, 330);
        view._glow = Kit.Surface(news, null!).At(.5f, 0, 0, -30, 300, 300);
        view._art = Kit.Art(news, default, 190).At(.5f, 0, 0, 22);
        view._ribbon = Kit.Surface(news, null!).At(.5f, 1, 0, -24, 780, 92);
        view._words = Kit.Text(view._ribbon.Object, TextStyle.Name with { Wraps = true }).Aligned(Alignment.Center).Fill(28, 4, 28, 8);
        foreach (var part in new Surface[] { view._glow, view._ribbon })
            part.TakesHits = false;
        view.Enter(news.Add<OpacityGroup>());
    }
}
