using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Stands in for contents that aren't there: there is nothing yet, they are on their way, or they failed to come. Each time it has a
/// picture, a sentence, and for whoever can do something about it a button.
/// </summary>
public sealed class Placeholder : Component
{
    /// <summary>Seconds that contents may take before anybody is told to wait: quick ones come without a flicker.</summary>
    public const float Patience = .4f;

    Blank _empty = null!;
    Blank? _loading,
        _failed;
    Tween? _patience;

    /// <summary>What it stands in for, hidden while the placeholder shows.</summary>
    public SceneObject? Contents { get; set; }

    internal void Build(Phrase words, ReadOnlySpan<Picture> art) => _empty = Blank.Add(Object, words, art);

    /// <summary>Adds the next step of whoever finds nothing here.</summary>
    public TileButton Offer(Glaze glaze, Phrase caption, Picture icon = default) => _empty.Offer(glaze, caption, icon);

    /// <summary>The contents have come. Without any it says so.</summary>
    public void ShowEmpty(bool isEmpty) => Show(isEmpty ? _empty : null);

    /// <summary>What it says without contents may change while it stands.</summary>
    public void SayEmpty(Phrase words) => _empty.Words.Say(words);

    /// <summary>Contents have been asked for. Until that takes long, what was there before stays.</summary>
    public void ShowLoading(Phrase words = default, Picture art = default)
    {
        if (_patience != null || _loading?.Object.Active == true)
            return;
        _loading ??= MakeLoading(art.IsNone ? Emoji.GameDie : art);
        _loading.Words.Say(words);
        _empty.Object.Active = false;
        _failed?.Object.Active = false;
        _patience = World.Tweens.Sequence(this).Call(Patience, () => Show(_loading));
    }

    /// <summary>The contents didn't come; the button asks for them again.</summary>
    public void ShowFailure(Phrase words, Phrase again, Action retry, Picture art = default)
    {
        if (_failed == null)
        {
            _failed = Blank.Add(Object, default, art.IsNone ? Emoji.RingBuoy : art);
            _failed.Offer(Glaze.Sea, default, Symbol.ArrowClockwiseBold);
        }
        _failed.Words.Say(words);
        _failed.Button!.Say(again);
        _failed.Button.Clicked.Set(retry);
        Show(_failed);
    }

    Blank MakeLoading(Picture art)
    {
        var loading = Blank.Add(Object, default);
        Kit.Spinner(loading.Stage, art, 96).At(.5f, 1, 0, -12);
        return loading;
    }

    void Show(Blank? blank)
    {
        _patience?.Kill();
        _patience = null;
        bool isNew = blank?.Object.Active == false;
        foreach (var each in (Blank?[])[_empty, _loading, _failed])
            each?.Object.Active = each == blank;
        if (Contents.Alive())
            Contents.Active = blank == null;
        if (isNew)
            blank!.Appear();
    }

    /// <summary>One of the things that it can say: the picture takes the height that words and button leave it.</summary>
    sealed class Blank : Component
    {
        const float StageWidth = 240,
            StageHeight = 176,
            /// <summary>A smaller picture would tell nothing.</summary>
            LeastStage = .35f,
            MostWidth = 620,
            ButtonWidth = 400;

        SceneObject _foot = null!;
        OpacityGroup _fade = null!;

        public SceneObject Stage { get; private set; } = null!;

        public Text Words { get; private set; } = null!;

        public TileButton? Button { get; private set; }

        public static Blank Add(SceneObject parent, Phrase words, params ReadOnlySpan<Picture> art)
        {
            var blank = parent.AddRect("Blank").Add<Blank>().Fill();
            blank._fade = blank.Object.Add<OpacityGroup>();
            blank.Stage = blank.Object.AddRect("Stage");
            if (art.Length > 0)
                Kit.Surface(blank.Stage, new GlowLook(SKColors.White.Faint(.9f))).At(.5f, .5f, 0, 0, 340, 340).TakesHits = false;
            AddArt(blank.Stage, art);
            blank._foot = blank.Object.AddRect("Foot");
            var column = blank._foot.Add<ColumnLayout>();
            (column.Spacing, column.Alignment) = (Space.Normal, Alignment.Center);
            blank._foot.Add<SizeFitter>().FitsHeight = true;
            blank.Words = Kit.Body(blank._foot, words).Aligned(Alignment.Center);
            blank._foot.Rect.At(.5f, 0, 0, 0, MostWidth, 0).SizeChanged += blank.Arrange;
            blank.Rect.SizeChanged += blank.Arrange;
            blank.Arrange();
            blank.Object.Active = false;
            return blank;
        }

        /// <summary>The first one stands before the others.</summary>
        static void AddArt(SceneObject stage, ReadOnlySpan<Picture> art)
        {
            (float X, float Y, float Size)[] places = art.Length switch
            {
                1 => [(0, 0, 168)],
                2 => [(-34, -10, 148), (66, 34, 104)],
                _ => [(0, -8, 150), (-94, 12, 106), (94, 12, 106)],
            };
            for (int i = Math.Min(art.Length, places.Length) - 1; i >= 0; i--)
                Kit.Art(stage, art[i], places[i].Size).At(.5f, .5f, places[i].X, places[i].Y);
        }

        public TileButton Offer(Glaze glaze, Phrase caption, Picture icon)
        {
            Button = Kit.Button(_foot, glaze, caption, icon).Sized(ButtonWidth, 72);
            Arrange();
            return Button;
        }

        public void Appear()
        {
            _fade.Opacity = 0;
            _fade.FadeTo(1, Pace.Change).Alone();
        }

        void Arrange()
        {
            float width = Math.Min(MostWidth, Rect.Width - 2 * Space.Wide),
                foot = _foot.Rect.Height,
                room = Rect.Height - 2 * Space.Normal - foot - Space.Small,
                size = Math.Min(1, room / StageHeight);
            Stage.Active = size >= LeastStage;
            float stage = Stage.Active ? StageHeight * size + Space.Small : 0,
                top = (Rect.Height - stage - foot) / 2;
            Stage.Rect.At(.5f, 0, 0, top, StageWidth, StageHeight).LocalScale = new Vector3(size, size, 1);
            _foot.Rect.AnchoredPosition = new Vector2(0, -top - stage);
            _foot.Rect.Width = width;
            Button?.Rect.Width = Math.Min(ButtonWidth, width);
        }
    }
}
