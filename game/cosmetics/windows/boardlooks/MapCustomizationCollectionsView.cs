/*
 * Holds the three tabs of the board window and keeps one of them open at a time. Build creates
 * them and hands them out as properties; the controller fills them and calls SetSelectedTab.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A tab for each thing that a board wears. They stand below the board and show what is chosen.</summary>
public sealed class MapCustomizationCollectionsView : UIAnimatedWindowView
{
    public BoardLooksTab Backgrounds { get; private set; } = null!;

    public BoardLooksTab Buildings { get; private set; } = null!;

    public BoardLooksTab Money { get; private set; } = null!;

    public void SetSelectedTab(BoardLooksTab chosen)
    {
        // Closes the others in the same pass, so callers needn't know which was open.
        foreach (var tab in (BoardLooksTab[])[Backgrounds, Buildings, Money])
            tab.IsOpen = tab == chosen;
    }

    [Template(WindowNames.UIMapCustomizationCollectionView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<MapCustomizationCollectionsView>().Center();
        root.Add<Entrance>();
        // Tabs are 324 wide and start at 892, 1230 and 1568, which leaves gaps of 14 and ends the
        // row at 1892.
        BoardLooksTab Add(int place, Phrase name) => BoardLooksTab.Add(root, name).Place(892 + place * 338, 746);
        view.Backgrounds = Add(0, Locales.GameSkins.BackgroundTxtHeaderAll);
        view.Buildings = Add(1, new LocaleKey("build_txt_header_all"));
        view.Money = Add(2, new LocaleKey("money_txt_header_all"));
        root.Add(new NavigationMap { First = view.Money.Button });
    }
}
