/*
 * Lays out the window for choosing a board: the places for own boards on top, the last played
 * board and the presets below, and the chosen board on the right. Build sets the fields that the
 * rest of the class works with. The three groups start empty and get their tiles later, so their
 * sizes must fit the steps by which Add and FillUp place them.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIMapEditorLoadMapView
{
    [Template(WindowNames.UIMapEditorLoadMapView)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        Kit.Sea(root);
        var view = root.Add<UIMapEditorLoadMapView>();
        root.Add<Entrance>();
        var middle = root.AddRect("Middle");
        middle.Rect.At(.5f, .5f, 0, 0, Canvas.ReferenceWidth, Canvas.ReferenceHeight);

        var shelf = Kit.Panel(middle).Place(28, 136, 1312, 540).Object;
        Kit.Heading(shelf, Locales.GameUI.EditorLoadHeaderPlayfabMaps).Beside().Place(30, 16, 600, 48);
        view._count = Kit.Text(shelf, TextStyle.Strong).Toned(Ink.Soft).Aligned(Alignment.Right).At(1, 0, -30, 18, 300, 44);
        // Wide enough for five tiles in steps of 255, each 244 wide: 4 * 255 + 244 = 1264. Two
        // rows in steps of 224 end at 224 + 210 = 434 of 448.
        view._places = AddGroup(shelf, 24, 74, 1264, 448);

        var more = Kit.Panel(middle).Place(28, 700, 1312, 352).Object;
        Kit.Text(more, TextStyle.Name, Locales.GameUI.EditorLoadMapLastPlayedMapHeader).Beside().Place(30, 18, 300, 44);
        Kit.Text(more, TextStyle.Name, (LocaleKey)"editor_load_header_presets").Beside().Place(372, 18, 600, 44);
        view._lastPlayed = AddGroup(more, 24, 74, 306, 248);
        // A line in the gap between the two groups: the left one ends at 24 + 306 = 330, the right
        // one begins at 366.
        Kit.Surface(more, new PlateLook(Paper.Line, 2)).Place(347, 26, 3, 294);
        // Presets are placed in steps of 313, at 0, 313 and 626. A fourth would begin at 939,
        // outside the width of 926.
        view._presets = AddGroup(more, 366, 74, 926, 248);
        view.AddChosen(Kit.Panel(middle).Place(1364, 136, 528, 916).Object);
    }

    static SceneObject AddGroup(SceneObject parent, float x, float y, float width, float height)
    {
        var group = parent.AddRect("Boards");
        group.Rect.Place(x, y, width, height);
        return group;
    }

    void AddChosen(SceneObject panel)
    {
        _picture = Kit.Surface(panel, null!).Place(24, 34, 480, 282);
        _name = Kit.Title(panel).Aligned(Alignment.Center).Place(20, 328, 488, 56);
        _story = Kit.Text(panel, TextStyle.Small).Aligned(Alignment.Center).Place(24, 384, 480, 32);
        (Picture Sign, Phrase Name)[] facts =
        [
            (Symbol.HouseFill, (LocaleKey)"editor_load_cities"),
            (Symbol.CoinsFill, Locales.GameUI.EditorSettingsTxtButtonStartStartMoney),
            (Symbol.HourglassMediumFill, Locales.GameUI.EditorSettingsTxtTime),
        ];
        var list = Kit.Hollow(panel, Radius.Button).Place(24, 424, 480, 232).Object;
        // ShowChosen pairs its values with these texts by position, so both must keep the same
        // order: cities, starting money, time.
        _facts = new Text[facts.Length];
        foreach (var (i, (sign, name)) in facts.Index())
        {
            // Rows begin at 10, 82 and 154, and the last ends at 220 of 232. A fourth row needs a
            // taller list, and the buttons below would have to move.
            var row = Kit.Surface(list, new PlateLook(SKColors.White)).Place(10, 10 + i * 72, 460, 66).Object;
            Kit.Icon(row, sign, 34, Glaze.Sea.Base).Place(18, 16);
            Kit.Text(row, TextStyle.Strong, name).Toned(Ink.Soft).Beside().Place(68, 0, 240, 66);
            _facts[i] = Kit.Text(row, TextStyle.Name).Aligned(Alignment.Right).At(1, 0, -20, 0, 150, 66);
            _facts[i].KeepsSide = true;
        }
        // The label is only a first one: ShowChosen replaces it according to the type of the
        // board.
        _open = Kit.Button(panel, Glaze.Sun, Locales.GameUI.EditorLoadTxtLoad, Symbol.PencilSimpleFill).Place(24, 680, 480, 112);
        _delete = Kit.Button(panel, Glaze.Shell, Locales.GameUI.EditorLoadTxtDelete, Symbol.TrashFill).Place(24, 812, 480, 72);
    }
}
