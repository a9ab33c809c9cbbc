/*
 * Fills the dialog that the template built with the icon, title and description of one effect, and
 * passes the press of its button on as an event.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A gift, as a message.</summary>
public sealed partial class UIStartCellRollEffect : UIAnimatedWindowView
{
    Dialog _dialog = null!;
    TileButton _accept = null!;

    public void Show(StartCellEffectViewConfig effect)
    {
        _dialog.Art.Picture = Picture.Named(effect.Icon);
        _dialog.Title.Translate(effect.TitleLocaleKey);
        _dialog.Words.Translate(effect.DescriptionLocaleKey);
    }

    /// <summary>
    /// The controller binds its closing action to this same event source; both must name the same
    /// one.
    /// </summary>
    public override void BindInteractiveUIElements(IUIBinder binder, int id) =>
        _accept.BindSource(binder, EventSource.WndStartCellEffectAccept);
}
