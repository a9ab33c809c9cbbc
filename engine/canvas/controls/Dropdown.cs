namespace Mercavia.Engine;

/// <summary>
/// Chooses one of several options from a list that opens over everything else. The open list hangs below the control as
/// "Dropdown List", "Viewport", "Content"; the content's first child is a hidden row, the options follow.
/// </summary>
public class Dropdown : Selectable, IPointerClick, ISubmit, ICancel
{
    /// <summary>How far the list rises above the canvas of its control, and so above all that lies beside it there.</summary>
    const int Lift = 5_000;

    readonly List<DropdownOption> _options = new();
    SceneObject? _list,
        _outside;
    int _value;

    public Dropdown() => Changed = new Signal<int>(this);

    /// <summary>Tells the index of the new choice, whoever made it.</summary>
    public Signal<int> Changed { get; }

    public IReadOnlyList<DropdownOption> Options => _options;

    /// <summary>The chosen option; an index that there isn't becomes the nearest one.</summary>
    public int Value
    {
        get => _value;
        set => Set(value, silently: false);
    }

    /// <summary>Shows the chosen option.</summary>
    public Text? Caption
    {
        get;
        set
        {
            field = value;
            UpdateCaption();
        }
    }

    public Image? CaptionPicture
    {
        get;
        set
        {
            field = value;
            UpdateCaption();
        }
    }

    /// <summary>Makes the list as large as it may get, placed against the control, with an object "Viewport" that holds "Content".</summary>
    public Template? ListTemplate { get; set; }

    /// <summary>Makes a row with a <see cref="DropdownItem"/> on its root.</summary>
    public Template? ItemTemplate { get; set; }

    public bool IsOpen => _list.Alive();

    /// <summary>The list opened or closed.</summary>
    public event Action<bool>? OpenChanged;

    /// <summary>What holds the rows of the open list.</summary>
    protected SceneObject? ListContent => _list?.Child("Viewport")?.Child("Content");

    public void SetSilently(int value) => Set(value, silently: true);

    public void SetOptions(IEnumerable<DropdownOption> options)
    {
        _options.Clear();
        _options.AddRange(options);
        _value = Near(_value);
        UpdateCaption();
    }

    public void SetOptions(IEnumerable<string> texts) => SetOptions(texts.Select(text => new DropdownOption(text)));

    int Near(int value) => Math.Clamp(value, 0, Math.Max(0, _options.Count - 1));

    void Set(int value, bool silently)
    {
        value = Near(value);
        if (value == _value)
            return;
        _value = value;
        UpdateCaption();
        if (!silently)
            Changed.Raise(value);
    }

    /// <summary>Writes the chosen option into the control again.</summary>
    public void UpdateCaption()
    {
        var option = _value < _options.Count ? _options[_value] : null;
        if (Caption.Alive())
            Caption.Content = option?.Text ?? "";
        if (CaptionPicture.Alive())
            CaptionPicture.Sprite = option?.Picture;
    }

    public void Show()
    {
        if (IsOpen || !ActiveAndEnabled || ListTemplate == null || ItemTemplate == null)
            return;
        var list = _list = CreateList(ListTemplate);
        if (ListContent is not { } content)
        {
            Hide();
            throw new InvalidOperationException($"The list of \"{Object.Name}\" has no \"Viewport\" with \"Content\".");
        }
        var hidden = ItemTemplate.Build(World, content, "Item");
        hidden.Active = false;
        for (int i = 0; i < _options.Count; i++)
            Fill(CreateItem(ItemTemplate), i);
        PutOnTop(list);
        Fit(list, content);
        OpenChanged.Raise(World, true);
    }

    public void Hide()
    {
        if (_list == null)
            return;
        var (list, outside) = (_list, _outside);
        _list = _outside = null;
        // Keys go on where they opened the list.
        if (World.Selection.Current?.IsWithin(list) == true && Object.ActiveInHierarchy)
            World.Selection.Select(Object, World.Selection.ByPointer);
        list.Destroy();
        outside?.Destroy();
        OpenChanged.Raise(World, false);
    }

