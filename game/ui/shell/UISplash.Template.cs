/*
 * Builds both kinds of splash from one layout: two grounds for the change of colour, a logo and a
 * button on the root.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UISplash
{
    /// <summary>The first scene shows it before any templates are known.</summary>
    [Template(WindowNames.UISplash)]
    internal static void Build(SceneObject root) => Build(root, root.Add<UISplash>());

    [Template(WindowNames.UISplashNonScalable)]
    static void BuildNonScalable(SceneObject root)
    {
        var view = root.Add<UISplash_NonScalable>();
        Build(root, view);
        // This view's SetSizeDelta does nothing, so the size set here stays.
        view._image.Rect.Size = new(760, 560);
    }

    static void Build(SceneObject root, UISplash view)
    {
        root.Rect.Fill();
        view._currentBackground = Kit.Surface(root, new PlateLook(view._color, 0)).Fill();
        view._nextBackground = Kit.Surface(root, new PlateLook(view._color, 0)).Fill();
        view._image = root.AddRect("Logo").Add<Image>();
        // ShowLogo fades the logo up to 1, so it has to start unseen.
        view._image.MakeTransparent();
        view._button = root.Add<Button>();
        view._button.Cursor = Cursor.Arrow;
    }
}
