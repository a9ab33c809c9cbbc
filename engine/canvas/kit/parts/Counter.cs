namespace Mercavia.Engine;

/// <summary>
/// Chooses how many of something, between a minus and a plus: "3/12". Held down they go on faster and faster; the wheel and the keys + and −
/// count too.
/// </summary>
public sealed class Counter : Component, IScroll
{
    int _value,
        _max;

    public Counter() => Changed = new Signal<int>(this);

    /// <summary>Tells the new number, whoever set it. Another range, which may cut it, tells nobody.</summary>
    public Signal<int> Changed { get; }

    public HoldButton Minus { get; private set; } = null!;

    public HoldButton Plus { get; private set; } = null!;

    public Text Text { get; private set; } = null!;

    /// <summary>How many there are.</summary>
    public int Max
    {
        get => _max;
        set
        {
            _max = value;
            if (!Set(_value))
                Show();
        }
    }

    public int Value
    {
        get => _value;
        set
        {
            if (Set(value))
                Changed.Raise(_value);
        }
    }

    /// <summary>Says "3/12" instead of "3".</summary>
    public bool ShowsMax
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = true;

    /// <summary>No more can be added for now, although there are more: what they are for is complete.</summary>
    public bool Full
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public bool Interactable
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = true;

    public void SetSilently(int value) => Set(value);

    internal void Build(int max, int value)
    {
        (_max, _value) = (max, Math.Clamp(value, 0, max));
        // The wheel turns over the number, too.
        Object.Add<HitArea>();
        Minus = Kit.HoldButton(Object, Glaze.Coral, Symbol.MinusBold);
        Plus = Kit.HoldButton(Object, Glaze.Leaf, Symbol.PlusBold);
        Text = Kit.Text(Object, TextStyle.Name).Aligned(Alignment.Center);
        Minus.Clicked.Keep(() => Count(-1));
        Plus.Clicked.Keep(() => Count(1));
        Rect.SizeChanged += Arrange;
        Arrange();
    }

    void Arrange()
    {
        float size = Rect.Height;
        Minus.At(0, .5f, 0, 0, size, size);
        Plus.At(1, .5f, 0, 0, size, size);
        Text.Fill(size + 4, 0, size + 4, 0).Size = size * .34f + 6;
        Show();
    }

    void Count(int step)
    {
        if (step < 0 ? Minus.CanInteract : Plus.CanInteract)
            Value += step;
    }

    bool Set(int value)
    {
        value = Math.Clamp(value, 0, _max);
        if (value == _value)
            return false;
        _value = value;
        Show();
        return true;
    }

    void Show()
    {
        string both = $"{_value}/{_max}";
        // Where there's no room for both, the choice matters more.
        bool isLong = World.Fonts.Measure(both, Text.Size, Text.Weight) * .75f > Text.Rect.Width;
        Text.Content = ShowsMax && !isLong ? both : $"{_value}";
        Minus.Interactable = Interactable && _value > 0;
        Plus.Interactable = Interactable && !Full && _value < _max;
    }

    bool HasFocus => World.Selection.Current is { } o && (o == Minus.Object || o == Plus.Object);

    protected override void OnUpdate()
    {
        if (!HasFocus)
            return;
        foreach (char letter in World.Input.Keyboard.Text)
            if (letter is '+' or '-' or '−')
                Count(letter == '+' ? 1 : -1);
    }

    /// <summary>In a list the wheel scrolls, until somebody has begun to count.</summary>
    void IScroll.OnScroll(PointerEvent e)
    {
        if (!HasFocus && Object.GetInParents<ScrollView>() is { } list)
            World.Pointers.SendUp(list.Object, PointerKind.Scroll, e);
        else if (e.Wheel.Y != 0)
            Count(Math.Sign(e.Wheel.Y));
    }
}