    /// <summary>Makes the list, still without rows.</summary>
    protected virtual SceneObject CreateList(Template template)
    {
        var list = template.Instantiate(Object);
        list.Name = "Dropdown List";
        return list;
    }

    /// <summary>Makes the row of one option.</summary>
    protected virtual DropdownItem CreateItem(Template template) => template.Instantiate<DropdownItem>(ListContent!);

    void Fill(DropdownItem item, int index)
    {
        var option = _options[index];
        item.Object.Name = $"Item {index}: {option.Text}";
        if (item.Label != null)
            item.Label.Content = option.Text;
        if (item.Picture != null)
            item.Picture.Sprite = option.Picture;
        if (item.Toggle is not { } toggle)
            return;
        toggle.SetSilently(index == _value);
        // A click on the chosen one switches it off and chooses it again.
        toggle.Changed.Add(_ => Choose(index));
        if (index == _value && !World.Selection.ByPointer)
            World.Selection.Select(toggle.Object);
    }

    void Choose(int index)
    {
        Value = index;
        Hide();
    }

    void PutOnTop(SceneObject list)
    {
        var top = Object;
        for (var o = Object; o != null; o = o.Parent)
            if (o.Get<Canvas>() != null)
                top = o;
        var canvas = Object.GetInParents<Canvas>();
        string layer = canvas?.Layer ?? Drawing.DefaultLayer;
        int order = (canvas?.Order ?? 0) + Lift;
        _outside = top.AddRect("Dropdown Outside");
        _outside.Rect.Fill();
        Raise(_outside, layer, order);
        _outside.Add<HitArea>();
        _outside.Add<PointerEvents>().Add(PointerKind.Click, _ => Hide());
        Raise(list, layer, order + 1);
    }

    static void Raise(SceneObject o, string layer, int order)
    {
        var canvas = o.GetOrAdd<Canvas>();
        canvas.Layer = layer;
        canvas.Order = order;
        canvas.Masked = false;
    }

    /// <summary>No larger than its rows need, on the side of the control where there is room, with the chosen row in view.</summary>
    void Fit(SceneObject list, SceneObject content)
    {
        var rect = list.Rect;
        World.Layout.Rebuild(rect);
        // Names that are cut in the control can be read here.
        float more = content
            .GetAllInChildren<DropdownItem>()
            .Select(static item => item.Label)
            .OfType<Text>()
            .Select(label => World.Fonts.Measure(label.Content, label.Size, label.Weight) + 2 - label.Rect.Width)
            .DefaultIfEmpty()
            .Max();
        if (more > 0)
        {
            rect.Width += more;
            World.Layout.Rebuild(rect);
        }
        float spare = content.Parent!.Rect.Height - content.Rect.Height;
        if (spare > 0)
            rect.Height -= spare;
        if (_outside!.Rect is var window && window.TryToLocal(rect.WorldCorners[0], out var corner) && corner.Y < window.Min.Y)
        {
            rect.Pivot = rect.Pivot with { Y = 1 - rect.Pivot.Y };
            (rect.AnchorMin, rect.AnchorMax) = (
                rect.AnchorMin with
                {
                    Y = 1 - rect.AnchorMax.Y,
                },
                rect.AnchorMax with
                {
                    Y = 1 - rect.AnchorMin.Y,
                }
            );
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = -rect.AnchoredPosition.Y };
        }
        if (list.GetInChildren<ScrollView>() is { } scroll && _options.Count > 1)
            scroll.VerticalPosition = 1 - _value / (_options.Count - 1f);
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        // A click between the rows comes up here too.
        if (e.Button == PointerButton.Left && !(IsOpen && e.Target?.IsWithin(_list!) == true))
            OnSubmit();
    }

    public virtual void OnSubmit()
    {
        if (IsOpen)
            Hide();
        else if (CanInteract)
            Show();
        else
            return;
        World.Selection.TellAnswered(this);
    }

    bool ICancel.CanCancel => IsOpen;

    void ICancel.OnCancel() => Hide();

    protected override void OnDisable()
    {
        Hide();
        base.OnDisable();
    }
}
