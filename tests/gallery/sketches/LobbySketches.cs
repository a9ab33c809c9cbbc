using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Where players meet before a match, as it is to look, for whoever builds it next.</summary>
static class LobbySketches
{
    /// <summary>Stake on the left, table in the middle, other tables on the right. Whoever comes hops onto his pier.</summary>
    [Showcase("bet-lobby", At = [1])]
    static void Bet(SceneObject root)
    {
        Sketch.Begin(root, "Solo game");
        AddStakes(Kit.Panel(root).Place(28, 136, 500, 916).Object, "The winner takes", "90 000");

        AddPier(root, 935, 348, 250, PlayerColor.Yellow, "tiger-face", "Sunniva");
        AddPier(root, 692, 470, 250, PlayerColor.Green, "frog", "Captain Kiko");
        AddPier(root, 1178, 470, 250, PlayerColor.Undefined, null, "Free seat");
        AddPier(root, 935, 762, 460, PlayerColor.Blue, "panda", "You");
        Kit.IconButton(root, Glaze.Shell, Symbol.CaretLeftBold, 84).Place(600, 690);
        Kit.IconButton(root, Glaze.Shell, Symbol.CaretRightBold, 84).Place(1186, 690);
        Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(625, 918, 620, 134);

        AddTables(Kit.Panel(root).Place(1342, 136, 550, 576).Object);
        var rules = Kit.Panel(root).Place(1342, 736, 550, 316).Object;
        Kit.Heading(rules, "Rules").Place(32, 18, 400, 48);
        AddRules(rules, 32, 66, 486);
    }

    static void AddStakes(SceneObject panel, string label, string value, string sign = "")
    {
        Kit.Heading(panel, "Your stake").Place(32, 20, 300, 48);
        (string Sum, int People)[] stakes =
        [
            ("500", 1),
            ("1K", 0),
            ("3K", 2),
            ("5K", 1),
            ("10K", 3),
            ("25K", 3),
            ("50K", 2),
            ("100K", 0),
            ("250K", 1),
            ("500K", 0),
            ("1M", 0),
            ("5M", 0),
        ];
        foreach (var (i, (sum, people)) in stakes.Index())
        {
            var tile = Kit.Tile(panel, Glaze.Shell).Place(26 + i % 2 * 232, 84 + i / 2 * 112, 216, 98);
            (tile.Chosen, tile.Interactable) = (i == 5, i < 8);
            var glaze =
                tile.Chosen ? Glaze.Sun
                : tile.Interactable ? Glaze.Shell
                : Glaze.Slate;
            var coin = Kit.Art(tile.Face, Coins.Chip, 52).Place(16, 19);
            (coin.Shadow, coin.Opacity) = (null, tile.Interactable ? 1 : .4f);
            var text = Kit.Heading(tile.Face, sum).Place(80, 8, 126, 46);
            if (glaze != Glaze.Shell)
                text.On(glaze);
            AddPeople(tile.Face, people, glaze == Glaze.Shell ? Glaze.Leaf.Base : glaze.Text).Rect.Place(78, 52, 96, 24);
        }
        var foot = Kit.Hollow(panel, Radius.Button).Place(26, 778, 448, 102).Object;
        Kit.Label(foot, label).Place(24, 14, 300, 30);
        if (sign.Length > 0)
            Kit.Icon(foot, Picture.Named(sign), 40, Glaze.Sea.Base).Place(22, 47);
        else
            Kit.Art(foot, Coins.Chip, 42).Place(20, 46).Shadow = null;
        Kit.Heading(foot, value).Place(72, 43, 300, 48);
    }

    /// <summary>How many of four seats are taken.</summary>
    static PeopleMarks AddPeople(SceneObject parent, int people, SKColor tone)
    {
        var marks = PeopleMarks.Add(parent, 4, tone);
        marks.Taken = people;
        return marks;
    }

