/*
 * Shows an office where spare chests are traded for tickets, in an open and a closed state.
 * Complete and Closed both go through Open, which draws the stacks on the left with AddStack and
 * the office with its counter on the right. The chosen amounts in the stacks drive the rest: their
 * sum decides whether the counter is full, and the stacks are spread out to fill its places.
 * Closed passes a copy with nothing chosen, so Stacks itself stays unchanged.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Things for tickets, as it is to look.</summary>
static class ExchangeSketch
{
    /// <summary>
    /// Both the number of places on the counter and the sum at which the steppers count as full.
    /// </summary>
    const int Price = 5;

    /// <summary>
    /// The chosen amounts must not add up to more than Price, and none may exceed what is owned.
    /// Here 3 + 2 = 5 fills the counter exactly. Closed takes the chosen off the owned, so Harbour
    /// Chest goes from 12 to 9 and River Crate from 6 to 4.
    /// </summary>
    static readonly (string Name, Glaze Glaze, int Grade, int Owned, int Chosen)[] Stacks =
    [
        ("Harbour Chest", Glaze.Leaf, 1, 12, 3),
        ("Toy Chest", Glaze.Sun, 1, 4, 0),
        ("River Crate", Glaze.Sea, 1, 6, 2),
        ("Sunken Chest", Glaze.Night, 2, 3, 0),
        ("Masked Chest", Glaze.Iris, 2, 1, 0),
        ("Captain's Chest", Glaze.Coral, 3, 2, 0),
    ];

    /// <summary>What one has on the left; what is chosen fills five places on the right, and with the last of them the ticket gets its colour.</summary>
    [Showcase("exchange", At = [1])]
    static void Complete(SceneObject root) => Open(root, Stacks, isOpen: true);

    /// <summary>With as many spins as one can hold: the next exchange is waited for, nothing can be chosen.</summary>
    [Showcase("exchange-closed", At = [1])]
    static void Closed(SceneObject root) =>
        Open(root, [.. Stacks.Select((stack, i) => stack with { Owned = stack.Owned - stack.Chosen, Chosen = 0 })], isOpen: false);

    static void Open(SceneObject root, (string Name, Glaze Glaze, int Grade, int Owned, int Chosen)[] stacks, bool isOpen)
    {
        var body = Sketch.OpenWindow(root, "Exchange office", 1480, 920);
        var list = Kit.Hollow(body, Radius.Panel).Place(0, 0, 832, 772).Object;
        // Summed before the loop, because each stack has to know whether the total is reached, not
        // just its own share.
        int chosen = stacks.Sum(stack => stack.Chosen);
        foreach (var (i, stack) in stacks.Index())
            AddStack(list, stack, isOpen, isFull: chosen == Price).Place(16 + i % 3 * 270, 16 + i / 3 * 374, 260, 364);

        // Being closed turns the office and the button to slate, and swaps the words and what
        // stands on the counter.
        var glaze = isOpen ? Glaze.Iris : Glaze.Slate;
        var office = Kit.Surface(body, new TileLook(glaze, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(856, 0, 560, 612)
            .Object;
        Kit.Surface(office, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, 96, 560, 560);
        string words = isOpen
            ? "Bring your spare chests and take\ntournament tickets home."
            : "Trade 5 things for one spin.\nYou can hold up to 10 spins.";
        Kit.Text(office, TextStyle.Strong with { Wraps = true }, words).On(glaze).Aligned(Alignment.Center).Place(24, 18, 512, 72);
        Kit.Surface(office, new PierLook()).At(.5f, 0, 0, 248, 430, 215);
        Kit.Art(office, Emoji.AdmissionTickets, 300).At(.5f, 0, 0, 84);
        if (!isOpen)
        {
            Kit.PricePill(office, "10/10", Emoji.AdmissionTickets, height: 60).At(.5f, 0, 0, 372);
        }

        var counter = Kit.Surface(office, new PlateLook(Paper.White, Radius.Button, Shadow: Shadow.Pill)).Place(20, 456, 520, 130).Object;
        if (isOpen)
        {
            // Turns amounts into single things in stack order: three of Harbour Chest and two of
            // River Crate become five entries, one for each place.
            var picked = stacks.SelectMany(stack => Enumerable.Repeat(stack, stack.Chosen)).ToArray();
            // Runs to Price rather than to the number picked, so places without a chest are still
            // drawn empty.
            for (int i = 0; i < Price; i++)
            {
                var place = Kit.Hollow(counter, Radius.Field).Place(16 + i * 78, 28, 72, 74).Object;
                if (i < picked.Length)
                    Kit.Art(place, Chests.Of(picked[i].Glaze), 84).At(.5f, .5f, 2, -6).Shadow = null;
            }
            Kit.Heading(counter, $"{chosen}/{Price}").Aligned(Alignment.Center).Place(410, 28, 100, 74);
        }
        else
            TimerView.Bare(counter, "Next exchange in").Place(36, 0, 0, 130).With(new(3, 12, 0));
        Kit.Button(body, isOpen ? Glaze.Sun : Glaze.Slate, "Exchange").Place(856, 640, 560, 124);
    }

    /// <summary>
    /// Returns the tile without a position, which the caller sets from the index. A stack with
    /// something chosen gets the sunny tile and matching text colours.
    /// </summary>
    static Surface AddStack(SceneObject list, (string Name, Glaze Glaze, int Grade, int Owned, int Chosen) stack, bool isOpen, bool isFull)
    {
        bool isChosen = stack.Chosen > 0;
        var tile = Kit.Surface(list, new TileLook(isChosen ? Glaze.Sun : Glaze.Shell, Radius.Panel, Edge.Button, Gloss: false));
        var rarity = RarityLook.Glazes[stack.Grade];
        var stage = Kit.Surface(tile.Object, new TileLook(rarity, Radius.Button, Edge.Small, Gloss: false, Shadow: false, Ornament: .12f))
            .Place(10, 10, 240, 176)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, 0, 240, 240);
        Kit.Art(tile.Object, Chests.Of(stack.Glaze), 220).At(.5f, 0, 0, 6).Shadow = null;
        // One dot more than the grade, so grade 0 still shows one and grade 2 shows three.
        for (int i = 0; i <= stack.Grade; i++)
            Kit.Surface(stage, new PlateLook(SKColors.White, 5)).Place(16 + i * 16, 16, 10, 10);
        Kit.Text(tile.Object, TextStyle.Strong, stack.Name)
            .Toned(isChosen ? Glaze.Sun.Text : Ink.Dark)
            .Aligned(Alignment.Center)
            .Place(10, 192, 240, 40);
        // The stepper runs from 0 to what is owned and starts at what is chosen. It can be used
        // only while the office is open, and Full passes on that the shared total is reached,
        // which one stack can't tell from its own numbers.
        var counter = Kit.Counter(tile.Object, 0, stack.Owned, stack.Chosen).Place(12, 262);
        (counter.Interactable, counter.Full) = (isOpen, isFull);
        counter.Text.Color = isChosen ? Glaze.Sun.Text : Ink.Dark;
        return tile;
    }
}
