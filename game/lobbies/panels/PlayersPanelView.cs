/*
 * Builds three player panels at fixed places and lists them in the order in which
 * PlayersPanelController fills them, so the first of the others gets the one at (310, 212).
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The piers round the player's own, from the farthest.</summary>
public sealed class PlayersPanelView : ScreenElementView
{
    public const string Name = "PlayersPanel";

    readonly List<UIPlayerInfoPanel> _panels = [];

    public IReadOnlyList<UIPlayerInfoPanel> Panels => _panels;

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<PlayersPanelView>();
        foreach (var (x, y) in new[] { (310, 212), (48, 334), (572, 334) })
            view._panels.Add(UIPlayerInfoPanel.Add(root, x, y));
    }
}