    static void AddTables(SceneObject panel)
    {
        Kit.Heading(panel, "Open tables").Place(32, 20, 300, 48);
        var list = Kit.Hollow(panel, Radius.Button).Place(24, 80, 502, 392).Object;
        (string Stake, string Line, int People)[] tables =
        [
            ("100K", "Quick game", 3),
            ("50K", "Two against two", 2),
            ("25K", "No boosters", 1),
            ("10K", "Quick game", 3),
            ("5K", "Quick game", 1),
        ];
        foreach (var (i, (stake, line, people)) in tables.Index())
        {
            var row = Kit.Row(list, stake, line).Place(8, 8 + i * 76, 486, 72);
            Kit.Art(row.Before, Coins.Chip, 46).Shadow = null;
            row.Chosen = i == 1;
            AddPeople(row.After, people, row.Chosen ? SKColors.White : Glaze.Leaf.Base);
            if (row.Chosen)
                Kit.Button(row.After, Glaze.Shell, "Join").Sized(104, 52);
        }
        Kit.Button(panel, Glaze.Leaf, "New table", Symbol.PlusBold).Place(24, 486, 502, 66);
    }

    static void AddRules(SceneObject panel, float x, float y, float width)
    {
        (string Sign, string Name, string Line)[] rules =
        [
            ("lightning-fill", "Quick game", "About 15 minutes"),
            ("dice-five-fill", "Boosters", "3 for each player"),
            ("users-three-fill", "Teams", "Two against two"),
        ];
        foreach (var (i, (sign, name, line)) in rules.Index())
            Kit.Toggle(Kit.Setting(panel, name, line, Picture.Named(sign)).Place(x, y + i * 76, width, 74).Control, i < 2);
    }

    /// <summary>A player on his pier with his name below, or the place for one who is still to come.</summary>
    static void AddPier(SceneObject root, float x, float y, float width, PlayerColor color, string? figure, string name)
    {
        Kit.Surface(root, new PierLook(figure == null)).Place(x - width / 2, y - width / 2 * PierLook.Foot, width, width / 2);
        if (figure != null)
            Sketch.AddPawn(root, x, y, width / 108, figure, color);
        else
            Kit.Spinner(root, Emoji.GameDie, 80).Place(x - 40, y - 84);
        var plate = Kit.Plate(root, .78f).Place(x - 105, y + width * .17f, 210, 48).Object;
        Kit.Text(plate, TextStyle.Strong, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(18, 0, 18, 0);
    }

    /// <summary>Two friends on joined piers, and the piers of the pair that they look for. A die hops on those until it is found.</summary>
    [Showcase("team-lobby", At = [1.05])]
    static void Team(SceneObject root)
    {
        const float Middle = 935,
            Apart = 196;
        Sketch.Begin(root, "Team game");
        AddStakes(Kit.Panel(root).Place(28, 136, 500, 916).Object, "Waiting to play", "23", "users-three-fill");

        foreach (int side in (int[])[-1, 1])
        {
            Kit.Surface(root, new PierLook(Free: true)).Place(Middle + side * 125 - 105, 284, 210, 105);
            Kit.Spinner(root, Emoji.GameDie, 76).Place(Middle + side * 125 - 38, 248);
        }
        AddJetty(root, Middle, 330, 106);
        AddName(root, Middle, 404, 300, "Looking for rivals…");

        foreach (int side in (int[])[-1, 1])
            Kit.Surface(root, new PierLook()).Place(Middle + side * Apart - 180, 700 - 180 * PierLook.Foot, 360, 180);
        AddJetty(root, Middle, 700, 146);
        (string Name, string Figure, PlayerColor Color)[] friends =
        [
            ("You", "panda", PlayerColor.Blue),
            ("Captain Kiko", "frog", PlayerColor.Green),
        ];
        foreach (var (i, (name, figure, color)) in friends.Index())
        {
            float x = Middle + (i * 2 - 1) * Apart;
            Sketch.AddPawn(root, x, 700, 3.3f, figure, color);
            var plate = i == 0 ? AddName(root, x, 814, 188, name) : AddName(root, x - 38, 814, 256, name, ready: true);
            if (i == 0)
                foreach (int end in (int[])[0, 1])
                    Kit.IconButton(plate, Glaze.Shell, end == 0 ? Symbol.CaretLeftBold : Symbol.CaretRightBold, 64)
                        .At(end, .5f, end * 152 - 76, 0);
            else
                Kit.IconButton(plate, Glaze.Shell, Symbol.XBold, 64).At(1, .5f, 76, 0);
        }
        Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(625, 918, 620, 134);

        AddFriends(Kit.Panel(root).Place(1342, 136, 550, 718).Object);
        var rules = Kit.Panel(root).Place(1342, 878, 550, 174).Object;
        foreach (
            var (i, (sign, name, line)) in new[]
            {
                (Symbol.LightningFill, "Quick game", "About 15 minutes"),
                (Symbol.DiceFiveFill, "Boosters", "3 for each player"),
            }.Index()
        )
            Kit.Icon(Kit.Setting(rules, name, line, sign).Place(32, 10 + i * 74, 486, 74).Control, Symbol.CheckBold, 32, Glaze.Leaf.Base);
    }

    static void AddFriends(SceneObject panel)
    {
        Kit.Heading(panel, "Call a friend").Place(32, 20, 400, 48);
        var number = Kit.Hollow(panel, Radius.Button).Place(24, 80, 502, 96).Object;
        Kit.Label(number, "Table number").Place(24, 12, 260, 28);
        Kit.Title(number, "482 715").Place(24, 36, 260, 52);
        Kit.IconButton(number, Glaze.Shell, Symbol.EyeFill, 64).At(1, .5f, -94, 0);
        Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 64).At(1, .5f, -16, 0);
        Kit.Tabs(panel, "Mercavia", "Platform").Place(24, 192, 502, 64);
        var list = Kit.Hollow(panel, Radius.Button).Place(24, 272, 502, 346).Object;
        (string Name, string Line, string Figure, PlayerColor Color)[] people =
        [
            ("Captain Kiko", "Ready", "frog", PlayerColor.Green),
            ("Professor Ada", "Online", "penguin", PlayerColor.Blue2),
            ("Lena", "Online", "unicorn", PlayerColor.Red2),
            ("Hopper", "Offline", "rabbit-face", PlayerColor.Yellow),
        ];
        foreach (var (i, (name, line, figure, color)) in people.Index())
        {
            var row = Kit.Row(list, name, line).Place(8, 8 + i * 83, 486, 79);
            Kit.Avatar(row.Before, color.Glaze(), Picture.Named(figure));
            if (i == 0)
                Kit.Icon(row.After, Symbol.CheckBold, 32, Glaze.Leaf.Base);
            else
                Kit.Button(row.After, i < 3 ? Glaze.Sea : Glaze.Shell, "Invite").Sized(124, 54);
        }
        Kit.Button(panel, Glaze.Shell, "Add by number", Symbol.UserPlusBold).Place(24, 634, 502, 64);
    }

