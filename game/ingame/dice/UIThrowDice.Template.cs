/*
 * Builds the tray as one row and hands its parts to the view: two main buttons, a button for each
 * booster, and the counters. Binding, ShowOffer and both turn windows that open this view reach
 * the parts through what is set here.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

partial class UIThrowDice
{
    /// <summary>
    /// Arrange uses it too: at the foot of the screen the tray's middle lies at 24 + 178 / 2 = 113.
    /// </summary>
    const float Height = 178;

    [Template(WindowNames.UIThrowDice)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIThrowDice>();
        var tray = view._container = Kit.Tray(root).Object;
        // The width of 0 is left to the SizeFitter. Arrange writes the same place with the
        // opposite sign, so change both together.
        tray.Rect.At(.5f, .5f, 0, TurnTray.Foot - Height / 2, 0, Height, new Vector2(.5f));
        var row = tray.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, 10, new Padding(18, 0, 18, 22));
        tray.Add<SizeFitter>().FitsWidth = true;

        var odd = GadgetButton.Build(tray, new DiceFacesLook(3), "dices_btn_odd", "table_tip_odd");
        var even = GadgetButton.Build(tray, new DiceFacesLook(4), "dices_btn_even", "table_tip_even");
        view._throw = MainButton(tray, "dices_btn_throw");
        Kit.Surface(view._throw.Face, new DiceLook(44)).At(.5f, 0, 0, -34, 196, 120).TakesHits = false;
        var twins = GadgetButton.Build(tray, new DiceFacesLook(5, 5), "dices_btn_double", "table_tip_double");
        var again = GadgetButton.Build(tray, new DiceFacesLook(6, 2), "dices_btn_throw_again", "dices_btn_throw_again", 168);
        view._accept = MainButton(tray, "dices_btn_accept", 220);
        Kit.Icon(view._accept.Face, Symbol.CheckBold, 56, Glaze.Sun.Text).At(.5f, 0, 0, 14);
        // Stays hidden until ShowOffer, as before a throw there is nothing to accept.
        view._accept.Object.Active = false;
        // Binding looks up all four ids, and fails on one that is missing.
        view.Gadgets = new Dictionary<GadgetID, GadgetButton>
        {
            [GadgetID.Odd] = odd,
            [GadgetID.Even] = even,
            [GadgetID.Double] = twins,
            [GadgetID.ThrowAgain] = again,
        };
        view.Widgets = GadgetCounters.Build(tray);
    }

    static TileButton MainButton(SceneObject tray, LocaleKey name, float width = 176)
    {
        var button = Kit.Tile(tray, Glaze.Sun).Sized(width, 132);
        (button.Skin.Radius, button.Skin.Edge) = (Radius.Panel, Edge.Large);
        var caption = Kit.Text(button.Face, TextStyle.Title, name).Aligned(Alignment.Center);
        caption.On(Glaze.Sun).At(.5f, 1, 0, -4, width - 24, 52);
        return button;
    }
}
