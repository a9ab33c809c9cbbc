using Mercavia.Engine;

namespace Mercavia;

partial class UIApplyCardView
{
    [Template(WindowNames.UIApplyCardView)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIApplyCardView>();
        view._all = root.Add<OpacityGroup>();
        view._glow = Kit.Surface(root, null!).At(.5f, .5f, 0, 0, 620, 620);
        view._glow.TakesHits = false;
        view._icon = Kit.Art(root, default, 220).At(.5f, .5f, 0, -50);
        view._ribbon = Kit.Ribbon(root, Glaze.Sea, TextStyle.Name).At(.5f, .5f, 0, 118, 0, 92);
        view._ribbon.MaxWidth = 600;
        view._ribbon.Text.Tags = false;
    }
}
