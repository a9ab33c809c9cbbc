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

/// <summary>Grows out of whoever speaks while its words are written, letter by letter. Its tail points from the side at where its object stands.</summary>
public abstract class BubbleBase : Component, IBubble
{
    const float Height = 50,
        Margin = 18;

    /// <summary>From whoever speaks to the bubble.</summary>
    const float Distance = 52;

    /// <summary>Seconds for a letter; two lines are written side by side.</summary>
    readonly float _animationSpeed = .01f;

    Surface _body = null!;
    Text _text = null!;
    IRxLocale? _lastRxLocale;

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
        _body = Kit.Surface(canvas, new SpeechLook(OnLeft: false));
        _body.TakesHits = false;
        _text = Kit.Text(_body.Object, TextStyle.Label with { Color = SKColors.White }).Fill(Margin, 0, 0, 0);
        // The body leaves the margin on the other side.
        _text.KeepsSide = true;
    }

    // Whoever speaks now may stand elsewhere.
    protected override void OnEnable()
    {
        if (_lastRxLocale != null)
            Write(_lastRxLocale.CurrentValue);
    }

    void Write(string words)
    {
        bool isLeft = World.Camera.ToShare(Transform.Position).X > .75f;
        _body.Look = new SpeechLook(isLeft);
        _body.Rect.At(.5f, .5f, isLeft ? -Distance : Distance, 0, 0, Height, new Vector2(isLeft ? 1 : 0, .5f));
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
        _body.Rect.Width = World.Fonts.Measure(words, _text.Size, _text.Weight) + 2 * Margin;
    }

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
    public static RectBubble AddTo(SceneObject canvas)
    {
        var bubble = canvas.Add<RectBubble>();
        bubble.Build(canvas);
        return bubble;
    }
}
