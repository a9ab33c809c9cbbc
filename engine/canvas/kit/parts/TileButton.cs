using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// A button of the kit: a glazed tile with a caption, a sign, or both side by side. The letters take their size from the tile and
/// shrink before they break.
/// </summary>
public class TileButton : Button
{
    TileSkin _skin = null!;
    Text? _caption;
    Icon? _icon;
    Badge? _badge;
    bool _chosen;

    /// <summary>Of a sign beside letters, in sizes of these; and the room between them.</summary>
    const float IconSize = 1.25f,
        Gap = 10;

    /// <summary>How the tile is drawn, for what is not to look like a button.</summary>
    public TileSkin Skin => _skin;

    /// <summary>Carries whatever lies on the tile and moves with it.</summary>
    public SceneObject Face => _skin.Face;

    /// <summary>Made on first use.</summary>
    public Text Caption => _caption ??= MakeCaption();

    /// <summary>Made on first use; it stands before the caption.</summary>
    public Icon Icon => _icon ??= MakeIcon();

    /// <summary>Hangs over the upper right corner while it has something to say. Made on first use.</summary>
    public Badge Badge => _badge ??= Kit.Badge(Object);

    /// <summary>One press settles what can't be taken back: whoever tapped there on and on before it appeared has to pause first.</summary>
    public bool IsFinal { get; set; }

    /// <summary>It's final, and so dear that the focus never begins there.</summary>
    public bool Spends { get; set; }

    public virtual Glaze Glaze
    {
        get => _skin.Glaze;
        set => _skin.Glaze = value;
    }

    /// <summary>Marks the tile as the one that is chosen; it then wears <see cref="ChosenGlaze"/>.</summary>
    public bool Chosen
    {
        get => _chosen;
        set
        {
            _chosen = value;
            UpdateState();
        }
    }

    public Glaze? ChosenGlaze
    {
        get => _skin.Selected;
        set => _skin.Selected = value;
    }

    /// <summary>How large the letters may be at most to fit, as a share of their usual size.</summary>
    internal float RoomForLetters
    {
        get
        {
            if (_caption == null)
                return 1;
            float letters = LettersIn(Rect.Height),
                needed = World.Fonts.Measure(_caption.Content, letters, _caption.Weight);
            float icon = _icon == null ? 0 : letters * IconSize + Gap;
            return needed <= 0 || Rect.Width <= 0 ? 1 : Math.Min(1, (Rect.Width - 2 * Margin(letters) - icon) / needed);
        }
    }

    /// <summary>Makes the letters smaller than the tile would have them.</summary>
    internal float LetterShare
    {
        get;
        set
        {
            if (Math.Abs(field - value) < .01f)
                return;
            field = value;
            Wear(_skin.Worn);
        }
    } = 1;

    public override void OnPointerClick(PointerEvent e)
    {
        if (!(IsFinal || Spends) || e.RowBegan >= Since)
            base.OnPointerClick(e);
    }

    protected override ControlState OwnState => _chosen ? ControlState.Selected : ControlState.Rest;

    /// <summary>Letters of the look's steps that leave a button of some height its air.</summary>
    internal static float LettersIn(float height) =>
        height switch
        {
            >= 126 => 64,
            >= 96 => 42,
            >= 80 => 34,
            >= 70 => 28,
            >= 54 => 24,
            _ => 20,
        };

    /// <summary>The larger the letters, the more air beside them.</summary>
    static float Margin(float letters) => Math.Max(18, letters * .8f);

    /// <param name="ground">A part of the button that wears the tile; without one the button itself.</param>
    internal TileSkin Dress(Glaze glaze, SceneObject? ground = null)
    {
        _skin = TileSkin.On(ground ?? Object, glaze);
        _skin.Dress(Wear);
        return _skin;
    }

    /// <summary>Sets the caption. A button is called after its text, so that tests and lessons find it.</summary>
    public void Say(Phrase caption)
    {
        if (caption.Key is { } key)
            Object.Name = key;
        Caption.Say(caption);
    }

    Text MakeCaption()
    {
        AddRow();
        _caption = Kit.Text(Face, TextStyle.Strong);
        _caption.Alignment = Alignment.Center;
        Wear(_skin.Worn);
        return _caption;
    }

    Icon MakeIcon()
    {
        _icon = Kit.Icon(Face, default);
        _icon.Object.SiblingIndex = 0;
        if (_caption != null)
            AddRow();
        Wear(_skin.Worn);
        return _icon;
    }

    void AddRow()
    {
        var row = Face.GetOrAdd<RowLayout>();
        (row.Alignment, row.Spacing, row.FollowsReading) = (Alignment.Center, Gap, true);
    }

    /// <summary>Letters and signs take the colours that the glaze asks for, and their size from the tile.</summary>
    void Wear(Glaze glaze)
    {
        float letters = LettersIn(Rect.Height);
        // One line may stand out of it, two leave air above and below.
        Face.Get<RowLayout>()?.Padding = new Padding(Margin(letters), Rect.Height * .16f);
        letters *= LetterShare;
        if (_caption != null)
        {
            _caption.On(glaze);
            _caption.Size = letters;
            // On a large button two lines are easier to read than small letters.
            (_caption.Wrap, _caption.Unbroken, _caption.LineSpacing) = (Rect.Height >= 96, .7f, .9f);
        }
        if (_icon == null)
            return;
        (_icon.Tone, _icon.Relief) = (glaze.Text, glaze.DarkText ? null : new TextRelief(glaze.Edge.Faint(.7f)));
        if (_caption != null)
            _icon.Rect.Size = new Vector2(letters * IconSize);
        else
            _icon.Rect.At(.5f, .5f, 0, 0, Rect.Height * .54f, Rect.Height * .54f);
    }
}
