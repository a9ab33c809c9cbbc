/*
 * Draws the league choice as a still picture from fixed numbers and sample words. Open lays out
 * the cards, the player, the Play button and the table. AddCard builds one card and hands back the
 * white sheet low on it, which AddTask then fills according to a state. The sheets and the rows of
 * the table share Rewards, so a change to it shows in both.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The choice of a league, as it is to look.</summary>
static class LeagueSketch
{
    /// <summary>
    /// Size of a card before scaling. The numbers in AddCard are laid out for it: the two plates
    /// end at 20 + 210 + 202 = 432 and leave 20 free on the right, so a new width needs new plates
    /// too.
    /// </summary>
    const float Width = 452,
        Height = 640;

    static readonly Picture[] Rewards = [Emoji.WrappedGift, Coins.Gold, Emoji.AdmissionTickets];

    /// <summary>The chosen league stands in the middle with its task; on the right whom to beat in it; Play is low.</summary>
    [Showcase("leagues", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Leagues");
        var cards = root.AddRect("Cards");
        cards.Rect.Place(28, 136, 1280, Height + 60);
        AddTask(AddCard(cards, Glaze.Leaf, "River league", "1K", "1 800", Emoji.Dolphin, 210, .74f), 1);
        AddTask(AddCard(cards, Glaze.Coral, "Ocean league", "25K", "45 000", Emoji.Dragon, 1070, .74f), 2);
        // The chosen card keeps its full size, with its middle at 640, half of the 1280 given to
        // the cards. Its neighbours stand 430 to either side at .74.
        AddTask(AddCard(cards, Glaze.Iris, "Lagoon league", "5K", "9 000", Emoji.Unicorn, 640, 1), 0);
        // An end of 0 or 1 becomes -1 or 1, so the arrows stand 244 to either side of the middle,
        // over the gaps between the cards. The cast gives the collection expression a type, which
        // foreach needs.
        foreach (int end in (int[])[0, 1])
            Kit.IconButton(cards, Glaze.Shell, end == 0 ? Symbol.CaretLeftBold : Symbol.CaretRightBold, 76)
                .At(.5f, .5f, (end * 2 - 1) * 244, -150);

        AddPlayer(root);
        Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(688, 918, 620, 134);
        AddTable(Kit.Panel(root).Place(1332, 136, 560, 916).Object);
    }

    /// <returns>Room for the task.</returns>
    static SceneObject AddCard(
        SceneObject cards,
        Glaze glaze,
        string name,
        string stake,
        string prize,
        Picture reward,
        float middle,
        float size
    )
    {
        var card = Kit.Tile(cards, glaze);
        card.Rect.At(0, .5f, middle, 0, Width, Height, new Vector2(.5f));
        // Scaling the transform shrinks the card together with its content, so the places below
        // stay in unscaled units. At .74 a card looks about 334 wide.
        card.Transform.LocalScale = new Vector3(size, size, 1);
        (card.Skin.Radius, card.Skin.Edge, card.Skin.Gloss, card.Skin.Ornament) = (Radius.Window, Edge.Large, false, .1f);
        Kit.Surface(card.Face, new GlowLook(SKColors.White.Faint(.6f))).At(.5f, 0, 0, -40, 440, 440).TakesHits = false;
        Kit.Art(card.Face, reward, 250).At(.5f, 0, 0, 22);
        Kit.Title(card.Face, name).On(glaze).Aligned(Alignment.Center).Place(20, 282, Width - 40, 54);
        foreach (var (i, (label, sum)) in new[] { ("Stake", stake), ("Prize", prize) }.Index())
        {
            var plate = Kit.Surface(card.Face, new PlateLook(glaze.Edge.Faint(.6f), Radius.Field)).Place(20 + i * 210, 346, 202, 72).Object;
            Kit.Art(plate, Coins.Chip, 48).At(0, .5f, 12, 0).Shadow = null;
            Kit.Text(plate, TextStyle.Strong, label).Toned(SKColors.White.Faint(.85f)).Place(70, 6, 124, 32);
            Kit.Text(plate, TextStyle.Name, sum).Toned(SKColors.White).Place(70, 34, 124, 36);
        }
        return Kit.Surface(card.Face, new PlateLook(Paper.White, Radius.Button)).Place(20, 432, Width - 40, 180).Object;
    }

    /// <param name="state">Under way, done, or taken: then the next one is waited for.</param>
    static void AddTask(SceneObject sheet, int state)
    {
        // A taken task shows only the countdown and returns here, so the prizes and the magnifying
        // glass at the end are for states 0 and 1.
        if (state == 2)
        {
            Kit.Icon(sheet, Symbol.TimerFill, 44, Glaze.Sea.Base).At(.5f, 0, 0, 22);
            Kit.Text(sheet, TextStyle.Strong, "Next task in").Toned(Ink.Soft).Aligned(Alignment.Center).At(.5f, 0, 0, 72, 380, 34);
            Kit.Heading(sheet, "11 h 20 min").Aligned(Alignment.Center).At(.5f, 0, 0, 106, 380, 46);
            return;
        }
        if (state == 0)
        {
            Kit.Text(sheet, TextStyle.Strong, "Build 10 hotels").Place(20, 14, 300, 36);
            // The bar and its caption are set separately, so .3 and 3/10 have to be kept equal by
            // hand.
            Kit.Progress(sheet, Glaze.Leaf, .3f).Place(20, 58, 372, 36).Caption.Content = "3/10";
        }
        else
            Kit.Button(sheet, Glaze.Leaf, "Take").Place(20, 16, 372, 72);
        Kit.PrizeSums(sheet, Rewards.Select(reward => new Thing(reward, Glaze.Shell))).Place(22, 108, 280, 58).Centered = false;
        Kit.IconButton(sheet, Glaze.Shell, Symbol.MagnifyingGlassBold, 64).At(1, 1, -16, -12);
    }

    /// <summary>Who will play, and how many boosters the league allows him.</summary>
    static void AddPlayer(SceneObject root)
    {
        // PierLook.Foot is the part of the pier's height at which a figure stands. Taking 150 *
        // Foot off 976 brings that line to 976, where the pawn is set; the pawn's 262 is the
        // middle of the pier, 112 + 150.
        Kit.Surface(root, new PierLook()).Place(112, 936 - 300 * .5f * PierLook.Foot + 40, 300, 150);
        Sketch.AddPawn(root, 262, 976, 2.3f, "panda", PlayerColor.Blue);
        foreach (int end in (int[])[0, 1])
            Kit.IconButton(root, Glaze.Shell, end == 0 ? Symbol.CaretLeftBold : Symbol.CaretRightBold, 76).Place(28 + end * 392, 948);
        var plate = Kit.Plate(root).Place(748, 842, 500, 56).Object;
        Kit.Icon(plate, Symbol.DiceFiveFill, 32, SKColors.White).At(0, .5f, 24, 0);
        Kit.Text(plate, TextStyle.Strong, "2 free boosters a match, 5 at most").Toned(SKColors.White).Fill(70, 0, 24, 0);
    }

    static void AddTable(SceneObject panel)
    {
        Kit.Heading(panel, "Top players").Place(30, 16, 300, 48);
        TimerView.Bare(panel, "Ends in").Place(32, 64, 0, 44).With(new(4, 6, 0, 0));
        Kit.Button(panel, Glaze.Shell, "Last league").At(1, 0, -24, 14, 190, 62);
        Kit.Label(panel, "Prizes").Aligned(Alignment.Right).At(1, 0, -34, 88, 160, 28);
        // The standing with place 38 is passed apart from the list of the first seven. The
        // callback can be static because Rewards is a static field and nothing local is captured.
        SampleTable.Fill(
            Kit.Hollow(panel, Radius.Button).Place(20, 122, 520, 766).Object,
            [
                new(1, "Sunniva", "tiger-face", PlayerColor.Yellow, "84K"),
                new(2, "Professor Ada", "penguin", PlayerColor.Blue2, "71K"),
                new(3, "Captain Kiko", "frog", PlayerColor.Green, "66K"),
                new(4, "Hopper", "rabbit-face", PlayerColor.Red2, "52K"),
                new(5, "Old Tobias", "bear", PlayerColor.Red, "48K"),
                new(6, "Lena", "unicorn", PlayerColor.Red2, "47K"),
                new(7, "Skipper", "frog", PlayerColor.Blue, "40K"),
            ],
            new(38, "Marina", "panda", PlayerColor.Blue, "12K"),
            static standing =>
            {
                foreach (var reward in Rewards)
                    Kit.Art(standing.End, reward, 42).Shadow = null;
            }
        );
    }
}
