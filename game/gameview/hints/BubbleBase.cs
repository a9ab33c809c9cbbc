using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>A speech bubble.</summary>
public interface IBubble
{
    void Show();

    void Hide();

    /// <summary>Says something else. What it says already isn't written again.</summary>
    void SetTextLocaleKey(LocaleKey key);
}

/// <summary>Grows while its words are written, letter by letter. Its tail points at where its object stands, unless something lies between.</summary>
public abstract class BubbleBase : Component, IBubble
{
    const float Height = 50,
        Margin = 18,
        SignSize = 36,
        SignGap = 6;

    /// <summary>Seconds for a letter; two lines are written side by side.</summary>
    readonly float _animationSpeed = .01f;

    Surface _body = null!;
    Text _text = null!;
    Icon _sign = null!;
    IRxLocale? _lastRxLocale;

    /// <summary>Whose words they are, where he stands too far away to be pointed at.</summary>
    public PlayerColor Speaker
    {
        private get;
        set => (field, _sign.Picture, _sign.Tone) = (value, value.Sign(), value.Glaze().Light);
    } = PlayerColor.Undefined;

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    public void SetTextLocaleKey(LocaleKey key)
    {
        if (_lastRxLocale?.Key == key)
            return;
        if (_lastRxLocale == null)
            Disposable.Create(() => _lastRxLocale?.Dispose()).AddTo(this);
        _lastRxLocale = Localization.ReplaceRxLocale(key, _lastRxLocale);
        _lastRxLocale.Subscribe(Write);
    }

    /// <summary>Puts body and words onto a canvas.</summary>
    protected void Build(SceneObject canvas)
    {
        _body = Kit.Surface(canvas, null!);
        _body.TakesHits = false;
        _text = Kit.Text(_body.Object, TextStyle.Label with { Color = SKColors.White });
        _sign = Kit.Icon(_body.Object, default, SignSize).At(0, .5f, Margin - 4, 0);
        // The body leaves the margin on the other side.
        _text.KeepsSide = true;
    }

    // Whoever speaks now may stand elsewhere.
    protected override void OnEnable()
    {
        if (_lastRxLocale != null)
            Write(_lastRxLocale.CurrentValue);
    }

    /// <summary>Where the middle of the bubble belongs, from whoever speaks.</summary>
    protected abstract Vector2 FindPlace(Vector2 size);

    /// <param name="place">As it was found.</param>
    protected virtual bool CanPoint(Vector2 place) => true;

    void Write(string words)
    {
        _text.Fill(TextStart, 0, 0, 0);
        var place = FindPlace(new Vector2(WidthOf(words), Height));
        _body.Look = new SpeechLook(CanPoint(place) ? -place : null);
        _body.Rect.At(.5f, .5f, place.X, -place.Y, 0, Height, new Vector2(.5f));
        StopRoutines();
        if (Object.ActiveInHierarchy)
            StartRoutine(AnimateText(words));
        else
            Say(words);
    }

    /// <summary>The body is never larger than what it says.</summary>
    void Say(string words)
    {
        _text.Content = words;
        _body.Rect.Width = WidthOf(words);
    }

    float WidthOf(string words) => World.Fonts.Measure(words, _text.Size, _text.Weight) + TextStart + Margin;

    float TextStart => Speaker == PlayerColor.Undefined ? Margin : Margin - 4 + SignSize + SignGap;

    IEnumerator AnimateText(string words)
    {
        float speed = words.Contains('\n') ? _animationSpeed / 2 : _animationSpeed;
        for (float time = 0; time < words.Length * speed; time += World.Clock.Delta)
        {
            int letters = Math.Min(words.Length, 1 + (int)(time / speed));
            Say(words[..letters]);
            float size = MathF.Sqrt((float)letters / words.Length);
            _body.Rect.LocalScale = new Vector3(size, size, 1);
            yield return null;
        }
        Say(words);
        _body.Rect.LocalScale = Vector3.One;
    }
}

/// <summary>The bubble of a pawn.</summary>
public sealed class SpriteBubble : BubbleBase
{
    public const string TemplateName = "SpriteBubbleHintPrefab";

    /// <summary>Over the head of a pawn: beside it stand names.</summary>
    static readonly Vector3 Place = new(0, .82f, 0);

    /// <summary>The water that the cells enclose: its middle, and from there to its corners, in units of the world.</summary>
    static readonly Vector2 Basin = new(0, -.2f),
        BasinSize = new(6.3f, 3);

    /// <summary>Round whoever speaks: his face, and the arrow over it.</summary>
    static readonly Vector2 Clearance = new(34, 62);

    /// <summary>The nearest place in the basin where no name, house, pawn, clock or money is covered.</summary>
    protected override Vector2 FindPlace(Vector2 size)
    {
        const float Step = .1f;
        var head = Head;
        Vector2 half = size * CellShape.Unit / 2,
            room = half + Clearance * CellShape.Unit;
        var places =
            from x in Enumerable.Range(-(int)(BasinSize.X / Step), 2 * (int)(BasinSize.X / Step) + 1)
            from y in Enumerable.Range(-(int)(BasinSize.Y / Step), 2 * (int)(BasinSize.Y / Step) + 1)
            let offset = new Vector2(x, y) * Step
            where (MathF.Abs(offset.X) + half.X) / BasinSize.X + (MathF.Abs(offset.Y) + half.Y) / BasinSize.Y <= 1
            let way = Basin + offset - head
            where MathF.Abs(way.X) > room.X || MathF.Abs(way.Y) > room.Y
            where LocationBackground.IsFree(Basin + offset, half)
            select way;
        return places.DefaultIfEmpty(Basin - head).MinBy(way => way.LengthSquared()) / CellShape.Unit;
    }

    Vector2 Head => new Vector2(Transform.Position.X, Transform.Position.Y) + new Vector2(Place.X, Place.Y);

    /// <summary>Else it would seem to speak for the money that lies there.</summary>
    protected override bool CanPoint(Vector2 place) =>
        Enumerable.Range(0, 21).All(step => LocationBackground.IsFree(Head + place * CellShape.Unit * step / 20, Vector2.Zero));

    /// <param name="parent">What goes with a pawn.</param>
    public void AttachTo(IParent parent) => Object.SetParent(parent.Transform.Object, keepWorldPlace: false);

    [Template(TemplateName, OnBoard = true)]
    static void BuildTemplate(SceneObject root)
    {
        var paper = root.AddRect("Bubble");
        paper.Transform.LocalPosition = Place;
        paper.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        var canvas = paper.Add<Canvas>();
        (canvas.FollowsCamera, canvas.Layer, canvas.Order) = (false, DrawingLayers.Signs, 600);
        root.Add<SpriteBubble>().Build(paper);
    }
}

/// <summary>The bubble of a player's panel.</summary>
public sealed class RectBubble : BubbleBase
{
    /// <summary>From whoever speaks to the bubble.</summary>
    const float Distance = 52;

    /// <summary>Towards the middle of the screen there is always room.</summary>
    protected override Vector2 FindPlace(Vector2 size) =>
        new((World.Camera.ToShare(Transform.Position).X > .5f ? -1 : 1) * (Distance + size.X / 2), 0);

    public static RectBubble AddTo(SceneObject canvas)
    {
        var bubble = canvas.Add<RectBubble>();
        bubble.Build(canvas);
        return bubble;
    }
}
