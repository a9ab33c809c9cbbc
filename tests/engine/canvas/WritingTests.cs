/*
 * Drives a text field with simulated keys, mouse and clipboard and checks its content, caret,
 * selection and events. Every test builds a Desk, gets a field from Make and selects it with the
 * mouse, since typing goes nowhere before that. Type and With send the input and step the desk, so
 * the result can be asserted right after.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public class WritingTests
{
    static InputField Make(Desk desk, float width = 300, float height = 40)
    {
        var o = desk.Box("field", 20, 20, width, height);
        var field = o.Add<InputField>();
        field.Label = o.AddRect("text").Add<Text>();
        field.Label.Rect.Fill();
        field.Placeholder = o.AddRect("placeholder");
        return field;
    }

    static void Type(Desk desk, string text)
    {
        desk.World.Input.Keyboard.Type(text);
        desk.Step();
    }

    /// <summary>
    /// The modifier is released again, or it would change the meaning of all later keys.
    /// </summary>
    static void With(Desk desk, Key held, Key key)
    {
        desk.World.Input.Keyboard[held].Set(true);
        desk.Tap(key);
        desk.World.Input.Keyboard[held].Set(false);
        desk.Step();
    }

    [Fact]
    public void A_person_writes_corrects_and_submits()
    {
        using var desk = new Desk();
        var field = Make(desk);
        var diary = new List<string>();
        field.Changed.Add(text => diary.Add(text));
        field.Submitted.Add(text => diary.Add($"submit {text}"));
        field.Ended.Add(text => diary.Add($"end {text}"));
        Type(desk, "lost");
        desk.Click(field.Object);
        Assert.True(desk.World.Selection.Typing);
        Type(desk, "Hallo 👍🏽");
        Assert.False(field.Placeholder!.Active);
        // The thumb and its skin tone are two code points, yet one Backspace removes both.
        // Ctrl+Left then jumps to the start of the word, so the x lands before the H, which Delete
        // takes.
        desk.Tap(Key.Backspace);
        With(desk, Key.LeftCtrl, Key.Left);
        Type(desk, "x");
        desk.Tap(Key.Delete);
        // Selects "allo ", which the next letter replaces in one reported change.
        With(desk, Key.LeftShift, Key.End);
        Type(desk, "!");
        Assert.Equal(["Hallo 👍🏽", "Hallo ", "xHallo ", "xallo ", "x!"], diary);
        diary.Clear();
        // Enter ends the edit before it submits, and what is typed afterwards is lost.
        desk.Tap(Key.Enter);
        Type(desk, "lost");
        Assert.Equal(["end x!", "submit x!"], diary);
        Assert.Equal(("x!", false), (field.Label!.Content, desk.World.Selection.Typing));
    }

    [Fact]
    public void Code_sets_what_it_likes_and_typing_passes_the_checks()
    {
        using var desk = new Desk();
        var field = Make(desk);
        var told = new List<string>();
        field.Changed.Add(told.Add);
        field.MaxLength = 6;
        // A check returns the letter to take, or '\0' to drop it. Text set by code passes
        // unchecked, so the hyphen of "ab-cd" stays.
        field.Checks.Add((_, _, letter) => char.IsLetterOrDigit(letter) ? letter : '\0');
        field.Checks.Add((_, _, letter) => char.ToUpperInvariant(letter));
        field.Content = "ab-cd";
        field.Content = "ab-cd";
        field.SetSilently("-");
        desk.Click(field.Object);
        desk.World.Clipboard.Text = "a b\nc1234";
        With(desk, Key.LeftCtrl, Key.A);
        // Space and line break are dropped without using up length: abc1234 is left, and the limit
        // of 6 cuts the 4.
        With(desk, Key.LeftCtrl, Key.V);
        Assert.Equal("ABC123", field.Content);
        With(desk, Key.LeftShift, Key.Left);
        // A refused letter leaves the selected 3 alone, so the cut still finds it.
        Type(desk, "?");
        With(desk, Key.LeftCtrl, Key.X);
        Assert.Equal(("ABC12", "3"), (field.Content, desk.World.Clipboard.Text));
        Assert.Equal(["ab-cd", "ABC123", "ABC12"], told);
    }

    /// <summary>
    /// A minus is taken only in front. Decimals turn a comma into a point and refuse a second one,
    /// so "1,5.5-" gives 1.55. Text on a single line loses tabs and breaks but keeps angle
    /// brackets.
    /// </summary>
    [Theory]
    [InlineData(InputKind.Integer, "-1a2-3.4", "-1234")]
    [InlineData(InputKind.Decimal, "1,5.5-", "1.55")]
    [InlineData(InputKind.Decimal, ".x5", ".5")]
    [InlineData(InputKind.Text, "a\tb\n<b>", "ab<b>")]
    public void Kinds_take_their_characters(InputKind kind, string typed, string expected)
    {
        using var desk = new Desk();
        var field = Make(desk);
        field.Kind = kind;
        desk.Click(field.Object);
        Type(desk, typed);
        Assert.Equal(expected, field.Content);
    }

    [Fact]
    public void The_mouse_places_the_caret_and_selects()
    {
        using var desk = new Desk();
        var field = Make(desk);
        field.Content = "one two three";
        desk.Step();
        Vector2 Place(int index)
        {
            // One unit inside the left edge of the letter, so that a press puts the caret before
            // it.
            var box = field.Label!.BoxOf(index);
            return desk.World.Camera.ToScreen(new Vector3(field.Label.Rect.ToWorld(new Vector2(box.Left + 1, -box.MidY)), 0));
        }
        desk.Point(Place(4));
        desk.Press();
        Assert.Equal(4, field.Caret);
        desk.Point(Place(7));
        desk.Release();
        Assert.Equal((4, 7), (field.SelectionStart, field.SelectionEnd));
        desk.Step(30);
        desk.Point(Place(9));
        // Index 9 lies in "three"; the double click selects the word and the typed 3 replaces it.
        for (int i = 0; i < 2; i++)
        {
            desk.Press();
            desk.Release();
        }
        Type(desk, "3");
        Assert.Equal("one two 3", field.Content);
        var next = desk.Box("next", 20, 100, 100, 50).Add<Button>();
        desk.Tap(Key.Tab);
        Assert.Equal((next.Object, false), (desk.World.Selection.Current, field.Typing));
        With(desk, Key.LeftShift, Key.Tab);
        Assert.Equal((0, 9, true), (field.SelectionStart, field.SelectionEnd, field.Typing));
        desk.Point(new Vector2(800, 800));
        desk.Press();
        Assert.False(field.Typing);
    }

    [Theory]
    [InlineData(Alignment.Left, "a long text that needs much more room than it has")]
    [InlineData(Alignment.Right, "a long text that needs much more room than it has")]
    [InlineData(Alignment.Right, "טקסט ארוך שצריך הרבה יותר מקום ממה שיש לו כאן")]
    public void The_caret_of_a_long_text_stays_in_view(Alignment alignment, string text)
    {
        using var desk = new Desk();
        var field = Make(desk);
        field.Label!.Alignment = alignment;
        field.Content = text;
        desk.Click(field.Object);
        var caret = field.Object.Find("InputField Caret")!;
        Assert.NotNull(caret);
        foreach (var key in new[] { Key.Home, Key.End, Key.Home })
        {
            desk.Tap(key);
            // The field spans 20 to 320 across, with a tenth for rounding.
            Assert.InRange(desk.World.Selection.CaretArea!.Value.Left, 19.9f, 320.1f);
        }
        Assert.Equal(0, field.Caret);
        // Hebrew lies above 'z' and runs leftwards, so there Left leads to the next index.
        desk.Tap(alignment == Alignment.Right && text[0] > 'z' ? Key.Left : Key.Right);
        Assert.Equal(1, field.Caret);
        field.EndEdit();
        Assert.Equal(Vector2.Zero, field.Label.Shift);
    }

    [Fact]
    public void Lines_are_walked_up_and_down_and_long_texts_follow_the_caret()
    {
        using var desk = new Desk();
        var field = Make(desk, 300, 80);
        field.Label!.Alignment = Alignment.UpperLeft;
        field.Multiline = true;
        desk.Click(field.Object);
        Type(desk, "abc\n\nabc\n");
        Assert.Equal(9, field.Caret);
        var seen = new List<int>();
        // The lines start at 0, 4, 5 and 9. Up goes from start to start and stays at 0 on the
        // first line.
        for (int i = 0; i < 4; i++)
        {
            desk.Tap(Key.Up);
            seen.Add(field.Caret);
        }
        Assert.Equal([5, 4, 0, 0], seen);
        desk.Tap(Key.End);
        Assert.Equal(3, field.Caret);
        With(desk, Key.LeftCtrl, Key.End);
        Assert.True(field.Label.Shift.Y < 0);
        With(desk, Key.LeftCtrl, Key.A);
        desk.Tap(Key.Delete);
        Assert.Equal(Vector2.Zero, field.Label.Shift);
    }
}
