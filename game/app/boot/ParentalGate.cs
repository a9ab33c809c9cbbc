/*
 * Draws a sum of two numbers from 1 to 9 with four answer buttons, and runs the given action only
 * after the right one. Ask makes the sum, which lives on in the buttons' callbacks; Answer then
 * asks again or closes and goes on. Only the window is kept in a field, so that the next question
 * can replace it.
 */
using System.Globalization;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Keeps small children from what lies behind it with a small sum. A wrong answer brings the next one.</summary>
sealed class ParentalGate(SceneObject root, Action passed)
{
    const int Answers = 4, Largest = 9;
    const float Width = 630, Margin = 40;

    SceneObject? _window;

    public void Ask()
    {
        _window?.Destroy();
        _window = root.AddRect("ParentalGate");
        _window.Rect.Fill();
        var veil = _window.AddRect("Veil").Add<Surface>();
        veil.Rect.Fill();
        veil.Look = new PlateLook(Ink.Dark.WithAlpha(150), 0);
        var paper = _window.AddRect("Paper").Add<Surface>();
        paper.Rect.Size = new(Width, 360);
        paper.Look = new PaperLook();

        var random = root.World.Random;
        // The upper bound of Next is exclusive, hence the 1 added.
        int a = random.Next(1, Largest + 1), b = random.Next(1, Largest + 1);
        StartDialog.Write(paper.Object, "parental_control_title", 34, Weight.Black, Ink.Dark).Rect.Place(Margin, 36, Width - 2 * Margin, 48);
        Write(paper.Object, $"{a}+{b} =", 56, Ink.Dark).Rect.Place(Margin, 110, Width - 2 * Margin, 80);

        // For 3+4 these are 1 to 18 without 7. The numbers differ from each other, so the three
        // taken after the shuffle never repeat or equal the sum.
        int[] wrong = [.. Enumerable.Range(1, 2 * Largest).Where(number => number != a + b)];
        random.Shuffle(wrong);
        int[] choices = [a + b, .. wrong[..(Answers - 1)]];
        // Without this second shuffle the right answer would stand first every time.
        random.Shuffle(choices);
        float width = (Width - 2 * Margin - (Answers - 1) * Space.Normal) / Answers;
        for (int i = 0; i < Answers; i++)
        {
            // Copied in each pass, because a callback that read i would find its value after the
            // loop, 4, which is past the last choice.
            int choice = choices[i];
            Press(paper.Object, choice.ToString(CultureInfo.InvariantCulture), Glaze.Sea, () => Answer(choice == a + b)).Rect.Place(Margin + i * (width + Space.Normal), 240, width, 76);
        }
        Press(paper.Object, "×", Glaze.Coral, Close).Rect.Place(Width - 50, -18, 68, 68);
    }

    void Answer(bool right)
    {
        if (!right)
        {
            Ask();
            return;
        }
        Close();
        passed();
    }

    /// <summary>
    /// The × button ends here, without the passed action.
    /// </summary>
    void Close() => _window?.Destroy();

    static Button Press(SceneObject parent, string text, Glaze glaze, Action pressed)
    {
        var tile = StartDialog.Tile(parent, text, glaze, pressed);
        Write(tile.Object, text, 34, glaze.Text).Rect.Fill(0, 0, 0, Edge.Button);
        return tile;
    }

    static Text Write(SceneObject parent, string content, float size, SKColor color)
    {
        var text = parent.AddRect("Text").Add<Text>();
        (text.Content, text.Size, text.Weight, text.Color, text.Alignment) = (content, size, Weight.Black, color, Alignment.Center);
        return text;
    }
}
