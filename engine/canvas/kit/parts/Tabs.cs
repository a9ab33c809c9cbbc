using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Pages to choose from: the tile of the chosen one slides along a hollow.</summary>
public sealed class Tabs : Component
{
    const float Margin = 6;

    readonly List<(Toggle Toggle, Text Text)> _tabs = new();
    ToggleGroup _group = null!;
    SceneObject _marker = null!;

    public Tabs() => Changed = new Signal<int>(this);

    /// <summary>Tells the page that was chosen, whoever chose it.</summary>
    public Signal<int> Changed { get; }

    public int Count => _tabs.Count;

    public int Selected
    {
        get => _tabs.FindIndex(tab => tab.Toggle.IsOn);
        set => _tabs[value].Toggle.IsOn = true;
    }

    /// <summary>The words on a tab, to bind or change them.</summary>
    public Text this[int index] => _tabs[index].Text;

    internal void Build()
    {
        Object.Add<Surface>().Look = new HollowLook(Radius.Button, Paper.Line);
        _group = Object.Add<ToggleGroup>();
        _marker = Kit.Surface(Object, new TileLook(Glaze.Sea, Radius.Field, Edge.Small, Gloss: false)).Object;
        _marker.Active = false;
        Rect.SizeChanged += () => Arrange(moving: false);
    }

    /// <summary>Adds a page; the first one is chosen.</summary>
    public Text Add(Phrase name)
    {
        int index = _tabs.Count;
        var toggle = Object.AddRect("Tab").Add<Toggle>();
        StateSkin.On(
            toggle.Object,
            static state =>
                (state & (ControlState.Hover | ControlState.Selected)) == ControlState.Hover ? new PlateLook(Paper.White.Faint(.4f)) : null,
            Radius.Field
        );
        var text = Kit.Text(toggle.Object, TextStyle.Strong, name).Aligned(Alignment.Center).Fill(10, 0, 10, Edge.Small);
        _tabs.Add((toggle, text));
        toggle.SetSilently(index == 0);
        toggle.Group = _group;
        toggle.Changed.Keep(on =>
        {
            Arrange(moving: true);
            if (on)
                Changed.Raise(index);
        });
        Arrange(moving: false);
        return text;
    }

    void Arrange(bool moving)
    {
        if (_tabs.Count == 0)
            return;
        float width = (Rect.Width - 2 * Margin) / _tabs.Count,
            height = Rect.Height - 2 * Margin;
        for (int i = 0; i < _tabs.Count; i++)
            _tabs[i].Toggle.Rect.Place(Margin + i * width, Margin, width, height);
        if (moving && ActiveAndEnabled)
            // The letters change while the tile passes under them.
            World.Tweens.Sequence(this).Call(Pace.Change / 2, Color);
        else
            Color();
        int selected = Selected;
        _marker.Active = selected >= 0;
        if (selected < 0)
            return;
        var place = new Vector2(Margin + selected * width, -Margin);
        _marker.Rect.Place(moving ? _marker.Rect.AnchoredPosition.X : place.X, Margin, width, height);
        if (moving && ActiveAndEnabled)
            _marker.Rect.SlideTo(place, Pace.Change).Alone();
    }

    void Color()
    {
        foreach (var (toggle, text) in _tabs)
            if (toggle.IsOn)
                text.On(Glaze.Sea);
            else
                (text.Color, text.Relief) = (Ink.Text, null);
    }
}
