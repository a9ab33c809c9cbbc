/*
 * Sets up boards, pawns, buildings, collectables and dice effects in chosen states, so that
 * pictures of them can be checked. The board pages build a BoardStage, whose constructor puts a
 * whole board into the world of the root, and then call the cell views directly instead of playing
 * a match. The other pages register the pictures they need and place sprites or images on a grid
 * themselves. Where a showcase has times in At, the tweens are timed around them, so a changed
 * delay can move an event past the picture meant to catch it.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

static class BoardShows
{
    /// <summary>
    /// Creating the stage is the whole work: its constructor adds the board to the world of the
    /// root, so the object itself need not be kept.
    /// </summary>
    [Showcase("board-classic-empty")]
    static void ClassicEmpty(SceneObject root) => new BoardStage(root, CellSkin.Classic);

    [Showcase("board-fantasy-empty")]
    static void FantasyEmpty(SceneObject root) => new BoardStage(root, CellSkin.Fantasy);

    [Showcase("board-wonderland-empty")]
    static void WonderlandEmpty(SceneObject root) => new BoardStage(root, CellSkin.Wonderland);

    [Showcase("board-classic", At = [1.5])]
    static void Classic(SceneObject root) => BoardStage.Middle(root, CellSkin.Classic);

    [Showcase("board-fantasy", At = [1.5])]
    static void Fantasy(SceneObject root) => BoardStage.Middle(root, CellSkin.Fantasy);

    [Showcase("board-wonderland", At = [1.5])]
    static void Wonderland(SceneObject root) => BoardStage.Middle(root, CellSkin.Wonderland);

    [Showcase("board-classic-end", At = [2])]
    static void ClassicEnd(SceneObject root) => BoardStage.End(root, CellSkin.Classic);

    [Showcase("board-fantasy-end", At = [2])]
    static void FantasyEnd(SceneObject root) => BoardStage.End(root, CellSkin.Fantasy);

    [Showcase("board-wonderland-end", At = [2])]
    static void WonderlandEnd(SceneObject root) => BoardStage.End(root, CellSkin.Wonderland);

    /// <summary>Hotels everywhere, and every rent multiplied: the names must still be found, and what is pointed out be seen.</summary>
    [Showcase("board-full", At = [1.5, 2])]
    static void Full(SceneObject root)
    {
        var board = new BoardStage(root, CellSkin.Classic);
        // Colours go round by cell number: cell 9 gets 9 % 6 = 3, cell 12 gets 0.
        foreach (var cell in board.Map.GetAllCells().Where(cell => cell.IsBuilding()))
        {
            board.Own(cell.Id, (PlayerColor)(cell.Id % 6), 4, 1_200_000);
            board[cell.Id].HandleMonopolyChanged(true);
            // Own is given a rent too, so the doubled one has to be reported after it to be the
            // one that stays.
            board[cell.Id].HandleCurrentRentChanged(Formatter.MoneyToShortString(2_400_000), 2);
        }
        // The highlight comes at 1.6, between the two pictures: the one at 1.5 shows the full
        // board without it, the one at 2 with it.
        root.World.Tweens.Sequence(board.Location)
            .Rest(1.6f)
            .Call(() =>
            {
                foreach (int cell in (int[])[9, 20, 23])
                    board[cell].SetHighlighted(true);
            });
    }

    /// <summary>All that can lie on a cell and float over it.</summary>
    [Showcase("board-marks", At = [2.1])]
    static void Marks(SceneObject root)
    {
        var board = BoardStage.Middle(root, CellSkin.Classic);
        // The cell number doubles as the dice number, so cell 5 shows 5, and three neighbours show
        // whether their marks get in each other's way.
        foreach (int cell in (int[])[5, 6, 7])
        {
            board[cell].SetHighlighted(true);
            board[cell].ShowDiceNumber(cell);
        }
        // Two adjoining cells with a monopoly and a doubled rent each, one amount longer than the
        // other.
        board[1].HandleMonopolyChanged(true);
        board[2].HandleMonopolyChanged(true);
        board[1].HandleCurrentRentChanged(Formatter.MoneyToShortString(192_000), 2);
        board[2].HandleCurrentRentChanged(Formatter.MoneyToShortString(48_000), 2);
        // Cell 9 has the festival alone; cell 10 beside it carries festival, tournament and a
        // tripled rent together.
        board[9].HandleFestivalChanged(true);
        board[10].HandleTournamentChanged(true);
        board[10].HandleFestivalChanged(true);
        board[10].HandleCurrentRentChanged(Formatter.MoneyToShortString(420_000), 3);
        // The grey look and the blackout counter are separate calls, and this cell gets both.
        board[15].SetBlackAndWhite(true);
        board[15].HandleBlackoutDurationChanged(3);
        board[17].SetTrapVisible(true);
        // Passes immediately, so that the highlight does not depend on how far an animation has
        // come at the time of the picture.
        board[22].SetGamepadHighlighted(true, CellInpuHintsGroupType.SelectCellWindow, immediately: true);
        board[24].SetHighlighted(true);
        board[25].HandleFestivalChanged(true);
        // A sign over a plot beside the name that stands over a low roof.
        board[25].BuildingView!.SetLevel(3);
        // Signs over two roofs of one height.
        foreach (int cell in (int[])[13, 14])
        {
            // Cell 13 gets level 4, a tournament and a factor of 6; cell 14 gets level 1, no
            // tournament and a factor of 4.
            board.Own(cell, PlayerColor.Green, cell == 13 ? 4 : 1, 420_000);
            board[cell].HandleMonopolyChanged(true);
            board[cell].HandleFestivalChanged(true);
            board[cell].HandleTournamentChanged(cell == 13);
            board[cell].HandleCurrentRentChanged(Formatter.MoneyToShortString(420_000), cell == 13 ? 6 : 4);
        }
        board[22].HandleFestivalChanged(true);
        board[22].HandleCurrentRentChanged("", 2);
        // Monopoly, festival, tournament and a multiplied rent on one cell, the most crowded case
        // for its signs.
        board[26].HandleMonopolyChanged(true);
        board[26].HandleFestivalChanged(true);
        board[26].HandleTournamentChanged(true);
        board[26].HandleCurrentRentChanged(Formatter.MoneyToShortString(2_400_000), 4);
        board[0].ShowPassEffect("+ " + Formatter.MoneyToShortString(300_000));
        board[28].SetHighlighted(true);
        // The arrow is a child of the pawn's root, so its position is relative to the pawn: 1.1
        // units above, and it follows when the pawn moves. There must be a pawn on the board, or
        // Pawns[0] throws.
        var arrow = board.Pawns[0].GetRoot().Transform.Object.AddChild("Arrow").Add<SpriteRenderer>();
        (arrow.Sprite, arrow.Layer) = (root.World.Assets.Load<Sprite>("board/marks/Arrow_Color0"), DrawingLayers.Signs);
        arrow.Transform.LocalPosition = new Vector3(0, 1.1f, 0);
    }

    /// <summary>What happens on cells, from its first moment to its last.</summary>
    [Showcase("board-effects", At = [.15, .35, .7, 1.2, 1.8, 2.6])]
    static void Effects(SceneObject root)
    {
        var board = BoardStage.Middle(root, CellSkin.Classic);
        // Builds just enough card data for a cell to create its effect: the effect's template, its
        // icon and the flag to show it on the cell. The effect must not come back null, since it
        // is coloured at once in the light tone of the given player.
        void Play(int cell, string effect, string icon, CardType type, PlayerColor color) =>
            board[cell]
                .CreateCardEffect(
                    new CardData(
                        type,
                        1,
                        new()
                        {
                            CardEffectPrefabName = effect,
                            ShowCardEffectOnCell = true,
                            CardIcon = "pictures/fluent-emoji/" + icon,
                        },
                        default
                    )
                )!
                .SetColor(color.Glaze().Light);
        Play(4, "CardEffect", "wrapped-gift", CardType.RoyalGift, PlayerColor.Blue);
        Play(12, "CardEffect", "ticket", CardType.DiscountCoupon, PlayerColor.Green);
        Play(1, "ShieldEffect", "shield", CardType.Shield, PlayerColor.Blue);
        Play(10, "ShieldEffect", "shield", CardType.Shield, PlayerColor.Green);
        Play(26, "BlackoutEffect", "light-bulb", CardType.ElectricityOutage, PlayerColor.Red);
        // Cell 26 stays grey with two turns of blackout left, while cell 18 below gets the same
        // effect and then a duration of 0, to show the end of one.
        board[26].SetBlackAndWhite(true);
        board[26].HandleBlackoutDurationChanged(2);
        Play(18, "BlackoutEffect", "light-bulb", CardType.ElectricityOutage, PlayerColor.Red);
        board[18].HandleBlackoutDurationChanged(0);
        board[0].ShowPassEffect("+ " + Formatter.MoneyToShortString(300_000));
        // Reaches the trap through the children of the cell, so cell 21 must have a TrapView among
        // them.
        board[21].Object.GetInChildren<TrapView>()!.PlayOnStepEffect(true);
        board[9].HandleFestivalChanged(true);
        board[29].BuildingView!.SetLevel(4);
        board[23].BuildingView!.SetLevel(-1);
        // Ends the shield on cell 10 at 1.9, after the picture at 1.8 and before the one at 2.6.
        // The shield on cell 1 gets no such trigger and serves for comparison. The lookup by card
        // type relies on the shield played on cell 10 above.
        board
            .World.Tweens.Sequence(board.Location)
            .Rest(1.9f)
            .Call(() => board[10].CardEffects[CardType.Shield].SetTrigger(AnimatorCardEffect.TriggerType.Exit));
    }

    [Showcase("pawns", At = [.05, .3, .6, .9, 1.3, 1.6])]
    static void Pawns(SceneObject root)
    {
        var board = new BoardStage(root, CellSkin.Classic);
        string[] figures = ["panda", "penguin", "frog", "bear", "tiger-face", "unicorn", "rabbit-face"];
        // Four rows of seven figures. The colour moves on by one in each row, so the panda has
        // colours 0, 1, 2 and 3 from top to bottom.
        for (int row = 0; row < 4; row++)
        for (int i = 0; i < figures.Length; i++)
        {
            var pawn = board.AddPawn(figures[i], (PlayerColor)((i + row) % 6));
            // Columns run from -3.3 to 3.3 and rows from 1.8 down to -1.65, which centres the
            // group sideways.
            pawn.Move(new Vector3(-3.3f + i * 1.1f, 1.8f - row * 1.15f, 0), 0);
            pawn.LookDirection(new Vector3(row % 2 == 0 ? 1 : -1, 1, 1));
            // Row 2 loops the victory animation; rows 0, 1 and 3 play the CharacterAnimation of
            // the same number.
            if (row == 2)
                pawn.LoopVictoryAnimation();
            else
                pawn.PlayAnimation((CharacterAnimation)row);
        }
    }

    /// <summary>Buildings of all styles, levels, owners and quarters, and money in all looks and heights.</summary>
    [Showcase("board-pieces")]
    static void Pieces(SceneObject root)
    {
        BoardPictures.AddTo(root.World);
        root.World.Drawing.Background = SKColor.Parse("#FFF6E4");
        // Takes positions in pixels from the upper left corner and turns them into world positions
        // from the centre, with y upwards: 960, 540 becomes 0, 0, and 110, 170 becomes -850, 370.
        void Put(string picture, float x, float y)
        {
            var sprite = root.AddChild(picture).Add<SpriteRenderer>();
            sprite.Transform.LocalScale = new Vector3(100, 100, 1);
            sprite.Transform.LocalPosition = new Vector3(x - 960, 540 - y, 0);
            sprite.Sprite = root.World.Assets.Load<Sprite>(picture);
        }
        foreach (var (row, style) in Enum.GetValues<BoardDecorationBuilding>().Index())
        {
            // Levels of the first quarter stand at x = 110 to 710. Each style starts two colours
            // further on: row 0 has colours 1 to 5, row 1 has 3, 4, 5, 0, 1.
            for (int level = 1; level <= 5; level++)
                Put($"board/{style}/Quarter1_{level}_Color{(level + row * 2) % 6}", level * 150 - 40, 170 + row * 190);
            // The other quarters are shown at level 5, from x = 980 to 1820, to the right of the
            // levels.
            for (int quarter = 2; quarter <= 8; quarter++)
                Put($"board/{style}/Quarter{quarter}_5_Color{(quarter + row) % 6}", 700 + quarter * 140, 170 + row * 190);
        }
        // Two looks share a row, the second 960 further right: look 3 at height 6 stands at x =
        // 1830, y = 950.
        foreach (var (row, look) in Enum.GetValues<BoardDecorationMoney>().Index())
            for (int height = 0; height < 7; height++)
            {
                float x = 90 + row % 2 * 960 + height * 130,
                    y = 780 + row / 2 * 170;
                // The pier goes in before the money at the same point. There are six colours for
                // seven heights, so height 6 takes colour 0 again.
                Put($"board/money/Pier_Color{height % 6}", x, y);
                Put($"board/money/{look}{height}", x, y);
            }
    }

    [Showcase("collectables")]
    static void Collectables(SceneObject root)
    {
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        root.World.Drawing.Background = SKColor.Parse("#3CC3CC");
        var assets = root.World.Assets;
        // The cast to the base class lets definitions of different kinds share one list. Of the
        // dice each sixth is taken and of the characters each fifth; 112 is what a grid of 16
        // columns and 7 rows holds.
        var items = assets
            .Load<BuildingsSkinsSet>("BuildingsSkinsSet")!
            .Definitions.Cast<SkinItemDefinitionBase>()
            .Concat(assets.Load<MoneySkinsSet>("MoneySkinsSet")!.Definitions)
            .Concat(assets.Load<DiceSet>("DiceSet")!.Definitions.Where((_, i) => i % 6 == 0))
            .Concat(assets.Load<CharacterSet>("CharacterSet")!.Definitions.Where((_, i) => i % 5 == 0))
            .Take(112)
            .ToArray();
        // Item 111, the last possible, stands at 1799, 836 and ends at y = 964, above the row of
        // dice at 990. Glaze and rarity number go round together, 0 with 1 up to 4 with 5.
        for (int i = 0; i < items.Length; i++)
            Kit.Item(root, RarityLook.Glazes[i % 5], assets.Load<Sprite>(items[i].PreviewPath), i % 5 + 1)
                .Place(14 + i % 16 * 119, 20 + i / 16 * 136, 108, 128);
        var small = new[] { "SteamItems/BuildingsSkin/Skin01/BuildingsSkin02/Buildings", "SteamItems/MoneySkin/Skin01/MoneySkin01/Money" };
        // Three layers in the same rectangle; the background is prepended so that it is added
        // before the buildings and the money.
        foreach (string layer in small.Prepend("SteamItems/Background/Skin01/Background01/Background"))
        {
            var picture = root.AddRect("board").Add<Image>();
            picture.Rect.Place(1430, 800, 480, 270);
            picture.Sprite = assets.Load<Sprite>(layer);
        }
        // Frames of the throw come first and the values after them, in one row. Steps of 76 with
        // pictures 90 wide make neighbours overlap by 14.
        foreach (
            var (i, frame) in assets
                .Load<Atlas>("SteamItems/Dice/Skin01/Dice01/AnimationSpritesheet")!
                .Sprites.Concat(assets.Load<Atlas>("SteamItems/Dice/Skin01/Dice01/Values")!.Sprites)
                .Index()
        )
        {
            var picture = root.AddRect("die").Add<Image>();
            picture.Rect.Place(10 + i * 76, 990, 90, 90);
            picture.Sprite = frame;
        }
    }

    /// <summary>Dice in flight with what they leave behind, and what happens where they land.</summary>
    [Showcase("dice-effects", At = [.5, 1])]
    static void DiceEffects(SceneObject root)
    {
        var world = root.World;
        world.Drawing.SetLayers(DrawingLayers.All);
        BoardPictures.AddTo(world);
        ItemPictures.AddTo(world);
        world.Drawing.Background = SKColor.Parse("#3CC3CC");
        var dice = world.Assets.Load<DiceSet>("DiceSet")!.Definitions.Cast<DiceDefinition>().ToArray();
        // Puts a die on a grid of four columns, 480 apart, with rows 155 apart going down; x
        // shifts it within its place. For i = 5 and x = 0 it stands at -440, 315 and shows sprite
        // 5 of its values.
        SpriteRenderer Put(DiceDefinition die, int i, float x)
        {
            var picture = root.AddChild("die").Add<SpriteRenderer>();
            (picture.Sprite, picture.Order) = (world.Assets.Load<Atlas>(die.DiceValuesPath)!.Sprites[i % 6], 10);
            picture.Transform.LocalScale = new Vector3(100, 100, 1);
            picture.Transform.LocalPosition = new Vector3(i % 4 * 480 - 920 + x, 470 - i / 4 * 155, 0);
            return picture;
        }
        // One die for each different tail. The filter drops the null or empty name, and Index
        // comes last, so the grid has no gaps.
        foreach (var (i, die) in dice.DistinctBy(die => die.TailEffect).Where(die => die.TailEffect?.Length > 0).Index())
        {
            var picture = Put(die, i, 0);
            // The tail hangs on the die itself and so travels with it: 230 to the right in one
            // second, half over at the first picture and finished at the second.
            world.Assets.Load<Template>(die.TailEffect!)!.Instantiate(picture.Object);
            picture.Transform.MoveLocalTo(picture.Transform.LocalPosition + new Vector3(230, 0, 0), 1);
        }
        // Uses the same grid shifted by 350, which leaves these dice beyond the 230 that the
        // flying ones cover.
        foreach (var (i, die) in dice.DistinctBy(die => die.EndEffect).Where(die => die.EndEffect?.Length > 0).Index())
        {
            var picture = Put(die, i, 350);
            // The effect starts at .2, so the pictures at .5 and 1 show it .3 and .8 seconds old.
            world.Tweens.Sequence(picture).Rest(.2f).Call(() => world.Assets.Load<Template>(die.EndEffect!)!.Instantiate(picture.Object));
        }
    }

    /// <summary>Every background that can be collected.</summary>
    [Showcase("board-fields")]
    static void Fields(SceneObject root)
    {
        BoardPictures.AddTo(root.World);
        string[] fields = [.. root.World.Templates.Names.Where(name => name.EndsWith("/Field"))];
        for (int i = 0; i < fields.Length; i++)
        {
            var picture = root.AddRect("field").Add<Image>();
            // Five columns of 384 fill the width of 1920, and five rows of 216 the height of 1080,
            // so 25 fields fit.
            picture.Rect.Place(i % 5 * 384, i / 5 * 216, 384, 216);
            // The preview's name is the template's with a suffix: a name ending in /Field leads to
            // /FieldPreview.
            picture.Sprite = root.World.Assets.Load<Sprite>(fields[i] + "Preview");
        }
    }
}
