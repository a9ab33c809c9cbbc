using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>A speech bubble that writes its words letter by letter. Its tail points at where its object stands, from the side.</summary>
public sealed class Bubble : Component
{
    /// <summary>The bubble of a pawn.</summary>
    public const string TemplateName = "SpriteBubbleHintPrefab";

    /// <summary>Seconds for a letter; two lines are written side by side.</summary>
    const float AnimationSpeed = .01f;

    const float Height = 50, Margin = 18;

    /// <summary>From whoever speaks to the bubble.</summary>
    const float Distance = 52;

    Surface _body = null!;
    Text _text = null!;
    IRxLocale? _locale;

    /// <summary>Says something else. What it says already isn't written again.</summary>
    public void SetTextLocaleKey(LocaleKey key)
    {
        if (_locale?.Key == key)
            return;
        if (_locale == null)
            Disposable.Create(() => _locale?.Dispose()).AddTo(this);
        _locale = Localization.ReplaceRxLocale(key, _locale);
        _locale.Subscribe(Write);
    }

    /// <summary>Builds the bubble on a canvas.</summary>
    public static Bubble AddTo(SceneObject parent)
    {
        var bubble = new Bubble();
        var body = bubble._body = Kit.Surface(parent, new SpeechLook(OnLeft: false));
        body.TakesHits = false;
        bubble._text = Kit.Text(body.Object, TextStyle.Label with { Color = SkiaSharp.SKColors.White }, "").Fill(Margin, 0, 0, 0);
        return (Bubble)parent.Add(bubble);
    }

    protected override void OnEnable()
    {
        if (_locale != null)
            Write(_locale.CurrentValue);
    }

    void Write(string words)
    {
        float width = World.Fonts.Measure(words, _text.Size, _text.Weight) + 2 * Margin;
        bool isLeft = World.Camera.ToShare(Transform.Position).X > .75f;
        _body.Look = new SpeechLook(isLeft);
        _body.Rect.At(.5f, .5f, isLeft ? -Distance : Distance, 0, width, Height, new Vector2(isLeft ? 1 : 0, .5f));
        StopRoutines();
        if (Object.ActiveInHierarchy)
            StartRoutine(Type(words));
    }

    IEnumerator Type(string words)
    {
        float speed = words.Contains('\n') ? AnimationSpeed / 2 : AnimationSpeed;
        for (float time = 0; time < words.Length * speed; time += World.Clock.Delta)
        {
            _text.Content = words[..(int)(time / speed)];
            yield return null;
        }
        _text.Content = words;
    }

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var paper = root.AddRect("Bubble");
        // At the head of the pawn.
        paper.Transform.LocalPosition = new Vector3(0, .5f, 0);
        paper.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        var canvas = paper.Add<Canvas>();
        (canvas.FollowsCamera, canvas.Layer, canvas.Order) = (false, DrawingLayers.Signs, 600);
        AddTo(paper);
    }
}
