using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>How somebody stands to a thing, as its tile shows it.</summary>
public enum ItemMark
{
    None,

    /// <summary>It is his already.</summary>
    Owned,

    /// <summary>He wears it now.</summary>
    InUse,

    /// <summary>He hasn't got it yet.</summary>
    Locked,

    /// <summary>It was a prize, and lies here no more.</summary>
    Taken,
}

/// <summary>A thing to own, on a tile in the glaze of its grade. It can be pressed where somebody listens.</summary>
public sealed class Item : Exhibit
{
    /// <summary>From the corners to what is marked there.</summary>
    const float Corner = 6;

    const float TickSize = 30,
        LockSize = 44,
        CountHeight = 28,
        FootHeight = 32,
        CountLetters = 20;

    Surface _picture = null!,
        _dots = null!;
    OpacityGroup _tile = null!;
    Surface? _tick;
    Art? _lock;
    Text? _count,
        _foot;
    string _long = "";
    Phrase _short;

    /// <summary>What it shows, when it was told all at once.</summary>
    public Thing? Thing { get; private set; }

    public Picture Picture
    {
        set => ShowPicture(value.Load(World));
    }

    /// <summary>The same for one of many: it may come some frames later.</summary>
    public Picture LatePicture
    {
        set
        {
            // Nor does a frame wait until it is painted.
            _picture.CanWait = true;
            value.Bring(this, ShowPicture);
        }
    }

    public override Glaze Glaze
    {
        get;
        set
        {
            field = value;
            base.Glaze = Mark == ItemMark.Locked ? Glaze.Slate : value;
        }
    } = Glaze.Shell;

    /// <summary>One to five; 0 shows none.</summary>
    public int Dots
    {
        get;
        set
        {
            field = value;
            ShowDots(Skin.Worn);
        }
    }

    public ItemMark Mark
    {
        get;
        set
        {
            field = value;
            Glaze = Glaze;
            Chosen = value == ItemMark.InUse;
            _tile.Opacity = value == ItemMark.Taken ? .5f : 1;
            bool ticked = value is ItemMark.Owned or ItemMark.InUse or ItemMark.Taken;
            if (ticked && _tick == null)
                _tick = Kit.Tick(Object, Glaze.Leaf).Place(Corner, Corner, TickSize, TickSize);
            _tick?.Object.Active = ticked;
            // It sinks with the tile, but keeps its colours where that is faded.
            _tick?.Object.SetParent(value == ItemMark.Taken ? Object : Face, keepWorldPlace: false);
            if (value == ItemMark.Locked)
                _lock ??= Kit.Art(Face, Emoji.Locked, LockSize);
            _lock?.Object.Active = value == ItemMark.Locked;
            ArrangeCount();
        }
    }

    public bool Owned
    {
        get => Mark == ItemMark.Owned;
        set => Mark = value ? ItemMark.Owned : ItemMark.None;
    }

    /// <summary>The word for what came only just now; empty shows nothing.</summary>
    public string News
    {
        get;
        set
        {
            field = value;
            if (value.Length > 0 || Object.Child("Badge") != null)
                Badge.Content = value;
            ArrangeCount();
        }
    } = "";

    /// <summary>How many there are, as "×12"; empty shows nothing.</summary>
    public string Count
    {
        get => _long;
        set => ShowCount(value, "");
    }

    /// <summary>A line below the tile, for a name or a chance. Made on first use; it needs room there.</summary>
    public Text Foot
    {
        get
        {
            if (_foot != null)
                return _foot;
            _foot = Kit.Text(Object, TextStyle.Tiny with { Size = CountLetters, Color = Ink.Dark }).Aligned(Alignment.Center);
            (_foot.Rect.AnchorMin, _foot.Rect.AnchorMax, _foot.Rect.Pivot) = (Vector2.Zero, new(1, 0), new(.5f, 1));
            (_foot.Rect.SizeDelta, _foot.Rect.AnchoredPosition) = (new(Space.Tight, FootHeight), Vector2.Zero);
            Get<Hint>()!.Foot = _foot;
            return _foot;
        }
    }

