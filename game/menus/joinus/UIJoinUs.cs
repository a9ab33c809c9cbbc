/*
 * Builds a dialog whose buttons lead to web addresses: the template method makes it without links,
 * and each AddLink call then adds one.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Doors to the pages of the community.</summary>
public sealed class UIJoinUs : UIWindowCommonView
{
    Dialog _dialog = null!;

    public void AddLink(Picture sign, string name, string address)
    {
        var button = _dialog.Answer(Glaze.Sea, name);
        button.Icon.Picture = sign;
        button.Object.Add<SocialMediaButton>().WebUrl = address;
    }

    [Template(WindowNames.UIJoinUsWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIJoinUs>();
        // AddLink puts its buttons on the dialog stored here, so it can't run earlier.
        view._dialog = view.Ask(Emoji.Handshake, Locales.GameUI.OptionsBtnCommunity, Locales.GameUI.JoinusTxtDescription);
    }
}
