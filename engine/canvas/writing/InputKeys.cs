using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Turns keys into what an <see cref="InputField"/> does.</summary>
sealed class InputKeys(InputField field, TextEditor editor)
{
    readonly KeyRepeat _repeat = new();

    public static bool Shift(World world) => Down(world, Key.LeftShift, Key.RightShift);

    static bool Down(World world, Key left, Key right) => world.Input.Keyboard[left].Down || world.Input.Keyboard[right].Down;

    public void Update(World world)
    {
        var keys = world.Input.Keyboard;
        bool shift = Shift(world);
        // Ctrl with the right Alt is how some systems report that key alone.
        bool command = (Down(world, Key.LeftCtrl, Key.RightCtrl) || Down(world, Key.LeftMeta, Key.RightMeta)) && !keys[Key.RightAlt].Down;
        if (keys.Text.Length > 0)
            field.Type(keys.Text);
        if (command)
            Command(world);
        bool Pressed(Key key) => _repeat.Pressed(world, key);
        int right = field.Content.RunsLeft(field.Caret) ? -1 : 1;
        if (Pressed(Key.Left))
            Move(() => editor.Step(-right, command, shift));
        if (Pressed(Key.Right))
            Move(() => editor.Step(right, command, shift));
        if (Pressed(Key.Up))
            Move(() => editor.MoveTo(Beside(-1), shift));
        if (Pressed(Key.Down))
            Move(() => editor.MoveTo(Beside(1), shift));
        if (keys[Key.Home].Pressed)
            Move(() => editor.MoveTo(command ? 0 : Line().First, shift));
        if (keys[Key.End].Pressed)
            Move(() => editor.MoveTo(command ? field.Content.Length : Line().Last, shift));
        if (Pressed(Key.Backspace))
            field.Edited(() => editor.Delete(-1, command));
        if (Pressed(Key.Delete))
            field.Edited(() => editor.Delete(1, command));
        if (keys[Key.Enter].Pressed || keys[Key.NumpadEnter].Pressed)
            Enter(command);
        else if (keys[Key.Escape].Pressed)
        {
            // Where nothing has been written, the window may close with it.
            if (field.World.Selection.CanCancel)
                field.World.Selection.Cancel();
            else
                field.EndEdit();
        }
    }

    void Move(Action move) => field.Edited(move);

    void Enter(bool command)
    {
        if (field.Multiline && !command)
        {
            field.Type("\n");
            return;
        }
        // First out of the field: whoever hears of the text may want to write the next one.
        field.EndEdit();
        // A box that came meanwhile is answered first.
        if (!Reach.IsCovered(field))
            field.Submitted.Raise(field.Content);
    }

    void Command(World world)
    {
        var keys = world.Input.Keyboard;
        if (keys[Key.A].Pressed)
            Move(editor.SelectAll);
        if ((keys[Key.C].Pressed || keys[Key.X].Pressed) && editor.Selected.Length > 0)
        {
            world.Clipboard.Text = editor.Selected;
            if (keys[Key.X].Pressed)
                field.Edited(() => editor.Replace(""));
        }
        if (keys[Key.V].Pressed)
            field.Type(world.Clipboard.Text);
    }

    /// <summary>The place a line above or below the caret; the very beginning or end where there is no line.</summary>
    int Beside(int direction)
    {
        if (field.Label is not { } label)
            return field.Caret;
        var caret = label.CaretAt(field.Caret);
        float y = caret.MidY + direction * caret.Height;
        if (y < label.CaretAt(0).Top)
            return 0;
        return y > label.CaretAt(field.Content.Length).Bottom ? field.Content.Length : label.IndexAt(new Vector2(caret.Left, y));
    }

    (int First, int Last) Line() => field.Label?.LineAround(field.Caret) ?? (0, field.Content.Length);
}
