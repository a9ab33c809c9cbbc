using Mercavia.Engine;

namespace Mercavia;

partial class UIBuyCityView
{
    const int Levels = 5;

    [Template(WindowNames.WindowBuyCity)]
    static void BuildCity(SceneObject root) => Build(root);

    [Template(WindowNames.WindowBuyAliceRoom)]
    static void BuildAliceRoom(SceneObject root) => Build(root);

    static void Build(SceneObject root)
    {
        var view = root.Add<UIBuyCityView>();
        view._window = view.Frame(default, 1240, 700, backdrop: Backdrop.BoardInUse);
        var body = view._window.Body;
        var levels = body.AddRect("Levels");
        levels.Rect.Place(0, 0, 1176, 400);
        var row = levels.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Normal);
        for (int level = 0; level < Levels; level++)
            view._levels.Add(UIBuyCityToggle.Build(levels));
        view._rent = Kit.Sum(body, Symbol.HandCoinsFill, Glaze.Sea.Base, "", "").Place(0, 432);
        view._rent.Label.Translate(TextOverrider.Of("city_txt_info_toll"));
        view._fee = Kit.Sum(body, Symbol.ArrowsLeftRightFill, Glaze.Coral.Base, "", "").Place(278, 432, 282, 84);
        view._fee.Label.Translate(Locales.GameCommon.CityTxtInfoFee);
        view._buy = Kit.Button(body, Glaze.Sun, "", Symbol.ShoppingCartSimpleFill).Place(586, 418, 590, 96);
        view._buy.IsFinal = true;
        // Clear of the ring that the button wears in the lesson and for gamepads.
        view._left = Kit.Label(body).Aligned(Alignment.Center).Place(586, 530, 590, 28);
        view._later = Kit.Label(body).Toned(Ink.Dark).Aligned(Alignment.Center).Place(0, 530, 560, 28);
    }
}