    static SceneObject AddName(SceneObject root, float x, float y, float width, string name, bool ready = false)
    {
        var plate = Kit.Plate(root, .78f).Place(x - width / 2, y, width, 52).Object;
        Kit.Text(plate, TextStyle.Strong, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(ready ? 46 : 18, 0, 18, 0);
        if (ready)
            Kit.Tick(plate, Glaze.Leaf).At(0, .5f, 12, 0);
        return plate;
    }

    /// <summary>Joins the piers of a pair.</summary>
    static void AddJetty(SceneObject root, float x, float y, float length)
    {
        float width = length * .3f;
        var planks = new TileLook(
            new Glaze(Paper.White, Paper.Hollow, Paper.Edge, Ink.Text),
            Radius.Tag,
            length * .08f,
            Gloss: false,
            Ornament: .6f
        );
        Kit.Surface(root, planks).Place(x - length / 2, y - width / 2, length, width);
    }

    /// <summary>Four seats that the host fills, friends to call beside them, the table's map and rules below.</summary>
    [Showcase("private-lobby", At = [1])]
    static void Private(SceneObject root)
    {
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        Sketch.Begin(root, "Private table");
        AddSeat(root, 0, PlayerColor.Blue, "panda", "Marina", "crown-simple-fill", "Host");
        AddSeat(root, 1, PlayerColor.Green, "frog", "Captain Kiko", "check-bold", "Ready");
        AddSeat(root, 2, PlayerColor.Yellow, "tiger-face", "Player 2", "game-controller-fill", "Gamepad 1");
        AddFreeSeat(root, 3);

        var table = Kit.Panel(root).Place(28, 660, 1244, 392).Object;
        Sprite Layer(string name) => root.World.Assets.Load<Sprite>("SteamItems/" + name)!;
        var map = new FramedLook(
            Layer("Background/Skin01/Background01/Background"),
            Layer("BuildingsSkin/Skin01/BuildingsSkin02/Buildings")
        );
        Kit.Surface(table, map).Place(28, 28, 582, 328);
        Kit.Heading(table, "Classic board").Place(648, 30, 380, 48);
        Kit.Button(table, Glaze.Shell, "Change").Place(1056, 26, 160, 64);
        Kit.Divider(table).Place(648, 108, 568, 3);
        AddRules(table, 648, 126, 568);

        var friends = Kit.Panel(root).Place(1300, 136, 592, 752).Object;
        Kit.Heading(friends, "Call your friends").Place(32, 20, 500, 48);
        var number = Kit.Hollow(friends, Radius.Button).Place(24, 84, 544, 104).Object;
        Kit.Label(number, "Table number").Place(24, 14, 300, 28);
        Kit.Title(number, "482 715").Place(24, 42, 300, 52);
        Kit.IconButton(number, Glaze.Shell, Symbol.EyeFill, 68).At(1, .5f, -98, 0);
        Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 68).At(1, .5f, -18, 0);
        var list = Kit.Hollow(friends, Radius.Button).Place(24, 208, 544, 514).Object;
        (string Name, string Line, string Figure, PlayerColor Color)[] people =
        [
            ("Old Tobias", "Online", "bear", PlayerColor.Red),
            ("Professor Ada", "Online", "penguin", PlayerColor.Blue2),
            ("Lena", "Invited", "unicorn", PlayerColor.Red2),
            ("Hopper", "In a match", "rabbit-face", PlayerColor.Green),
            ("Big Bear", "Yesterday", "bear", PlayerColor.Yellow),
            ("Skipper", "Yesterday", "frog", PlayerColor.Blue),
        ];
        foreach (var (i, (name, line, figure, color)) in people.Index())
        {
            var row = Kit.Row(list, name, line).Place(8, 8 + i * 84, 528, 78);
            Kit.Avatar(row.Before, color.Glaze(), Picture.Named(figure));
            if (i < 2)
                Kit.Button(row.After, Glaze.Sea, "Invite").Sized(124, 54);
            else if (i == 2)
                Kit.Icon(row.After, Symbol.PaperPlaneTiltFill, 32, Glaze.Sea.Base);
        }
        Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(1300, 916, 592, 136);
    }

