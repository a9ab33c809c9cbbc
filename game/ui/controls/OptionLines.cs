using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Options under one another on a page. One call makes a line with its control, shows the present value and says how another one is set:
/// nothing else needs to know of the option. What it returns shows a value that changed elsewhere.
/// </summary>
public sealed class OptionLines
{
    readonly SceneObject _page;
    readonly IUIBinder _binder;
    readonly int _window;

    /// <param name="window">Number of the window, which names the controls.</param>
    public OptionLines(SceneObject page, IUIBinder binder, int window)
    {
        (_page, _binder, _window) = (page, binder, window);
        var column = page.GetOrAdd<ColumnLayout>();
        (column.StretchesWidth, column.Alignment, column.Spacing) = (true, Alignment.Upper, Space.Hair);
    }

    /// <param name="source">Tells of the control to whoever listens to all of them.</param>
    public LabelToggle AddSwitch(Picture icon, Phrase name, bool value, Action<bool> set, Phrase line = default, EventSource? source = null)
    {
        var setting = Kit.Setting(_page, name, line, icon);
        var toggle = Kit.Toggle<LabelToggle>(setting.Control, value);
        toggle.Text = setting.Title;
        toggle.Changed.Keep(set);
        if (source is { } kind)
            toggle.BindSource(_binder, kind, _window);
        return toggle;
    }

    /// <param name="describe">Writes the value beside the slider.</param>
    public LabelSliderWithValue AddSlider(
        Picture icon,
        Phrase name,
        (float Min, float Max) range,
        float value,
        Action<float> set,
        Func<float, string> describe
    )
    {
        var setting = Kit.Setting(_page, name, default, icon);
        var slider = Kit.Slider<LabelSliderWithValue>(setting.Control, range.Min, range.Max, value);
        slider.Text = setting.Title;
        slider.ValueText = Kit.Text(setting.Control, TextStyle.Strong).Beside().Aligned(Alignment.Right).Sized(84, 40);
        slider.Describe = describe;
        slider.Changed.Keep(set);
        return slider;
    }

    /// <summary>One of a few values, all in sight.</summary>
    public Tabs AddChoice<T>(
        Picture icon,
        Phrase name,
        T value,
        Action<T> set,
        IReadOnlyList<(T Value, Phrase Name)> values,
        EventSource? source = null
    )
    {
        var tabs = Kit.Tabs(Add(icon, name)).Sized(300, 60);
        foreach (var (i, (_, word)) in values.Index())
        {
            var toggle = tabs.Add(word).Toggle;
            if (source is { } kind)
                toggle.BindSource(_binder, kind, i);
        }
        tabs.SetSilently(values.Index().First(item => Equals(item.Item.Value, value)).Index);
        tabs.Changed.Keep(chosen => set(values[chosen].Value));
        return tabs;
    }

    /// <summary>One of many values.</summary>
    public Dropdown AddList(Picture icon, Phrase name, IReadOnlyList<string> values, int value, Action<int> set, EventSource? source = null)
    {
        var list = Kit.DropDown(Add(icon, name), [.. values]).Sized(300, 62);
        list.SetSilently(value);
        list.Changed.Keep(set);
        if (source is { } kind)
            list.BindSource(_binder, kind, _window);
        return list;
    }

    /// <summary>Fills a list again whenever the language changes.</summary>
    public static void RefillInOtherLanguages(Component list, Action fill)
    {
        void OnLanguageChange(LanguageInfo language) => fill();
        Localization.OnLanguageChange += OnLanguageChange;
        Disposable.Create(() => Localization.OnLanguageChange -= OnLanguageChange).AddTo(list);
    }

    /// <summary>A value that another window or a question changes.</summary>
    public TileButton AddButton(Picture icon, Phrase name, Phrase caption, Action act, Phrase line = default, EventSource? source = null)
    {
        var button = Kit.Button(Add(icon, name, line), Glaze.Shell, caption).Sized(300, 64);
        button.Clicked.Keep(act);
        if (source is { } kind)
            button.BindSource(_binder, kind, _window);
        return button;
    }

    /// <summary>A key of the game.</summary>
    /// <param name="choose">Lets the player press another one.</param>
    public RebindButton AddKey(Picture icon, Phrase name, IKeyController key, Action choose)
    {
        var button = Kit.Button<RebindButton>(Add(icon, name), Glaze.Shell, default).Sized(140, 62);
        button.SetKey(key);
        button.Clicked.Keep(choose);
        return button;
    }

    /// <summary>Brings back the values that everybody begins with.</summary>
    public TileButton AddReset(Action reset)
    {
        var place = _page.AddRect("Reset");
        place.Rect.Size = new(0, 74);
        var button = Kit.Button(place, Glaze.Shell, Locales.GameUI.OptionsTxtResetToGeneralValueButton)
            .At(1, .5f, -Space.Tight, 0, 300, 64);
        button.Clicked.Keep(reset);
        return button;
    }

    /// <summary>A line with room for any control.</summary>
    public SceneObject Add(Picture icon, Phrase name, Phrase line = default) => Kit.Setting(_page, name, line, icon).Control;
}
