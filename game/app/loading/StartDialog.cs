/*
 * Build lays a veil over the root and a paper of fixed size on it, then writes the texts and sets
 * the buttons in a row. Everything hangs under the root, and a button closes the dialog by
 * destroying it, so the root must hold nothing else that should stay. Press, Tile and Write make
 * the single pieces and need no dialog, so other screens can use them too.
 */
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>A dialog on paper: title, text and one to three buttons, the last of them the one to press.</summary>
sealed class StartDialog(LocaleKey title, LocaleKey text, DialogChoice[] choices)
{
    const float Width = 630, Margin = 40, ButtonHeight = 76;

    public void Build(SceneObject root)
    {
        var veil = root.AddRect("Veil").Add<Surface>();
        veil.Rect.Fill();
        veil.Look = new PlateLook(Ink.Dark.WithAlpha(150), 0);

        var paper = root.AddRect("Paper").Add<Surface>();
        paper.Rect.Size = new Vector2(Width, 360);
        paper.Look = new PaperLook();
        // The text ends at 230 in either case, above the buttons, which begin at 360 - 40 - 76 =
        // 244. Without a title it starts at 44 and has 186 of height, with one it starts at 96 and
        // has 134.
        float top = 44;
        if (!title.IsEmpty)
        {
            Write(paper.Object, title, 34, Weight.Black, Ink.Dark).Rect.Place(Margin, 36, Width - 2 * Margin, 48);
            top = 96;
        }
        Write(paper.Object, text, 24, Weight.Medium, Ink.Text).Rect.Place(Margin, top, Width - 2 * Margin, 230 - top);

        // The buttons share the 550 between the margins equally, less the gaps: one takes it all,
        // three have two gaps between them.
        float gap = Space.Normal, width = (Width - 2 * Margin - gap * (choices.Length - 1)) / choices.Length;
        for (int i = 0; i < choices.Length; i++)
        {
            // Declared inside the loop, so that each handler keeps its own choice. The counter is
            // shared by all rounds and would have moved on by the time of a click.
            var choice = choices[i];
            var tile = Press(paper.Object, choice.Text, i == choices.Length - 1 ? Glaze.Sun : Glaze.Shell, () =>
            {
                // The dialog goes first, so that an action which shows the next one doesn't find
                // this one still there.
                if (!choice.Keeps)
                    root.Destroy();
                choice.Chosen?.Invoke();
            });
            tile.Rect.Place(Margin + i * (width + gap), 360 - Margin - ButtonHeight, width, ButtonHeight);
        }
    }

    /// <summary>A glazed tile to press, named after its text.</summary>
    internal static Button Press(SceneObject parent, LocaleKey text, Glaze glaze, Action pressed)
    {
        var tile = Tile(parent, text.ToString(), glaze, pressed);
        Write(tile.Object, text, 26, Weight.Extra, glaze.Text).Rect.Fill(Space.Small, 0, Space.Small, Edge.Button);
        return tile;
    }

    /// <summary>A glazed tile to press, with nothing on it yet.</summary>
    internal static Button Tile(SceneObject parent, string name, Glaze glaze, Action pressed)
    {
        var tile = parent.AddRect(name).Add<Surface>();
        tile.Look = new TileLook(glaze);
        var button = tile.Object.Add<Button>();
        button.Clicked.Add(pressed);
        return button;
    }

    /// <summary>A text that follows the language.</summary>
    internal static Text Write(SceneObject parent, LocaleKey key, float size, Weight weight, SkiaSharp.SKColor color)
    {
        var text = parent.AddRect("Text").Add<Text>();
        (text.Size, text.Weight, text.Color, text.Alignment) = (size, weight, color, Alignment.Center);
        (text.Wrap, text.Overflow) = (true, Overflow.Shrink);
        // Both the subscription and the words it listens to are tied to the text, so a change of
        // language doesn't reach a text that is gone.
        var words = Localization.GetRxLocale(key)!;
        words.Subscribe(content => text.Content = content).AddTo(text);
        words.AddTo(text);
        return text;
    }
}