    const float SeatWidth = 296,
        SeatHeight = 500;

    static void AddSeat(SceneObject root, int seat, PlayerColor color, string figure, string name, string sign, string line)
    {
        var glaze = color.Glaze();
        var tile = Kit.Surface(root, new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .12f))
            .Place(28 + seat * 316, 136, SeatWidth, SeatHeight)
            .Object;
        Kit.Surface(tile, new GlowLook(SKColors.White.Faint(.55f))).At(.5f, 0, 0, 10, 330, 330);
        Sketch.AddPawn(tile, SeatWidth / 2, 276, 3, figure, color);
        Kit.Text(tile, TextStyle.Heading, name).On(glaze).Aligned(Alignment.Center).At(.5f, 0, 0, 346, SeatWidth - 32, 46);
        var role = Kit.Surface(tile, new PlateLook(Ink.Dark.Faint(.34f), 100)).At(.5f, 0, 0, 408, 220, 48).Object;
        var row = role.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Tight);
        Kit.Icon(role, Picture.Named(sign), 28, SKColors.White);
        Kit.Label(role, line).Toned(SKColors.White);
        // A friend chooses his pawn himself.
        if (sign != "check-bold")
            foreach (int end in (int[])[0, 1])
                Kit.IconButton(tile, Glaze.Shell, end == 0 ? Symbol.CaretLeftBold : Symbol.CaretRightBold, 64)
                    .At(end, 0, end * 28 - 14, 190);
        if (seat > 0)
            Kit.IconButton(tile, Glaze.Shell, Symbol.XBold, 64).At(1, 0, 14, -14);
    }

    static void AddFreeSeat(SceneObject root, int seat)
    {
        var tray = Kit.Tray(root).Place(28 + seat * 316, 136, SeatWidth, SeatHeight).Object;
        Kit.Surface(tray, new PierLook(Free: true, Plus: true)).At(.5f, 0, 0, 78, 250, 125);
        Kit.Text(tray, TextStyle.Heading, "Free seat").OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 236, SeatWidth - 32, 46);
        Kit.Button(tray, Glaze.Shell, "Bot", Symbol.RobotFill).At(.5f, 0, 0, 310, 248, 72);
        Kit.Button(tray, Glaze.Shell, "Same screen", Symbol.GameControllerFill).At(.5f, 0, 0, 396, 248, 72);
    }
}
