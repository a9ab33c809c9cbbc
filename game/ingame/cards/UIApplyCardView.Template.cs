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
        view._icon = Kit.Art(root, default, 260).At(.5f, .5f);
    }
}
