/*
 * Lays out the interface kit in two gallery scenes: Everything fills one crowded screen, and
 * States shows controls side by side in six states. Everything puts a dialog and cards on the left
 * and hands the panel on the right to Buttons, Controls and Lists, which each fill a band from the
 * point they are given. Held brings a control into a state by calling its own pointer and focus
 * handlers, so that the look comes from the control's code. Nothing undoes those calls, and the
 * state stays.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Every standard element together, as a player may meet them.</summary>
static class KitShows
{
    static readonly Glaze Frog = Glaze.Parse("#78DB88", "#1F9C50", "#0F6136", "#FFFFFF"),
        Tiger = Glaze.Parse("#FFE480", "#F9BB0C", "#AE7100", "#4F2B00");
    static readonly Glaze Bear = Glaze.Parse("#FF7C7C", "#E0303F", "#951728", "#FFFFFF");

    /// <summary>Holds a control in a state, as pointers and keys would.</summary>
    internal static T Held<T>(this T control, ControlState state)
        where T : Selectable
    {
        // Some answer only where somebody listens.
        (control as Button)?.Clicked.Add(static () => { });
        // States are flags, so each is asked for on its own and several may apply. Selected is not
        // among them: it changes nothing here, and callers set Chosen for it.
        if (state.HasFlag(ControlState.Disabled))
            control.Interactable = false;
        if (state.HasFlag(ControlState.Focused))
            control.OnSelect();
        var pointer = new PointerEvent();
        // A pointer has to be over a control before it can press it, so Pressed brings the enter
        // call too.
        if ((state & (ControlState.Hover | ControlState.Pressed)) != 0)
            control.OnPointerEnter(pointer);
        if (state.HasFlag(ControlState.Pressed))
            control.OnPointerDown(pointer);
        // Gives back the control's own type, so that a caller can go on with members such as
        // Chosen.
        return control;
    }

    /// <summary>
    /// The helpers get the upper left of their band: 28, 408 and 722 down the panel. The first two
    /// close with a divider at 384 and 702, so a band that grows must push the next one down.
    /// </summary>
    [Showcase("kit")]
    static void Everything(SceneObject root)
    {
        Kit.Sea(root);
        Kit.Veil(root);
        var dialog = Kit.Dialog(
            root,
            Emoji.MoneyBag,
            "Not enough chips",
            "This table asks for a stake of 25 000.\nWould you like to visit the shop?"
        );
        // The pivot (0, 1) is the upper left corner, so 58 and 232 say where the dialog begins.
        dialog.Rect.At(0, 0, 58, 232, Dialog.Width, 392, new(0, 1));
        dialog.Answer(Glaze.Shell, "No");
        dialog.Answer(Glaze.Sun, "Yes");
        (string Name, string Words, string? Art, Glaze Glaze)[] cards =
        [
            ("", "", null, Glaze.Night),
            ("Royal gift", "A free house for a city of yours", "crown", Glaze.Leaf),
            ("Blackout", "No rent here for three turns", "light-bulb", Glaze.Coral),
        ];
        for (int i = 0; i < 3; i++)
        {
            var card = Kit.Card(root, cards[i].Name, cards[i].Words);
            // The cards fan out: turned by 5, 0 and -5 degrees, with the middle one 12 higher. The
            // pivot in the middle makes each turn about its own centre.
            card.Rect.At(0, 0, 160 + i * 214, i == 1 ? 850 : 862, Card.Width, Card.Height, new(.5f));
            (card.Rect.LocalRotation, card.Rect.LocalScale) = (5 - i * 5, new(1.05f, 1.05f, 1));
            // The first card has no art and is left as Kit.Card made it.
            if (cards[i].Art is { } art)
                card.Show(cards[i].Glaze, Picture.Named(art));
        }
        var panel = Kit.Panel(root).Place(744, 24, 1152, 1032).Object;
        Buttons(panel, 34, 28);
        Controls(panel, 34, 408);
        Lists(panel, 34, 722);
    }

    static void Buttons(SceneObject panel, float x, float y)
    {
        (string, Glaze)[] kinds = [("Primary", Glaze.Sun), ("Secondary", Glaze.Sea), ("Danger", Glaze.Coral), ("Quiet", Glaze.Shell)];
        (string, ControlState)[] states =
        [
            ("Normal", ControlState.Rest),
            ("Pressed", ControlState.Pressed),
            ("Focused", ControlState.Focused),
            ("Disabled", ControlState.Disabled),
        ];
        // Rows are states and columns are kinds. Buttons 148 wide at steps of 166 end at 34 + 112
        // + 3 * 166 + 148 = 792, just before the pills at 832.
        foreach (var (row, (state, held)) in states.Index())
        {
            Kit.Label(panel, state).Place(x, y + 16 + row * 86, 110, 36);
            foreach (var (column, (name, glaze)) in kinds.Index())
                Kit.Button(panel, glaze, name).Place(x + 112 + column * 166, y + row * 86, 148, 66).Held(held);
        }
        // From here on the right side has a fixed x, while its y still follows the argument.
        // Another x would move only the left side towards it.
        Kit.Pill(panel, Coins.Chip, "184 500").Place(832, y + 2).Plus.Interactable = true;
        Kit.Pill(panel, Coins.Gold, "340").Place(832, y + 74).Plus.Interactable = true;
        Kit.IconButton(panel, Glaze.Night, Symbol.EnvelopeSimpleFill).Place(832, y + 150).Badge.Content = "3";
        Kit.IconButton(panel, Glaze.Night, Symbol.GearSixFill).Place(918, y + 150).Held(ControlState.Focused);
        Kit.IconButton(panel, Glaze.Sea, Symbol.SmileyFill).Place(1004, y + 150).Badge.Content = "New";
        Kit.Tooltip(panel, "A throw of an even sum", arrowUp: true, arrow: 60).Place(828, y + 252);
        Kit.Divider(panel).Place(x, y + 356, 1084, 3);
    }

    static void Controls(SceneObject panel, float x, float y)
    {
        Kit.Toggle(panel).Place(x, y);
        Kit.Toggle(panel, on: true).Place(x + 112, y);
        Kit.Toggle(panel, on: true).Place(x + 224, y).Held(ControlState.Focused);
        Kit.Toggle(panel).Place(x + 336, y).Held(ControlState.Disabled);
        var slider = Kit.Slider<Slider>(panel, 0, 100, 62).Place(x, y + 74);
        Kit.Icon(panel, Symbol.SpeakerHighFill, 34, Glaze.Sea.Base).Place(x + 327, y + 80);
        // Must match the slider's first value by hand, because the handler below writes the text
        // only after a change.
        var loudness = Kit.Text(panel, TextStyle.Strong, "62").Place(x + 370, y + 77, 60, 40);
        slider.Changed.Add(value => loudness.Content = $"{value:0}");
        // The caption is plain text, so the share has to be worked out for it: 1 240 / 2 000 =
        // .62.
        Kit.Progress(panel, Glaze.Leaf, .62f).Place(x, y + 146, 428, 36).Caption.Content = "1 240 / 2 000";
        Kit.Tabs(panel, "Pawns", "Dice", "Maps").Place(x, y + 206, 428, 68);

        Kit.Field(panel, "Name or number", Symbol.MagnifyingGlassBold).Place(x + 462, y);
        var name = Kit.Field(panel).Place(x + 462, y + 78);
        name.Content = "Marina";
        var number = Kit.Field(panel).Place(x + 462, y + 156);
        number.Content = "12a3";
        // The fault is set by hand, to show the look; the letter among the digits only makes it
        // believable. The icon hangs on the field itself, 17 in from its right edge.
        number.Fault = true;
        Kit.Icon(number.Object, Symbol.WarningCircleFill, 26).At(1, .5f, -17, 0);
        var languages = Kit.DropDown(panel, "English", "Français", "Ελληνικά", "日本語").Place(828, y);
        // Opened at once, so that the list of choices is in the picture too.
        languages.Show();
        name.Edit();
        // 6 puts the caret behind the last letter of "Marina". It is set after Edit, when the
        // field is being written in.
        name.Caret = 6;
        Kit.Divider(panel).Place(x, y + 294, 1084, 3);
    }

    static void Lists(SceneObject panel, float x, float y)
    {
        var list = Kit.Hollow(panel, Radius.Button).Place(x, y, 428, 270).Object;
        // Rows go into the content of the scroll area, not into the frame around it, so that they
        // move when it scrolls.
        var rows = Kit.Scroll(list).Fill().Content!.Object;
        (string, string, string, Glaze)[] people =
        [
            ("Captain Kiko", "In a match", "frog", Frog),
            ("Sunniva", "Online", "tiger-face", Tiger),
            ("Old Tobias", "Yesterday", "bear", Bear),
            ("Marina", "Last week", "panda", Glaze.Sea),
            ("Aurel", "Last week", "unicorn", Glaze.Iris),
            ("Lumen", "In spring", "penguin", Glaze.Leaf),
        ];
        foreach (var (i, (name, line, figure, glaze)) in people.Index())
        {
            var row = Kit.Row(rows, name, line);
            Kit.Avatar(row.Before, glaze, Picture.Named(figure));
            Kit.Icon(row.After, i == 1 ? Symbol.PaperPlaneTiltFill : Symbol.DotsThreeBold, 30, Ink.Idle);
            // Only the second row is chosen, and the same index gives it another icon above.
            row.Chosen = i == 1;
        }
        (string, string)[] things =
        [
            ("rabbit-face", "Common"),
            ("balloon", "Uncommon"),
            ("penguin", "Rare"),
            ("crystal-ball", "Epic"),
            ("unicorn", "Legendary"),
        ];
        // The order of the things must follow that of RarityLook.Glazes, since the index picks the
        // colour. The first three also show one extra each: owned, a count written as text, and
        // focus.
        foreach (var (i, (art, grade)) in things.Index())
        {
            var item = Kit.Item(panel, RarityLook.Glazes[i], Picture.Named(art), i + 1).Place(x + 462 + i * 119, y + 2);
            Kit.Text(panel, TextStyle.Label with { Color = Ink.Text }, grade)
                .Aligned(Alignment.Center)
                .Place(x + 460 + i * 119, y + 140, 112, 28);
            if (i == 0)
                item.Owned = true;
            if (i == 1)
                item.Count = "×12";
            if (i == 2)
                item.Held(ControlState.Focused);
        }
        // One line in many scripts, from Latin and Cyrillic to Thai and Korean, with Hebrew and
        // Arabic running from right to left. It shows whether letters are found for all of them
        // and how the directions mix.
        var strip = Kit.Hollow(panel).Place(x + 462, y + 188, 586, 82);
        Kit.Text(
                strip.Object,
                TextStyle.Strong with
                {
                    Weight = Weight.Bold,
                },
                "Play  Играть  Chơi  Παίξε  שחק  العب  เล่น  开始  対戦  시작"
            )
            .Aligned(Alignment.Center)
            .Fill(20, 0, 20, 0);
    }

    /// <summary>What can be pressed, in a column for each state.</summary>
    [Showcase("kit-states")]
    static void States(SceneObject root)
    {
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        ControlState[] states =
        [
            ControlState.Rest,
            ControlState.Hover,
            ControlState.Pressed,
            ControlState.Focused,
            ControlState.Selected,
            ControlState.Disabled,
        ];
        // Columns are 270 wide at steps of 300. The sixth ends at 36 + 1500 + 270 = 1806, within
        // the panel's 1864.
        foreach (var (i, state) in states.Index())
        {
            float x = 36 + i * 300;
            // Held does nothing for Selected, so this value carries it to the controls that can be
            // chosen.
            bool chosen = state == ControlState.Selected;
            Kit.Text(panel, TextStyle.Strong, $"{state}").Place(x, 20, 270, 40);
            Kit.Tile(panel, Glaze.Shell).Place(x, 70, 270, 98).Held(state).Chosen = chosen;
            Kit.ArtButton(panel, Emoji.Trophy, "Cups").Place(x, 190).Held(state).Chosen = chosen;
            Kit.Item(panel, RarityLook.Glazes[2], Emoji.Penguin, 3).Place(x + 150, 192).Held(state).Chosen = chosen;
            Kit.Banner(panel, Glaze.Iris, Emoji.Crown, "Leagues", "Place 4").Place(x, 346, 270, 120).Held(state).Chosen = chosen;
            // The frame is 8 larger on every side than its row, 286 by 92 around 270 by 76, and
            // begins 8 to the left, so that the row lines up with the rest of the column.
            var list = Kit.Hollow(panel).Place(x - 8, 486, 286, 92).Object;
            var row = Kit.Row(list, "Captain Kiko", "In a match").Place(8, 8, 270, 76).Held(state);
            Kit.Avatar(row.Before, Frog, Emoji.Frog);
            row.Chosen = chosen;
            var choice = Kit.Choice(panel).Place(x, 606, 130, 150).Held(state);
            Kit.Art(choice.Body, Emoji.Castle, 90).At(.5f, .5f);
            choice.Chosen = chosen;
            var toggle = Kit.Toggle(panel).Place(x + 160, 610);
            // A toggle shows Selected by being on, not by Chosen, and gets its value before Held
            // adds the state.
            toggle.SetSilently(chosen);
            toggle.Held(state);
            // The slider and the field have nothing to choose, so in the Selected column they look
            // as they do at Rest.
            Kit.Slider<Slider>(panel, 0, 1, .4f).Place(x + 160, 680, 110, 46).Held(state);
            Kit.Field(panel, "Name").Place(x, 790, 270, 62).Held(state);
            Kit.IconButton(panel, Glaze.Night, Symbol.GearSixFill).Place(x, 880).Held(state).Chosen = chosen;
            Kit.Button(panel, Glaze.Leaf, "New", Symbol.PlusBold).Place(x + 90, 882, 180, 66).Held(state).Chosen = chosen;
        }
    }
}