    /// <summary>Shows a thing in place of another one; the picture may come some frames later. Marks stay.</summary>
    public void Show(Thing thing)
    {
        Thing = thing;
        (Glaze, Dots, LatePicture) = (thing.Glaze, thing.Dots, thing.Picture);
        ShowCount(thing.Count, thing.ShortCount);
    }

    /// <summary>How many there are, and the same in short for where that has no room.</summary>
    public void ShowCount(string count, Phrase brief)
    {
        (_long, _short) = (count, brief);
        ArrangeCount();
    }

    internal void Build(Glaze glaze)
    {
        var ground = Object.AddRect("Tile");
        ground.Rect.Fill();
        _tile = ground.Add<OpacityGroup>();
        var skin = Dress(glaze, ground);
        (skin.Radius, skin.Gloss) = (Radius.Button, false);
        _picture = Kit.Surface(Face, new ItemLook(null)).Fill();
        _dots = Kit.Surface(Face, new DotsLook(0, default, default)).Fill();
        _picture.TakesHits = _dots.TakesHits = false;
        Glaze = glaze;
        skin.Dress(worn =>
        {
            _picture.Opacity = worn == Glaze.Slate ? Kit.OffOpacity : 1;
            ShowDots(worn);
        });
        Rect.SizeChanged += ArrangeCount;
        Object.Add<Hint>().Bubble = ground => Thing?.Story is { } story ? ThingBubble.Make(ground, Thing, story()) : null;
    }

    void ShowPicture(Sprite? sprite) => _picture.Look = new ItemLook(sprite, Thing?.Zoom ?? 1, Thing?.IsView == true);

    void ShowDots(Glaze worn) =>
        _dots.Look =
            worn == Glaze.Slate
                ? new DotsLook(Dots, worn.Text, SKColors.White.Faint(.5f))
                : new DotsLook(Dots, SKColors.White, worn.Edge.Faint(.5f));

    /// <summary>The count has the upper right corner for itself; what else is marked there goes to the left.</summary>
    void ArrangeCount()
    {
        bool isCounted = _long.Length > 0;
        float size = isCounted ? TickSize + 4 : LockSize;
        _lock?.At(isCounted ? 0 : 1, 0, isCounted ? Corner - 2 : -Corner, isCounted ? 2 : Corner, size, size);
        if (News.Length > 0)
            // It stands out only so far that neighbours keep theirs.
            Badge.Rect.At(isCounted ? 0 : 1, 0, isCounted ? -Corner : Corner, -Corner, Badge.Rect.Width, Badge.Rect.Height);
        if (_count == null)
        {
            if (!isCounted)
                return;
            var plate = Kit.Surface(Face, new PlateLook(Ink.Dark.Faint(.8f), CountHeight / 2));
            _count = Kit.Text(plate.Object, TextStyle.Tiny with { Size = CountLetters }).Aligned(Alignment.Center).Fill(6, 0, 6, 0);
        }
        var tag = _count.Object.Parent!;
        tag.Active = isCounted;
        bool isMarked = _tick?.Object.Active == true || _lock?.Object.Active == true;
        float room = Rect.Width - 2 * Corner - (isMarked ? TickSize + 2 : 0);
        float Need(string words, float margin) => World.Fonts.Measure(words, CountLetters, Weight.Extra) + margin;
        _count.Say(!_short.IsEmpty && Need(_long, 14) > room ? _short : _long);
        float width = Math.Min(room, Need(_count.Content, 18)),
            // On a small tile the word for new takes the whole upper edge.
            top = News.Length > 0 && Badge.Rect.Width + width > Rect.Width ? CountHeight - Corner : Corner;
        tag.Rect.At(1, 0, -Corner, top, width, CountHeight);
    }
}
