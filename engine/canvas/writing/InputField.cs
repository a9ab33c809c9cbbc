using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// A text that the user writes. It takes the keys while it is selected, until Enter or Escape. What code puts into it is taken as it
/// is; what is typed or pasted passes <see cref="Kind"/> and <see cref="Checks"/> character by character.
/// </summary>
public partial class InputField : Selectable, ISelectedUpdate, ISubmit, ICancel, ITyping
{
    const char NoWidth = '\u200B';

    readonly TextEditor _editor = new();
    readonly InputKeys _keys;

    /// <summary>What stood here when the writing began.</summary>
    string _found = "";
    InputCaret? _caret;

    public InputField()
    {
        Cursor = Cursor.Text;
        _keys = new InputKeys(this, _editor);
        Changed = new Signal<string>(this);
        Submitted = new Signal<string>(this);
        Ended = new Signal<string>(this);
    }

    /// <summary>Tells another text, whoever wrote it.</summary>
    public Signal<string> Changed { get; }

    /// <summary>The user said that the text is finished.</summary>
    public Signal<string> Submitted { get; }

    /// <summary>The field gives the keys back, for whatever reason.</summary>
    public Signal<string> Ended { get; }

    /// <summary>What was written.</summary>
    public string Content
    {
        get => _editor.Text;
        set => Set(value, silently: false);
    }

    /// <summary>Shows the text.</summary>
    public Text? Label
    {
        get;
        set
        {
            field = value;
            value?.Rect.SizeChanged += Show;
            Show();
        }
    }

    /// <summary>Shows while nothing is written.</summary>
    public SceneObject? Placeholder
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Draws the caret and the selection; made on first use when there is none.</summary>
    public InputCaret? CaretLine
    {
        get => _caret;
        set
        {
            _caret = value;
            if (value != null)
                value.Field = this;
        }
    }

    public InputKind Kind { get; set; }

    /// <summary>Asked one after another about every typed character.</summary>
    public List<CharacterCheck> Checks { get; } = new();

    /// <summary>How many characters can be typed; 0 sets no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>Enter begins a new line; Enter with Ctrl submits.</summary>
    public bool Multiline
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>The field takes the keys.</summary>
    public bool Typing { get; private set; }

    /// <summary>Where typing goes on, as an index of <see cref="Content"/>.</summary>
    public int Caret
    {
        get => _editor.Caret;
        set
        {
            _editor.Caret = value;
            Show();
        }
    }

    public int SelectionStart => _editor.Start;

    public int SelectionEnd => _editor.End;

    public void SetSilently(string text) => Set(text, silently: true);

    void Set(string? text, bool silently)
    {
        text ??= "";
        if (text == _editor.Text)
            return;
        _editor.Set(text);
        Show();
        if (!silently)
            Changed.Raise(text);
    }

    /// <summary>Takes the keys, as after a click.</summary>
    public void Edit()
    {
        if (!ActiveAndEnabled || !CanInteract)
            return;
        if (World.Selection.Current != Object)
            World.Selection.Select(Object);
        if (!Typing)
            _found = Content;
        Typing = true;
        UpdateState();
        Show();
    }

    /// <summary>Gives the keys back.</summary>
    public void EndEdit()
    {
        if (!Typing)
            return;
        Typing = false;
        UpdateState();
        Show();
        Ended.Raise(Content);
    }

    /// <summary>Writes at the caret, as if it was typed.</summary>
    public void Type(string text)
    {
        string old = Content,
            rest = old[.._editor.Start] + old[_editor.End..];
        int start = _editor.Start,
            at = start;
        for (int i = 0; i < text.Length; i++)
        {
            bool pair = char.IsHighSurrogate(text[i]) && i + 1 < text.Length;
            if (MaxLength > 0 && rest.Length + (pair ? 2 : 1) > MaxLength)
                break;
            char letter = Check(rest, at, text[i]);
            string written =
                letter == '\0' ? ""
                : pair ? $"{letter}{text[i + 1]}"
                : $"{letter}";
            rest = rest.Insert(at, written);
            at += written.Length;
            if (pair)
                i++;
        }
        // A refused character doesn't take the selection with it.
        if (at > start)
            Edited(() => _editor.Replace(rest[start..at]));
    }

    char Check(string text, int index, char letter)
    {
        if (letter == '\r' || (char.IsControl(letter) && !(letter == '\n' && Multiline)))
            return '\0';
        letter = Kind.Check(text, index, letter);
        foreach (var check in Checks.ToArray())
            if (letter != '\0')
                letter = check(text, index, letter);
        return letter;
    }

    /// <summary>Does something to text or caret, and tells when the text changed.</summary>
    internal void Edited(Action edit)
    {
        string old = Content;
        edit();
        Show();
        if (Content != old)
            Changed.Raise(Content);
    }

    void Show()
    {
        if (Placeholder.Alive())
            Placeholder.Active = Content.Length == 0;
        if (!Label.Alive())
            return;
        Label.Tags = false;
        Label.Overflow = Overflow.Show;
        Label.Wrap = Multiline;
        // A line break at the very end opens a line only when something stands on it.
        Label.Content = Content.EndsWith('\n') ? Content + NoWidth : Content;
        if (!Typing)
        {
            Label.Shift = Vector2.Zero;
            return;
        }
        if (!_caret.Alive())
            CaretLine = InputCaret.Behind(Label);
        Label.KeepInView(Caret);
        _caret!.Restart();
    }

    /// <summary>Where the caret is in the window, in pixels, so that the system can show its suggestions there.</summary>
    SKRect ITyping.CaretArea
    {
        get
        {
            if (!Label.Alive())
                return default;
            var caret = Label.CaretAt(Caret);
            Vector2 Pixel(float x, float y) => World.Camera.ToScreen(new Vector3(Label.Rect.ToWorld(new Vector2(x, -y)), 0));
            var (a, b) = (Pixel(caret.Left, caret.Top), Pixel(caret.Right, caret.Bottom));
            return new SKRect(a.X, a.Y, b.X, b.Y);
        }
    }

    protected override bool ShowsPointerFocus => true;

    protected override void OnDisable()
    {
        EndEdit();
        base.OnDisable();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        if (World.Selection.Current != Object)
            return;
        if (!World.Selection.ByPointer)
            _editor.SelectAll();
        Edit();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        EndEdit();
    }

    /// <summary>The caret takes steps until it stands at the end of the text.</summary>
    public override bool TakesStep(Vector2 way) =>
        Typing && (way.Y != 0 ? Multiline : SelectionStart != SelectionEnd || Caret != (way.X < 0 ? 0 : Content.Length));

    void ISubmit.OnSubmit() => Edit();

    /// <summary>Where nothing has been written, there is nothing to end.</summary>
    bool ICancel.CanCancel => Typing && Content != _found;

    void ICancel.OnCancel() => EndEdit();

    void ISelectedUpdate.OnSelectedUpdate()
    {
        if (Typing)
            _keys.Update(World);
    }
}
