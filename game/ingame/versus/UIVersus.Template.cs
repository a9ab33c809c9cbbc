using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIVersus
{
    [Template(WindowNames.UIVersus)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIVersus>();
        view.AnswersBack = true;
        Kit.Sea(root);
        view._mapName = Kit.Text(root, TextStyle.Hero).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 96, 1200, 80);

        var row = root.AddRect("Seats");
        row.Rect.At(.5f, .5f, 0, 24, 1840, VersusSeat.Height);
        var line = row.Add<RowLayout>();
        (line.Alignment, line.Spacing) = (Alignment.Center, 14);
        var seats = new List<VersusSeat>();
        var images = new List<SceneObject>();
        for (int slot = 0; slot < 4; slot++)
        {
            if (slot > 0)
                images.Add(AddVersus(row));
            seats.Add(VersusSeat.Build(row));
        }
        (view._seats, view._versusImages) = ([.. seats], [.. images]);

        var rules = root.AddRect("Rules");
        rules.Rect.At(.5f, 1, 0, -92, 1400, 60);
        var chips = rules.Add<RowLayout>();
        (chips.Alignment, chips.Spacing) = (Alignment.Center, Space.Normal);
        view._teamMode = AddRule(rules, Symbol.UsersThreeFill, "createroom_txt_2x2");
        view._quickGame = AddRule(rules, Symbol.LightningFill, "createroom_txt_quick_game");
        view._noBoosters = AddRule(rules, Symbol.DiceFiveFill, "createroom_txt_no_gadgets");
        var bet = Kit.Pill(rules, Coins.Chip, "");
        (view._betGroup, view._betValue) = (bet.Object, bet.Amount);
        // All of it comes and goes as one.
        root.Add<Entrance>();
    }

    static SceneObject AddVersus(SceneObject row)
    {
        var mark = Kit.Surface(row, new TileLook(Glaze.Sun, 40, Edge.Button)).Sized(78, 82).Object;
        Kit.Text(mark, TextStyle.Heading, "VS").On(Glaze.Sun).Aligned(Alignment.Center).Fill(4, 0, 4, Edge.Button);
        return mark;
    }

    static SceneObject AddRule(SceneObject parent, Picture icon, LocaleKey name)
    {
        var plate = Kit.Plate(parent, .5f).Object;
        var row = plate.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, 10, new Padding(22, 12, 26, 12));
        Kit.Icon(plate, icon, 30, SkiaSharp.SKColors.White);
        Kit.Text(plate, TextStyle.Strong with { Color = SkiaSharp.SKColors.White }, name);
        return plate;
    }
}
