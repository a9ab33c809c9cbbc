using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// A line of a list: a name over a smaller text, something before them (an avatar, a sign) and something at the end (an action, a
/// sum). It can be pressed and chosen.
/// </summary>
public sealed class Row : Button
{
    SceneObject? _before,
        _after;
    ColumnLayout _texts = null!;
    StateMotion? _motion;

    public Text Title { get; private set; } = null!;

    /// <summary>The smaller text below the title; hidden while it is empty.</summary>
    public Text Line { get; private set; } = null!;

    /// <summary>Holds what stands before the texts, side by side. Made on first use.</summary>
    public SceneObject Before
    {
        get
        {
            // Texts stay next to it. Without it they begin at the edge where reading begins.
            _texts.StretchesWidth = false;
            return _before ??= Slot(0);
        }
    }

    /// <summary>Holds what stands at the end, side by side. Made on first use.</summary>
    public SceneObject After => _after ??= Slot(Object.Children.Count);

    public bool Chosen
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    protected override ControlState OwnState => Chosen ? ControlState.Selected : ControlState.Rest;

    /// <summary>For lines that hold something else.</summary>
    public static Look LookOf(ControlState state) =>
        new PlateLook(
            state.HasFlag(ControlState.Selected) ? Glaze.Sea.Base
            : state.HasFlag(ControlState.Disabled) ? Glaze.Slate.Light
            : state.HasFlag(ControlState.Pressed) ? Paper.Hollow
            : state.HasFlag(ControlState.Hover) ? Paper.Warm
            : SKColors.White
        );

    internal void Build(Phrase title, Phrase line)
    {
        StateSkin.On(Object, LookOf, Radius.Field);
        var row = Object.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding, row.StretchesHeight) = (
            Alignment.Left,
            15,
            new Padding(Space.Small, 0, Space.Normal, 0),
            true
        );
        var texts = Object.AddRect("Texts");
        texts.Add<LayoutElement>().FlexibleWidth = 1;
        _texts = texts.Add<ColumnLayout>();
        (_texts.Alignment, _texts.StretchesWidth) = (Alignment.Left, true);
        Title = Kit.Text(texts, TextStyle.Strong, title);
        Line = Kit.Text(texts, TextStyle.Small, line);
        Line.Object.Active = !line.IsEmpty;
    }

    SceneObject Slot(int index)
    {
        var slot = Object.AddRect("Slot");
        slot.SiblingIndex = index;
        var row = slot.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Small);
        return slot;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _motion = StateMotion.Of(this);
        _motion.Moved += Follow;
        Follow();
    }

    protected override void OnDisable()
    {
        _motion!.Moved -= Follow;
        base.OnDisable();
    }

    void Follow()
    {
        if (Title == null)
            return;
        float on = _motion!.Selected;
        bool off = _motion.State.HasFlag(ControlState.Disabled);
        Title.Color = off ? Glaze.Slate.Text : Ink.Dark.Mix(SKColors.White, on);
        Line.Color = off ? Glaze.Slate.Text : Ink.Soft.Mix(SKColors.White, on);
        if (_before != null)
            _before.GetOrAdd<OpacityGroup>().Opacity = off ? Kit.OffOpacity : 1;
        Line.Object.Active = Line.Content.Length > 0;
        if (_after == null)
            return;
        foreach (var sign in _after.GetAllInChildren<Icon>(alsoHidden: true))
            if (sign.Tone == Ink.Idle || sign.Tone == SKColors.White)
                sign.Tone = on > .5f ? SKColors.White : Ink.Idle;
    }
}
