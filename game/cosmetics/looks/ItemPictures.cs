using Mercavia.Engine;
using Newtonsoft.Json;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Gives every collectable its pictures, pawns and dice, under the names that its definition tells. What each looks like stands in
/// texts/looks.json: the name of a picture, the colours of a die and its pips, or a chest's colour and what stands before it.
/// </summary>
public static class ItemPictures
{
    /// <summary>Paths of the coins, for whatever asks for its picture by a path.</summary>
    public const string Chip = "coins/Chip",
        Gold = "coins/Gold";

    /// <summary>Pictures of a tumbling die.</summary>
    const int Frames = 12;

    /// <summary>Length of an edge of a die on the board.</summary>
    const float OnBoard = 26;

    /// <summary>The same in units of the world, for a die of its own size.</summary>
    public const float DieEdge = OnBoard * CellShape.Unit;

    public static void AddTo(World world)
    {
        var looks = JsonConvert.DeserializeObject<Dictionary<string, string>>(world.Assets.Load<string>("texts/looks")!)!;
        foreach (var (folder, look) in looks)
        {
            string kind = folder.Split('/')[1],
                number = folder[^2..];
            if (kind == "Dice")
            {
                AddDice(world, folder, look);
                continue;
            }
            if (kind == "Lootboxes")
            {
                Sprite Emblem() => Emoji(look[8..]);
                var wood = SKColor.Parse(look[..7]);
                world.Assets.Add(folder + "/Preview", () => Chests.Of(wood, Emblem()));
                world.Assets.Add(folder + "/Opening", () => new Atlas(Chests.Opening(wood, Emblem())));
                // The first chest of a set wears the sign by which collections are filtered, and which its tournament hangs out.
                if (number == "01")
                {
                    string set = folder.Split('/')[2];
                    foreach (string state in (string[])["01", "02"])
                        world.Assets.Add($"{set}_{state}", Emblem);
                    world.Assets.Add("Tournaments/" + set, () => Banners.Of(wood, Emblem()));
                }
                continue;
            }
            Sprite Emoji(string name) => world.Assets.Load<Sprite>("pictures/fluent-emoji/" + name)!;
            Sprite Picture() => Emoji(look);
            world.Assets.Add(folder + "/Preview", Picture);
            if (kind == "Emojis")
                EmojiTemplates.Add(world, folder, look);
            if (kind != "Characters")
                continue;
            Pawns.Add(world, $"{folder}/Character{number}", look);
            foreach (var color in PlayerColorExtensions.All.Prepend(PlayerColor.Undefined))
                world.Assets.Add($"{folder}/Avatars/Avatar{number}Color{(int)color}", Picture);
        }
        world.Assets.Add(Chip, static () => Coins.Chip);
        world.Assets.Add(Gold, static () => Coins.Gold);
        AddBoardStyles(world);
        AddBoards(world);
        DiceEffectTemplates.AddTo(world);
    }

    /// <summary>Every board in its own water, with its own buildings.</summary>
    static void AddBoards(World world)
    {
        foreach (var theme in Enum.GetValues<CellSkin>())
        foreach (string kind in (string[])["Map", "MapPreset"])
        {
            string folder = $"SteamItems/{kind}/Skin01/{kind}0{(int)theme + 1}/";
            Sprite Cells() => Miniature.Cells(world, theme);
            world.Assets.Add(folder + "Map", Cells);
            foreach (string picture in (string[])["Preview", "Screenshot"])
                world.Assets.Add(folder + picture, () => Miniature.Board(Field.Of(theme), Cells()));
        }
    }

    static void AddBoardStyles(World world)
    {
        foreach (var style in Enum.GetValues<BoardDecorationBuilding>())
        {
            string folder = $"SteamItems/BuildingsSkin/Skin01/BuildingsSkin0{(int)style + 1}/";
            world.Assets.Add(folder + "Buildings", () => Miniature.Cells(world, CellSkin.Classic, style));
            world.Assets.Add(folder + "Preview", () => House(style, Architecture.Levels - 1));
        }
        foreach (var look in Enum.GetValues<BoardDecorationMoney>())
        {
            string item = look == BoardDecorationMoney.AncientTales ? "Skin48/MoneySkin01" : $"Skin01/MoneySkin0{(int)look + 1}",
                folder = $"SteamItems/MoneySkin/{item}/";
            world.Assets.Add(folder + "Money", () => Miniature.Money(look));
            world.Assets.Add(folder + "Preview", () => Pile(look, Treasure.Heights - 1));
        }
    }

    /// <summary>A house as it stands on the board, built so far.</summary>
    public static Sprite House(BoardDecorationBuilding style, int level) =>
        Sprite.Drawn(
            $"{style} {level}",
            290,
            250,
            canvas =>
            {
                canvas.Translate(126, 190);
                canvas.Scale(1.35f);
                new Architecture(canvas, new Iso(), style, PlayerColor.Blue.Glaze()).Draw(level, 1);
            },
            fine: true
        );

    /// <summary>A player's money as it lies beside the board, so high.</summary>
    public static Sprite Pile(BoardDecorationMoney look, int height) =>
        Sprite.Drawn(
            $"{look} {height}",
            240,
            200,
            canvas =>
            {
                canvas.Translate(116, 128);
                canvas.Scale(1.35f);
                new Treasure(canvas).Pier(PlayerColor.Blue.Glaze());
                new Treasure(canvas).Pile(look, height);
            },
            fine: true
        );

    /// <param name="look">Colours of body and pips.</param>
    static void AddDice(World world, string folder, string look)
    {
        string[] colors = look.Split(' ');
        SKColor body = SKColor.Parse(colors[0]),
            pips = SKColor.Parse(colors[1]);
        // White dice have a red ace, as everywhere.
        var dice = new Dice(body, pips, body.Red > 240 && body.Green > 240 ? Glaze.Coral.Base : pips);
        Sprite Draw(string name, float edge, int top, bool flying, float angle = 0)
        {
            // The middle of the die at the middle of the picture.
            float size = edge * (flying ? 3.4f : 3);
            return Sprite.Drawn(
                name,
                size,
                size,
                canvas =>
                {
                    canvas.Translate(size / 2, size / 2);
                    canvas.RotateDegrees(angle);
                    canvas.Translate(0, edge * 1.06f);
                    dice.Draw(canvas, edge, top, Beside(top, 0), Beside(top, 1), shadow: !flying);
                },
                fine: true
            );
        }
        world.Assets.Add(folder + "/Preview", () => Draw("Preview", 62, 5, flying: false));
        world.Assets.Add(folder + "/Values", () =>
            new Atlas([
                .. Enumerable
                    .Range(1, 6)
                    .Reverse()
                    .Select(value => Draw($"{value}", OnBoard, value, flying: false).Sized(OnBoard * 3 * CellShape.Unit)),
            ])
        );
        world.Assets.Add(folder + "/AnimationSpritesheet", () =>
            new Atlas([
                .. Enumerable
                    .Range(0, Frames)
                    .Select(frame =>
                        Draw($"{frame}", OnBoard, frame * 5 % 6 + 1, flying: true, frame * 360f / Frames)
                            .Sized(OnBoard * 3.4f * CellShape.Unit)
                    ),
            ])
        );
    }

    /// <summary>A face next to another; opposite faces make seven.</summary>
    static int Beside(int top, int which) =>
        Enumerable.Range(1, 6).Where(face => face != top && face != 7 - top).ElementAt(which * 2 + which % 2 * (top % 2));
}
