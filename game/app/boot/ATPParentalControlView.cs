using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps small children from what lies behind it with a small sum. A wrong answer brings the next one.</summary>
sealed class ATPParentalControlView(SceneObject root, Action passed)
{
    const int Answers = 4,
        Largest = 9;
    const float Width = 630,
        Height = 360,
        Margin = 40,
        Inner = Width - 2 * Margin;

    SceneObject? _window;

    public void Ask()
    {
        _window?.Destroy();
        _window = root.AddRect("ParentalControl");
        _window.Rect.Fill();
        _window.Add(new Exit(Close));
        Kit.Veil(_window);
        var paper = Kit.Panel(_window).At(.5f, .5f, 0, 0, Width, Height).Object;

        var random = root.World.Random;
        int a = random.Next(1, Largest + 1),
            b = random.Next(1, Largest + 1);
        Kit.Heading(paper, Locales.GameUI.ParentalControlTitle).Aligned(Alignment.Center).Place(Margin, 36, Inner, 48);
        Kit.Text(paper, TextStyle.Hero, $"{a}+{b} =").Aligned(Alignment.Center).Place(Margin, 110, Inner, 80);

        int[] wrong = [.. Enumerable.Range(1, 2 * Largest).Where(number => number != a + b)];
        random.Shuffle(wrong);
        int[] choices = [a + b, .. wrong[..(Answers - 1)]];
        random.Shuffle(choices);
        float width = (Inner - (Answers - 1) * Space.Normal) / Answers;
        for (int i = 0; i < Answers; i++)
        {
            int choice = choices[i];
            string number = choice.ToString(CultureInfo.InvariantCulture);
            var button = Kit.Button(paper, Glaze.Sea, number).Place(Margin + i * (width + Space.Normal), 240, width, 76);
            button.Object.Name = number;
            button.Clicked.Add(() => Answer(choice == a + b));
        }
        Kit.IconButton(paper, Glaze.Coral, Symbol.XBold, 68).At(1, 0, 18, -18).Clicked.Add(Close);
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

    void Close() => _window?.Destroy();

    /// <summary>Escape and its button on a gamepad close the window.</summary>
    sealed class Exit(Action close) : Component, ICancel
    {
        public bool CanCancel => true;

        public void OnCancel() => close();
    }
}
