/*
 * Draws the pages of an options window as separate showcases that share one frame. A page method
 * calls Open for the window and its tabs, then fills the body: Line makes a setting at a column
 * and row and gives back the room in which a toggle, slider, list or button is put. The sound and
 * voice pages also call AddStage for a picture panel on the right, and AddParrot builds a speech
 * bubble and a loudness meter on top of it. Nothing is kept between pages, and the values shown
 * are constants written in the calls.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The options, as they are to look: what belongs together stands on one page, and nothing needs a button to be kept.</summary>
static class OptionsSketch
{
    /// <summary>
    /// The page is the index of the tab to mark, counted from 0 in the order of the names below, so
    /// 3 is "Voice chat". It only marks the tab; the caller has to add the content that belongs to
    /// it, and a change in the order of tabs means changing the callers' numbers.
    /// </summary>
    static SceneObject Open(SceneObject root, int page)
    {
        var body = Sketch.OpenWindow(root, "Options", 1360, 884);
        Kit.Tabs(body, "General", "Picture", "Sound", "Voice chat", "Account").Place(0, 0, 1296, 72).Selected = page;
        return body;
    }

    /// <summary>A line of one of the two columns; gives the room for its control.</summary>
    static SceneObject Line(SceneObject body, int column, int row, string sign, string name, string line = "")
    {
        // Column 0 starts at 8 and column 1 at 692; rows step by 80 from 92, so row 3 lies at 332.
        // Nothing checks for overlap, so two calls with the same column and row land on each
        // other. Engine.Picture is written out because the method Picture in this class hides the
        // type's short name.
        var control = Kit.Setting(body, name, line, Engine.Picture.Named(sign)).Place(8 + column * 684, 92 + row * 80, 596, 78).Control;
        // The control has to carry a RowLayout, since a missing one would fail here with a null
        // reference. The spacing is set before the caller adds its control.
        control.Get<RowLayout>()!.Spacing = Space.Tight;
        return control;
    }

    /// <summary>One of a few values: the chosen one is lit.</summary>
    static void AddChoice(SceneObject control, int chosen, params ReadOnlySpan<string> values)
    {
        // The width goes by the length of the word: "Half" and "140" get 96, "Everybody" and "PC
        // only" get 150. An index outside the values lights none of them.
        for (int i = 0; i < values.Length; i++)
            Kit.Button(control, i == chosen ? Glaze.Sea : Glaze.Shell, values[i]).Sized(values[i].Length > 4 ? 150 : 96, 62);
    }

    /// <summary>
    /// Column 0 holds what is chosen from values, column 1 the switches; a Toggle without a second
    /// argument is left at its default.
    /// </summary>
    [Showcase("options-general", At = [1])]
    static void General(SceneObject root)
    {
        var body = Open(root, 0);
        Kit.DropDown(Line(body, 0, 0, "chats-circle-fill", "Language"), "English", "Français").Sized(300, 62);
        Kit.Button(Line(body, 0, 1, "wifi-high-bold", "Region", "48 ms"), Glaze.Shell, "Europe").Sized(300, 64);
        AddChoice(Line(body, 0, 2, "game-controller-fill", "Play with"), 0, "Everybody", "PC only");
        Kit.Toggle(Line(body, 1, 0, "wifi-high-bold", "Show connection", "How fast the table answers"), true);
        Kit.Toggle(Line(body, 1, 1, "user-fill", "Hide avatars", "Show everybody as a plain pawn"));
        Kit.Toggle(Line(body, 1, 2, "smiley-fill", "Mute emoji", "See no emoji, throw no emoji"));
        Kit.Toggle(Line(body, 1, 3, "magnifying-glass-plus-bold", "Board zoom"), true);
        Kit.Toggle(Line(body, 1, 4, "dice-five-fill", "Show where a throw leads"), true);
    }

    [Showcase("options-picture", At = [1])]
    static void Picture(SceneObject root)
    {
        var body = Open(root, 1);
        Kit.Toggle(Line(body, 0, 0, "monitor-fill", "Full screen"), true);
        AddChoice(Line(body, 0, 1, "lightning-fill", "Frames"), 1, "30", "60", "140");
        AddChoice(Line(body, 0, 2, "sliders-horizontal-fill", "Sync"), 1, "Off", "On", "Half");
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        // Fills the place of the second column, from 648 to 1296, where the tabs end too. The
        // asset is taken as present, so the path has to name a sprite that exists.
        Kit.Surface(body, new FramedLook(root.World.Assets.Load<Sprite>("SteamItems/Map/Skin01/Map01/Preview")!)).Place(648, 92, 648, 364);
    }

    [Showcase("options-sound", At = [1])]
    static void Sound(SceneObject root)
    {
        var body = Open(root, 2);
        Kit.Slider(Line(body, 0, 0, "speaker-high-fill", "Music"), value: .5f).Sized(330, 46);
        Kit.Slider(Line(body, 0, 1, "speaker-high-fill", "Sounds"), value: .8f).Sized(330, 46);
        Kit.Toggle(Line(body, 0, 2, "monitor-fill", "Play on in the background"));
        // The panel is 648 wide, so a middle of 324 puts the saxophone in its centre.
        AddStage(body, 364, "saxophone", middle: 324);
        Kit.Button(body, Glaze.Shell, "Standard values").Place(8, 662, 270, 66);
    }

    [Showcase("options-account", At = [1])]
    static void Account(SceneObject root)
    {
        var body = Open(root, 4);
        (string Art, string Name)[] doors =
        [
            ("scroll", "Rules"),
            ("game-die", "Controls"),
            ("clapper-board", "Credits"),
            ("key", "Link account"),
            ("ticket", "Promo code"),
            ("love-letter", "Send a log"),
            ("locked", "Privacy"),
            ("handshake", "Community"),
            ("warning", "Delete account"),
        ];
        // Three to a row: the column is i % 3 and the row i / 3 in whole numbers. Door 4 ("Promo
        // code") comes to 440, 312, and the last column ends at 880 + 416 = 1296, level with the
        // tabs. A tenth door would begin a fourth row at 744.
        foreach (var (i, (art, name)) in doors.Index())
            Kit.ArtButton(body, Engine.Picture.Named(art), name).Place(i % 3 * 440, 96 + i / 3 * 216, 416, 200);
    }

    /// <summary>Switches and choices on the left; on the right a parrot that repeats whoever is loud enough.</summary>
    [Showcase("options", At = [1])]
    static void Voice(SceneObject root)
    {
        var body = Open(root, 3);
        Kit.Toggle(Line(body, 0, 0, "chats-circle-fill", "Voice chat", "Hear your rivals groan"), true);
        Kit.Toggle(Line(body, 0, 1, "headphones-fill", "Only listen"));
        Kit.Toggle(Line(body, 0, 2, "eye-slash-fill", "Hide the voice buttons"));
        Kit.DropDown(Line(body, 0, 3, "microphone-fill", "Microphone"), "Headset", "Camera").Sized(300, 62);
        Kit.DropDown(Line(body, 0, 4, "hourglass-medium-fill", "You are heard"), "At any time", "While a key is held").Sized(300, 62);
        Kit.Button(Line(body, 0, 5, "keyboard-fill", "Talk key"), Glaze.Shell, "V").Sized(84, 64);
        Kit.Button(Line(body, 0, 6, "microphone-slash-fill", "Mute key"), Glaze.Shell, "M").Sized(84, 64);
        Kit.Button(body, Glaze.Shell, "Standard values").Place(8, 662, 270, 66);

        // Takes the right side from 92 to 566; the two sliders follow at 586 and 660, so a taller
        // panel would run into them.
        AddParrot(body);
        (string Sign, string Name, string Value, float Share)[] sliders =
        [
            ("speaker-high-fill", "Voices", "−6 dB", .6f),
            ("microphone-fill", "My voice", "+3 dB", .7f),
        ];
        foreach (var (i, (sign, name, value, share)) in sliders.Index())
        {
            // Made without Line, because these rows are 648 wide and start below the panel instead
            // of on the grid of rows.
            var control = Kit.Setting(body, name, "", Engine.Picture.Named(sign)).Place(648, 586 + i * 74, 648, 72).Control;
            // Wider than the spacing that Line sets, as a slider and its value stand side by side
            // here.
            control.Get<RowLayout>()!.Spacing = Space.Normal;
            Kit.Slider(control, value: share).Sized(330, 46);
            Kit.Text(control, TextStyle.Strong, value).Aligned(Alignment.Right).Sized(84, 40);
        }
    }

    /// <summary>Shows what a page is about, beside its lines.</summary>
    static SceneObject AddStage(SceneObject body, float height, string art, float middle)
    {
        // The place and width are fixed to the right half of the body; only the height and the
        // picture's middle vary. The caller gets the panel back to add more to it.
        var stage = Kit.Surface(body, new PlateLook(Lagoon.Foam, Radius.Panel, Lower: Lagoon.Shallow)).Place(648, 92, 648, height).Object;
        Kit.Surface(stage, new OrnamentLook(SKColors.White, .14f, Radius.Panel)).Fill();
        // The light is 320 wide and the art 236, so taking off 160 and 118 centres both on the
        // same middle.
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).Place(middle - 160, 0, 320, 320);
        Kit.Art(stage, Engine.Picture.Named(art), 236).Place(middle - 118, 44);
        return stage;
    }

    /// <summary>
    /// The parrot's middle is moved to 430, right of the panel's centre, which leaves the left for
    /// the bubble. The meter lies at the bottom, from 304 to 454 of 474.
    /// </summary>
    static void AddParrot(SceneObject body)
    {
        const int Bars = 36;
        // Both are shares of the meter's length from 0 to 1: Threshold is where the handle stands,
        // Level how far the bars are lit.
        const float Threshold = .4f,
            Level = .72f;
        var stage = AddStage(body, 474, "parrot", middle: 430);
        var bubble = Kit.Surface(stage, new BubbleLook(216, false, SKColors.White)).Place(70, 24, 256, 84).Object;
        Kit.Text(bubble, TextStyle.Name, "We hear you!").Aligned(Alignment.Center).Fill(16, 0, 16, 0);

        var meter = Kit.Surface(stage, new PlateLook(Paper.White, Radius.Button)).Place(20, 304, 608, 150).Object;
        Kit.Text(meter, TextStyle.Strong, "Sensitivity").Place(24, 12, 300, 36);
        Kit.Label(meter, "Only what is louder is sent").Aligned(Alignment.Right).Place(284, 12, 300, 36);
        for (int i = 0; i < Bars; i++)
        {
            // The middle of the bar decides its colour, not its edge: bar 0 counts as about .014
            // and bar 35 as about .986.
            float share = (i + .5f) / Bars;
            // Level is tested first, so a bar beyond it stays pale whatever the threshold. With
            // these numbers bars 0 to 13 are in the sun's colour, 14 to 25 in the leaf's, and 26
            // to 35 pale.
            var color =
                share > Level ? Paper.Line
                : share < Threshold ? Glaze.Sun.Base
                : Glaze.Leaf.Base;
            Kit.Surface(meter, new PlateLook(color, 5)).Place(24 + i * 15.7f, 70, 10, 52);
        }
        // The bars span about 560 from 24 on. Taking off half the handle's width of 28 puts its
        // middle on the threshold: 24 + 224 = 248, so its left edge is at 234. A change in the
        // step between bars has to be matched in the 560.
        var handle = Kit.Surface(meter, new TileLook(Glaze.Shell, Radius.Tag, Edge.Small, Gloss: false))
            .Place(24 + 560 * Threshold - 14, 58, 28, 80);
        Kit.Surface(handle.Object, new PlateLook(Glaze.Sea.Base, 4)).At(.5f, .5f, 0, -2, 8, 36);
    }
}
