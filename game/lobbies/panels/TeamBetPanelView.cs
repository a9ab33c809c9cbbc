/*
 * Adds a button beside the heading of the inherited stakes panel, by which another ladder can be
 * asked for. Build first calls AddStakes for the common parts, then makes the button and hides it
 * until ShowBetButton.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The stakes of a lobby that can also offer another ladder of them.</summary>
public sealed class TeamBetPanelView : SoloBetPanelView
{
    public new const string Name = "UIBetGroupButtons";

    TileButton _selectBetModeButton = null!;

    public void BindInteractiveUIElements(IUIBinder binder) =>
        _selectBetModeButton.BindSource(binder, EventSource.BetGroupBetSelectBetMode);

    public void ShowBetButton(bool isShown) => _selectBetModeButton.Object.Active = isShown;

    public void SetInteractable(bool isInteractable) => _selectBetModeButton.Interactable = isInteractable;

    public void SetSelectBetModeText(Phrase text) => _selectBetModeButton.Say(text);

    [Template(Name)]
    static void Build(SceneObject root)
    {
        var view = root.Add<TeamBetPanelView>();
        view.AddStakes();
        // It starts at 266. After MakeWay(true) the heading ends at 32 + 212 = 244, clear of it.
        view._selectBetModeButton = Kit.Button(root, Glaze.Shell, default).Place(266, 16, 208, 60);
        view.ShowBetButton(false);
    }
}
