/*
 * Builds the screen that UIVersus later fills: sea and rays behind, the map's name above, four
 * seats in a row, and the rules with the starting money below. Build makes every seat and every
 * rule plate whatever the match is like, and stores them in the view's fields. UpdateGameMode and
 * UpdateByPlayerIndexes then only switch off what doesn't apply, so a new rule needs its plate
 * here and its condition there.
 */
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
        // The match begins behind it.
        root.Add<Canvas>().Order = UIRoot.OrderOf(GUILayer.TopWindows) + 1;
        Kit.Sea(root);
        var rays = Kit.Surface(root, new ArtLook(root.World.Assets.Load<Sprite>("board/effects/Rays")!, null))
            .At(.5f, .5f, 0, 0, 2300, 2300);
        // Larger than the screen, and the players are what matters.
        (rays.Opacity, rays.CanWait) = (.22f, true);
        view._mapName = Kit.Text(root, TextStyle.Hero).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 44, 1200, 84);

        var row = root.AddRect("Seats");
        // Wide enough for four seats and the three gaps between them: 4 * 424 + 3 * 36 = 1804.
        row.Rect.At(.5f, 0, 0, 160, 4 * VersusSeat.Width + 3 * VersusSeat.Gap, VersusSeat.Height);
        var line = row.Add<RowLayout>();
        (line.Alignment, line.Spacing) = (Alignment.Center, VersusSeat.Gap);
        // The place in this array is the slot: ShowSeat looks a player's seat up by his SlotIndex.
        view._seats = [.. Enumerable.Range(0, 4).Select(_ => VersusSeat.Build(row))];
        // Each stands before its seat, so the first has none.
        view._versusImages = [.. view._seats.Skip(1).Select(seat => seat.Versus)];
        // The array above skips this mark, so entry 0 belongs to seat 1 and the mark before slot n
        // is entry n - 1. Nothing in the view switches this one on again.
        view._seats[0].Versus.Active = false;

        var rules = root.AddRect("Rules");
        rules.Rect.At(.5f, 1, 0, -66, 1400, 72);
        var chips = rules.Add<RowLayout>();
        (chips.Alignment, chips.Spacing) = (Alignment.Center, Space.Normal);
        view._teamMode = AddRule(rules, Symbol.UsersThreeFill, "createroom_txt_2x2");
        view._quickGame = AddRule(rules, Symbol.LightningFill, "createroom_txt_quick_game");
        // What it is about stands in the middle.
        view._betGroup = AddPlate(rules, .62f, new Padding(8, 6, 28, 6));
        Kit.Art(view._betGroup, Coins.Chip, 58);
        view._betValue = Kit.Text(view._betGroup, TextStyle.Title with { Color = SKColors.White });
        view._noBoosters = AddRule(rules, Symbol.DiceFiveFill, "createroom_txt_no_gadgets");
        view._startMoney = Kit.Text(root, TextStyle.Strong, Locales.GameUI.RulesTxtStartMoney)
            .OnWater()
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -20, 1400, 36);
        // All of it comes and goes as one.
        root.Add<Entrance>();
    }

    /// <summary>
    /// Returns the whole plate, so that icon and words come and go together when UpdateGameMode
    /// sets its Active.
    /// </summary>
    static SceneObject AddRule(SceneObject parent, Picture icon, LocaleKey name)
    {
        var plate = AddPlate(parent, .5f, new Padding(22, 12, 26, 12));
        Kit.Icon(plate, icon, 30, SKColors.White);
        Kit.Text(plate, TextStyle.Strong with { Color = SKColors.White }, name);
        return plate;
    }

    static SceneObject AddPlate(SceneObject parent, float opacity, Padding padding)
    {
        var plate = Kit.Plate(parent, opacity).Object;
        var row = plate.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, 10, padding);
        return plate;
    }
}
