/*
 * Builds the hall's window: the panel with the shelf on one side, the pier with the large trophy,
 * its card and the button on the other. Build and AddPier fill the fields that the rest of the
 * class uses without a null check, so a part removed here breaks Chosen or ShowAll there.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIHallOfFame
{
    /// <summary>
    /// Middle is the centre of the right column: the card starts at 1232 and is 660 wide, so 1232 +
    /// 330 = 1562.
    /// </summary>
    const float Middle = 1562,
        PierWidth = 540,
        PierTop = 416;

    [Template(WindowNames.UIHallOfFame)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIHallOfFame>().Center();
        root.Add<Entrance>();
        view.AddPier(root);
        var panel = Kit.Panel(root).Place(Space.Screen, 136, 1180, 916).Object;
        Kit.Heading(panel, new LocaleKey("achievements_txt_hall")).Place(32, 24, 560, 48);
        view._all = Kit.Progress(panel, Glaze.Leaf).At(1, 0, -28, 28, 420, 42);
        // The margins leave room for the heading, which ends at 72, and for the line at the
        // bottom, which takes 36 + 16 = 52.
        view._shelf = TrophyShelf.Add(Kit.Hollow(panel, Radius.Button).Fill(24, 92, 24, 68).Object);
        Kit.Text(panel, TextStyle.Small, new LocaleKey("achievements_txt_hall_line"))
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -16, 1120, 36);

        var card = Kit.Panel(root).Place(1232, 704, 660, 190).Object;
        view._name = Kit.Title(card).Aligned(Alignment.Center).Place(20, 18, 620, 54);
        view._description = Kit.Body(card).Aligned(Alignment.Center).Place(20, 72, 620, 40);
        view._progress = Kit.Progress(card, Glaze.Leaf).At(.5f, 0, 0, 124, 420, 36);
        view.ShowButton = Kit.Button(root, Glaze.Sun, default, Symbol.EyeFill).Place(1232, 944, 660, 108);
    }

    void AddPier(SceneObject root)
    {
        // The glow reaches down to 810, past the top of the card at 704, and must not catch
        // presses.
        Kit.Surface(root, new GlowLook(Glaze.Sun.Light.Faint(.85f))).Place(Middle - 360, 90, 720, 720).TakesHits = false;
        Kit.Surface(root, new PierLook()).Place(Middle - PierWidth / 2, PierTop, PierWidth, PierWidth / 2);
        // One parent for all sparkles, so that Chosen can switch them together.
        _sparkles = root.AddRect("Sparkles");
        _sparkles.Rect.Fill();
        foreach (var (x, y, size) in new[] { (1290, 180, 92f), (1716, 150, 120f), (1762, 380, 66f) })
            Kit.Art(_sparkles, Emoji.Sparkles, size).Place(x, y);
        // Preview and outline cover the same square, from 1362 to 1762 across, so a trophy keeps
        // its place whether won or not; Chosen shows one of the two.
        _preview = Kit.Art(root, default, 400).Place(Middle - 200, 160);
        _outline = Kit.Surface(root, null!).Place(Middle - 200, 160, 400, 400);
    }
}
