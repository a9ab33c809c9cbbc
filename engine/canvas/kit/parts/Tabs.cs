namespace Mercavia.Engine;

/// <summary>
/// A few things of which one is chosen: the tile of the chosen one slides along a hollow. Tabs may each have a page, of which only the
/// chosen one's shows; without pages they choose a value. More of them than there is room for scroll.
/// </summary>
public sealed partial class Tabs : Component
{
    readonly List<Tab> _tabs = new();
    ToggleGroup _group = null!;
    SceneObject _marker = null!;

    public Tabs() => Changed = new Signal<int>(this);

    /// <summary>Tells the tab that was chosen, whoever chose it.</summary>
    public Signal<int> Changed { get; }

    public int Count => _tabs.Count;

    /// <summary>−1 while none is chosen.</summary>
    public int Selected
    {
        get => _tabs.FindIndex(tab => tab.Toggle.IsOn);
        set => _tabs[value].Toggle.IsOn = true;
    }

    public Tab this[int index] => _tabs[index];

    /// <summary>Chooses one, and tells of it even if it was chosen already, so that its page can be filled anew.</summary>
    public void SwitchToTab(int index)
    {
        if (index == Selected)
            Changed.Raise(index);
        else
            Selected = index;
    }

    /// <summary>The first one follows the last.</summary>
    public void SwitchNext()
    {
        if (Count > 0)
            SwitchToTab((Selected + 1) % Count);
    }

    /// <summary>Chooses one without telling anybody.</summary>
    public void SetSilently(int index)
    {
        foreach (var (i, tab) in _tabs.Index())
            tab.Toggle.SetSilently(i == index);
        Arrange(moving: false);
    }

    internal void Build()
    {
        Object.Add<Surface>().Look = new HollowLook(Radius.Button, Paper.Line);
        _group = Object.Add<ToggleGroup>();
        BuildView();
        _marker = Kit.Surface(_line, new TileLook(Glaze.Sea, Radius.Field, Edge.Small, Gloss: false)).Object;
        _marker.Active = false;
        Rect.SizeChanged += () => Arrange(moving: false);
    }

    /// <summary>Adds a tab; the first one is chosen. Its picture stands before the name, or over it where the tabs are high.</summary>
    public Tab Add(Phrase name, Picture art = default)
    {
        int index = _tabs.Count;
        var toggle = _line.AddRect("Tab").Add<Toggle>();
        if (name.Key is { } key)
            toggle.Object.Name = key;
        StateSkin.On(
            toggle.Object,
            static state =>
                (state & (ControlState.Hover | ControlState.Selected)) == ControlState.Hover ? new PlateLook(Paper.White.Faint(.4f)) : null,
            Radius.Field
        );
        var face = toggle.Object.AddRect("Face");
        face.Rect.Fill(Air, 0, Air, Edge.Small);
        Art? picture = null;
        if (!art.IsNone)
            (picture = Kit.Art(face, art)).Shadow = null;
        var text = Kit.Text(face, TextStyle.Strong).Aligned(Alignment.Center);
        var tab = new Tab(toggle, text, picture);
        _tabs.Add(tab);
        name.Tell(text, words =>
        {
            text.Content = words;
            Arrange(moving: false);
        });
        toggle.SetSilently(index == 0);
        toggle.Group = _group;
        toggle.Changed.Keep(on =>
        {
            Arrange(moving: true);
            if (on)
                Changed.Raise(index);
        });
        Arrange(moving: false);
        return tab;
    }

    /// <summary>Adds a tab with a page, which takes the room below the tabs. Place them first.</summary>
    public SceneObject AddPage(Phrase name, Picture art = default)
    {
        var page = Object.Parent!.AddRect("Page");
        page.Rect.Fill(0, Rect.Height * Rect.Pivot.Y - Rect.AnchoredPosition.Y + Space.Gutter, 0, 0);
        Add(name, art).Page = page;
        Arrange(moving: false);
        return page;
    }

    void Color()
    {
        foreach (var tab in _tabs)
            if (tab.Toggle.IsOn)
                tab.Text.On(Glaze.Sea);
            else
                (tab.Text.Color, tab.Text.Relief) = (Ink.Text, null);
    }
}

/// <summary>One of the <see cref="Tabs"/>.</summary>
public sealed class Tab
{
    Badge? _badge;

    internal Tab(Toggle toggle, Text text, Art? art) => (Toggle, Text, Art) = (toggle, text, art);

    public Toggle Toggle { get; }

    public Text Text { get; }

    public Art? Art { get; }

    /// <summary>Shows while the tab is chosen.</summary>
    public SceneObject? Page { get; internal set; }

    /// <summary>Over the corner of the tab, for what waits there. Made on first use.</summary>
    public Badge Badge => _badge ??= Kit.Badge(Toggle.Object);
}
