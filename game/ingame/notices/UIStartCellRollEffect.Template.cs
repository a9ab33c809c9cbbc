/*
 * Builds one gift dialog under two template names that differ only in the glow, with title and
 * words left empty until Show fills them.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIStartCellRollEffect
{
    [Template(WindowNames.UIStartCellRollEffect)]
    static void Build(SceneObject root) => Build(root, Glaze.Sun);

    [Template(WindowNames.UIStartCellRollEffectWonderland)]
    static void BuildWonderland(SceneObject root) => Build(root, Glaze.Iris);

    static void Build(SceneObject root, Glaze glow)
    {
        root.Rect.Fill();
        var view = root.Add<UIStartCellRollEffect>();
        var veil = Kit.Veil(root);
        // A picture keeps its place open until the effect is known.
        view._dialog = Kit.Dialog(root, Emoji.WrappedGift, "", "");
        view._dialog.Glow = glow;
        // Kept in a field because the view binds this button to its event later, in
        // BindInteractiveUIElements.
        view._accept = view._dialog.Answer(Glaze.Sun, Locales.GameUI.GuiBtnOk);
        view.Enter(view._dialog, veil);
    }
}
