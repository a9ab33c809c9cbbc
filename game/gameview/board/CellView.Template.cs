/*
 * Builds a cell's scene objects and components in code. The template methods for the kinds of cell
 * only choose a width and flags; Build turns these into lights, pawn places, signs and effects and
 * gathers them in one CellView. Parts that a kind of cell lacks stay null or empty, so the code
 * that uses them has to allow for that. PlaceLabel and HangSigns come later, when the place on the
 * board is known, and move finished parts to other parents. Positions start as drawing units, with
 * y down, and become scene units on the way.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

public sealed partial class CellView
{
    /// <summary>In the drawing order above the cell's own, before its building.</summary>
    internal const int InFront = 60;

    /// <summary>
    /// Steps added to the cell's own order, not orders in themselves. With the cell at 1000, the
    /// glow is drawn at 1002, the name at 1010 and a landmark at 1052, still under what uses
    /// InFront, at 1060.
    /// </summary>
    const int OnGround = 2,
        Letters = 10,
        Standing = 50;

    /// <summary>Before the signs of all cells, which go up to 400.</summary>
    const int BeforeSigns = 420,
        OverSigns = 450;

    /// <summary>Middle of the letters on a wall, below the cell's top.</summary>
    const float OnWall = 13.4f;

    /// <summary>
    /// Here and below, null! only quiets the compiler. Build fills these fields in its initializer,
    /// so a CellView made in any other way would hold nulls.
    /// </summary>
    CellRenderer _cellRenderer = null!;

    /// <summary>What always stands here; null on cells for houses.</summary>
    CellRenderer? _landmark;

    /// <summary>
    /// Two views of one type on different pictures: the first on the highlight, the second on the
    /// cursor, which is drawn two steps higher, so both can be lit at once.
    /// </summary>
    GlowView _glowView = null!,
        _gamepadGlowView = null!;
    WarningGlowView _warningGlowView = null!;
    TextView _labelView = null!;

    /// <summary>Where the name goes at corners whose near wall is hidden by other cells.</summary>
    Dictionary<int, SceneObject> _namesAtCorners = [];

    /// <summary>
    /// Made for all kinds of cell, so it can't be null, unlike the two views of the same type
    /// below.
    /// </summary>
    BlackoutDurationView _diceNumbersView = null!;
    TrapView _trapView = null!;

    // Null where nobody can own anything.
    BlackoutDurationView? _blackoutsView,
        _rentView;
    /// <summary>
    /// This and the next four fields are filled only when Build is told that the cell can be owned.
    /// </summary>
    RentSign? _rentSign;
    NameSign? _nameSign;
    ElementView? _monopolyView;
    TournamentView? _tournamentView;
    FestivalView? _festivalView;

    /// <summary>
    /// Only the start cell has one.
    /// </summary>
    StartCellView? _startCellView;
    /// <summary>
    /// What rises over the roof for a reward on passing: two entries on the start cell, one on
    /// other corners, none elsewhere.
    /// </summary>
    EffectSettingsPair[] _effectSettingsArray = [];
    /// <summary>
    /// The outline in the cell's own space, already in scene units. The hit test walks it in order,
    /// so the order of the corners matters.
    /// </summary>
    Vector3[] _cornersArray = [];

    /// <summary>Place 0 is the middle, for a pawn that is alone; the others lie around it.</summary>
    Transform[] _slots = [];

    /// <summary>Signs that float over the roof.</summary>
    SceneObject _roof = null!;

    /// <summary>Outside the near wall, where signs hide nothing of the board that lies behind, nor seem to be a neighbour's.</summary>
    SceneObject _hanger = null!;

    /// <summary>
    /// Empty holders, all three at the foot of the building, so that what is put in them stands on
    /// the same point. The first also has an OpacityGroup.
    /// </summary>
    SceneObject _buildParent = null!,
        _saleEffectHolder = null!,
        _cardEffectHolder = null!;
    /// <summary>
    /// One for each value of the enum except the default one, which stands for no hint and so isn't
    /// a key here.
    /// </summary>
    Dictionary<CellInpuHintsGroupType, InputHelpHintDisplayer> _hintsDisplayers = [];

    /// <summary>Puts the name of a corner where it can be read.</summary>
    /// <param name="corner">Counted from 0 at the bottom; -1 between them.</param>
    public void PlaceLabel(int corner)
    {
        // Only corner cells have places, and only for corners 2 and 3. For -1, 0 or 1 the lookup
        // fails and the name stays where Build wrote it.
        if (_namesAtCorners.TryGetValue(corner, out var place))
            _labelView.Element.SetParent(place, keepWorldPlace: false);
    }

    /// <summary>Hangs signs before the cell: over its roof they would hide other cells, and lie under what stands in the basin.</summary>
    public void HangSigns()
    {
        // The rent sign moves itself. It is null on cells without an owner, as is the blackout
        // sign in the array below.
        _rentSign?.Hang(_hanger);
        foreach (var sign in new[] { _blackoutsView, _diceNumbersView })
        {
            // The number signs were built at a height over the roof, .38 or .24. That offset means
            // nothing at the hanger, so it is set to zero after the move.
            sign?.Element.SetParent(_hanger, keepWorldPlace: false);
            sign?.Element.Transform.LocalPosition = Vector3.Zero;
        }
    }

    /// <summary>
    /// Works on the two parents and not on single signs, so each sign keeps its own Active flag.
    /// The tile, the name and the building hang elsewhere and aren't touched.
    /// </summary>
    public void HideSigns() => _roof.Active = _hanger.Active = false;

    public void SetLabelColor(SKColor color) => _labelView.Color = color;

    /// <summary>
    /// Can be owned but has no landmark: the name lies on the tile, the rent goes on the near wall,
    /// and the foot is left to a building.
    /// </summary>
    [Template("CityCell", OnBoard = true)]
    static void City(SceneObject root) => Build(root, CellShape.Width, owned: true, landmark: false);

    /// <summary>
    /// The one kind with both an owner's signs and a landmark.
    /// </summary>
    [Template("ResortCell", OnBoard = true)]
    static void Resort(SceneObject root) => Build(root, CellShape.Width, owned: true, landmark: true);

    /// <summary>
    /// Nobody owns it, so the name takes the wall, where the rent would otherwise be, and the
    /// owner's signs stay null.
    /// </summary>
    [Template("SpecialCell", OnBoard = true)]
    static void Special(SceneObject root) => Build(root, CellShape.Width, owned: false, landmark: true);

    /// <summary>
    /// Passing Depth as the width is what makes this a corner: Build has no flag for it and
    /// compares widths.
    /// </summary>
    [Template("CornerCell", OnBoard = true)]
    static void Corner(SceneObject root) => Build(root, CellShape.Depth, owned: false, landmark: true);

    /// <summary>
    /// A corner that also gets the money text and the lap flag.
    /// </summary>
    [Template("StartCell", OnBoard = true)]
    static void Start(SceneObject root) => Build(root, CellShape.Depth, owned: false, landmark: true, start: true);

    /// <summary>
    /// The width must be CellShape.Width for a side cell and something greater for a corner. The
    /// roof and the lights are made before the CellView because its initializer hangs further parts
    /// on them.
    /// </summary>
    static void Build(SceneObject root, float width, bool owned, bool landmark, bool start = false)
    {
        var f = CellShape.Frame(width);
        // Does two jobs: it ends the names of the light pictures, as in HighlightCorner, and its
        // length tells the code below whether this is a corner.
        string corner = width > CellShape.Width ? "Corner" : "";
        // Corners spread the pawns by shares of the width: at a width of 100, x would be 50, 28
        // and 72. Side cells use fixed points, 22 to either side of 46. Keep the middle first,
        // since the index is the number of the slot.
        var places =
            corner.Length > 0
                ? new[] { f.P(width * .5f, 46), f.P(width * .28f, 40), f.P(width * .72f, 40), f.P(width * .28f, 96), f.P(width * .72f, 96) }
                : [f.P(46, 58), f.P(24, 46), f.P(68, 46), f.P(24, 78), f.P(68, 78)];
        // Shared by the roof, the building, the sale and the card effects, so that they line up. A
        // change here moves them all.
        var foot = f.P(width / 2, CellShape.Depth * (landmark ? .66f : .70f));
        var roof = Put(root, "Roof", foot);
        var tile = Picture(root, "Tile", null);
        var glow = Picture(root, "Glow", "board/lights/Highlight" + corner);
        var warning = Picture(root, "Warning", "board/lights/Warning" + corner);
        var cursor = Picture(root, "Cursor", "board/lights/Cursor" + corner);
        // Only the renderers are off; their objects stay active with the glow views on them.
        glow.Enabled = warning.Enabled = cursor.Enabled = false;
        // The initializer runs before Add, so the cell joins the root after its parts have been
        // made.
        root.Add(
            new CellView
            {
                _cellRenderer = Add(tile, new CellRenderer { Renderer = tile }),
                _landmark = landmark ? CreateLandmark(root) : null,
                _labelView = owned ? NameOnTile(root, f, width) : NameOnWall(root, f, width),
                _namesAtCorners =
                    corner.Length > 0
                        ? new Dictionary<int, SceneObject>
                        {
                            [2] = Spot(root, f.Ground(), width - 62, -22),
                            [3] = Spot(root, f.End(width - CellShape.Gap, 0), CellShape.Depth / 2, OnWall),
                        }
                        : [],
                _rentView = owned ? Rent(root, f, width) : null,
                _glowView = Add(glow, new GlowView { Glow = glow, Order = OnGround }),
                _warningGlowView = Add(warning, new WarningGlowView { Glow = warning, Order = OnGround + 1 }),
                _gamepadGlowView = Add(cursor, new GlowView { Glow = cursor, Order = OnGround + 2 }),
                _cornersArray = [.. CellShape.Corners(width).Select(InWorld)],
                _slots = [.. places.Select((place, i) => Put(root, $"Place{i}", place).Transform)],
                _roof = roof,
                _hanger = Put(root, "Hanger", f.P(width / 2, -36) + new SKSize(0, CellShape.Thickness + 8)),
                _buildParent = Put(root, "Building", foot).Add<OpacityGroup>().Object,
                _saleEffectHolder = Put(root, "Sale", foot),
                _cardEffectHolder = Put(root, "Card", foot),
                _diceNumbersView = Number(roof, "DiceNumber", "board/signs/DiceNumber", .38f, 0, 36, Ink.Dark, BeforeSigns),
                _blackoutsView = owned ? Number(roof, "Blackout", "board/signs/Blackout", .24f, 14, 24, SKColors.White) : null,
                _rentSign = owned ? Multiplier(roof) : null,
                _nameSign = owned ? Name(roof) : null,
                _monopolyView = owned ? Monopoly(root) : null,
                _tournamentView = owned ? Tournament(roof) : null,
                _festivalView = owned ? Festival(root, roof) : null,
                _trapView = Trap(root, f, width),
                _startCellView = start ? Money(roof) : null,
                _effectSettingsArray =
                    start ? [new(CellPassRewardType.LapsCounterIncrease, Flag(roof)), new(CellPassRewardType.DecrementBlackout, Lamp(roof))]
                    : corner.Length > 0 ? [new(CellPassRewardType.DecrementBlackout, Lamp(roof))]
                    : [],
                _hintsDisplayers = Enum.GetValues<CellInpuHintsGroupType>()
                    .Where(group => group != default)
                    .ToDictionary(group => group, group => Hint(roof, group)),
            }
        );
    }

    /// <summary>
    /// Turns y over, since drawings count down and the scene counts up, then scales: (50, 20)
    /// becomes (50, -20) times Unit.
    /// </summary>
    static Vector3 InWorld(SKPoint point) => new Vector3(point.X, -point.Y, 0) * CellShape.Unit;

    /// <summary>
    /// The place is taken as local to the parent, so a point from the cell's frame is right only
    /// under a parent that lies at the cell's origin.
    /// </summary>
    static SceneObject Put(SceneObject parent, string name, SKPoint place)
    {
        var o = parent.AddChild(name);
        o.Transform.LocalPosition = InWorld(place);
        return o;
    }

    /// <summary>A place on a plane, measured in drawing units to the right and down.</summary>
    static SceneObject Spot(SceneObject root, SKMatrix plane, float x, float y)
    {
        var place = BoardPlane.Lay(root, "Letters", plane).AddChild("Place");
        // Only y is turned over. Unlike in InWorld there is no Unit here, because the numbers are
        // already in the plane's own measure.
        place.Transform.LocalPosition = new Vector3(x, -y, 0);
        return place;
    }

    /// <summary>
    /// Makes a new child on each call. Without a picture the renderer has no sprite yet, for parts
    /// whose look is chosen later.
    /// </summary>
    static SpriteRenderer Picture(SceneObject parent, string name, string? picture, string layer = DrawingLayers.GameField)
    {
        var renderer = parent.AddChild(name).Add<SpriteRenderer>();
        renderer.Layer = layer;
        if (picture != null)
            renderer.Sprite = parent.World.Assets.Load<Sprite>(picture);
        return renderer;
    }

    /// <summary>
    /// Puts the part on the object that holds the other component and gives it back in its own
    /// type, so that it can be made and stored in one expression.
    /// </summary>
    static T Add<T>(Component beside, T part)
        where T : Component => (T)beside.Object.Add(part);

    /// <summary>
    /// The sprite is left open, as one template serves different landmarks.
    /// </summary>
    static CellRenderer CreateLandmark(SceneObject root)
    {
        var picture = Picture(root, "Landmark", null);
        // Over the owner's plinth, which is a building.
        return Add(picture, new CellRenderer { Renderer = picture, Order = Standing + 2 });
    }

    static TextView NameOnTile(SceneObject root, Iso f, float width)
    {
        // Spot counts down, so the negative value goes up the tile, to the middle of the name
        // strip. A margin of 4 and a height of 20 would give 14 up.
        var place = Spot(root, f.Ground(), width / 2, -Tiles.StripMargin - Tiles.StripHeight / 2);
        var text = BoardPlane.Write(place, 0, 0, width - 21, Tiles.StripHeight, 17.5f, Weight.Extra);
        return Add(
            text,
            new TextView
            {
                Element = text.Object,
                Text = text,
                Order = Letters,
            }
        );
    }

    static TextView NameOnWall(SceneObject root, Iso f, float width)
    {
        var place = Spot(root, f.Front(CellShape.Gap), width / 2, OnWall);
        // The same test as in Build; the two must agree on what a corner is.
        bool corner = width > CellShape.Width;
        // A corner's name gets a fixed box of 104 and larger letters, while a side cell's box
        // follows its width.
        var text = BoardPlane.Write(place, 0, 0, corner ? 104 : width - 18, CellShape.Thickness, corner ? 20 : 17, Weight.Extra);
        text.Relief = new TextRelief(Ink.Dark.Faint(.45f), 1.4f);
        return Add(
            text,
            new TextView
            {
                Element = text.Object,
                Text = text,
                Order = Letters,
                Color = SKColors.White,
            }
        );
    }

    static BlackoutDurationView Rent(SceneObject root, Iso f, float width)
    {
        var wall = Spot(root, f.Front(CellShape.Gap), width / 2, OnWall);
        // Spot calls its object Place; this gives it a name of its own, as it carries the whole
        // view.
        wall.Name = "Rent";
        var sign = Picture(wall, "Sign", null);
        // The wall's origin is at mid-width, so this lands 16 units from the left end. At a width
        // of 92 it is 16 - 46 = -30.
        sign.Transform.LocalPosition = new Vector3(16 - width / 2, 0, 0);
        // Moved 10 to the right and made narrower than the wall, to leave room for the sign on the
        // left.
        var text = BoardPlane.Write(wall, 10, 0, width - 40, CellShape.Thickness, 20.5f, Weight.Black);
        return (BlackoutDurationView)
            wall.Add(
                new BlackoutDurationView
                {
                    Element = wall,
                    Text = text,
                    FieldRenderer = sign,
                    Order = Letters,
                }
            );
    }

    /// <summary>A number on a sign over the roof.</summary>
    static BlackoutDurationView Number(
        SceneObject roof,
        string name,
        string picture,
        float height,
        float x,
        float size,
        SKColor color,
        int order = 0
    )
    {
        // The height is in scene units, but x and size are in drawing units, because OnSign scales
        // the paper they are written on.
        var sign = roof.AddChild(name);
        sign.Transform.LocalPosition = new Vector3(0, height, 0);
        sign.Active = false;
        var field = Picture(sign, "Field", picture, DrawingLayers.Signs);
        var text = OnSign(sign, x, size, color);
        // With a separate layer, SetOrder divides the cell's order by ten before adding this one.
        // For a cell at 1200 the blackout sign gets 120 and the dice number 120 + 420 = 540.
        return (BlackoutDurationView)
            sign.Add(
                new BlackoutDurationView
                {
                    Element = sign,
                    Text = text,
                    FieldRenderer = field,
                    HasSeparateLayer = true,
                    Order = order,
                    Color = color,
                }
            );
    }

    /// <summary>
    /// The scaled paper lets callers give sizes in drawing units. The box of 50 by 40 suits short
    /// numbers; callers with longer text must widen it afterwards.
    /// </summary>
    static SceneText OnSign(SceneObject sign, float x, float size, SKColor color)
    {
        var paper = sign.AddChild("Paper");
        paper.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        var text = BoardPlane.Write(paper, x, -2, 50, 40, size, Weight.Black, DrawingLayers.Signs);
        text.Color = color;
        return text;
    }

    /// <summary>
    /// Shares its height of .24 with the blackout number and the name sign, so they take the same
    /// spot over the roof.
    /// </summary>
    static RentSign Multiplier(SceneObject roof)
    {
        var sign = roof.AddChild("Multiplier");
        sign.Transform.LocalPosition = new Vector3(0, .24f, 0);
        sign.Active = false;
        return (RentSign)
            sign.Add(
                new RentSign
                {
                    Element = sign,
                    Sign = Picture(sign, "Sign", null, DrawingLayers.Signs),
                    Total = OnSign(sign, 0, 24, Ink.Text),
                }
            );
    }

    static NameSign Name(SceneObject roof)
    {
        var sign = roof.AddChild("Name");
        sign.Transform.LocalPosition = new Vector3(0, .24f, 0);
        sign.Active = false;
        var text = OnSign(sign, 0, 17.5f, Ink.Text);
        // Replaces the box that OnSign made for numbers, in which a name would have too little
        // room.
        text.Rect.Size = new Vector2(190, 30);
        return (NameSign)
            sign.Add(
                new NameSign
                {
                    Element = sign,
                    Sign = Picture(sign, "Sign", null, DrawingLayers.Signs),
                    Text = text,
                }
            );
    }

    static ElementView Monopoly(SceneObject root)
    {
        var line = Picture(root, "Monopoly", "board/lights/Monopoly");
        line.Object.Active = false;
        // One step under the glow, so a lit cell shows its glow over this line. The result isn't
        // kept, as the part lives on the object.
        Add(line, new CellRenderer { Renderer = line, Order = OnGround - 1 });
        return Add(line, new NotMirroredView { Element = line.Object });
    }

    static TournamentView Tournament(SceneObject roof)
    {
        var view = roof.AddChild("Tournament");
        // The fireworks are added while the initializer runs, so they are on the object before the
        // view that refers to them.
        return (TournamentView)view.Add(new TournamentView { Element = view, Fireworks = view.Add<FireworksView>() });
    }

    /// <summary>
    /// The flags hang on the root and the fireworks on the roof: switching the flags off leaves the
    /// fireworks alone, while HideSigns affects only the fireworks.
    /// </summary>
    static FestivalView Festival(SceneObject root, SceneObject roof)
    {
        var flags = root.AddChild("Festival");
        flags.Active = false;
        var clip = flags.AddChild("Flags").Add<VectorClip>();
        // Frames are loaded by number from Flags0 up, so the pictures must be numbered without
        // gaps up to FlagFrames. At 12 a second, 24 frames would play for two seconds, once.
        clip.Frames =
        [
            .. Enumerable.Range(0, BoardPictures.FlagFrames).Select(i => root.World.Assets.Load<Sprite>($"board/marks/Flags{i}")!),
        ];
        (clip.FramesPerSecond, clip.Loops) = (12, false);
        return (FestivalView)
            flags.Add(
                new FestivalView
                {
                    Element = flags,
                    Flags = Add(clip, new CellEffectView { Clip = clip, Order = InFront }),
                    Fireworks = roof.AddChild("Fireworks").Add<FireworksView>(),
                }
            );
    }

    static TrapView Trap(SceneObject root, Iso f, float width)
    {
        var place = Put(root, "Trap", f.P(width - 20, 66));
        var trap = Picture(place, "Picture", "board/marks/Trap");
        trap.Enabled = false;
        // A second copy of the picture, for the moment of stepping on it. It is hidden by a clear
        // colour and not by Enabled, because the animation shows it through its colour.
        var snap = Picture(place, "Snap", "board/marks/Trap");
        snap.Color = SKColors.White.WithAlpha(0);
        // Setting "show" starts the snap and clearing it goes back to Rest, whose single key makes
        // the picture clear again. The picture jumps from .2 to 1.5 of its size by .16, shakes
        // until .46 and fades from .7 to 1.
        var effect = snap
            .Object.Add<Animator>()
            .Add("Rest", new AnimationClip("Rest").Keys("Color", new Keyframe(0, SKColors.White.WithAlpha(0))))
            .Add(
                "Snap",
                new AnimationClip("Snap")
                    .Keys("Color", new(0, SKColors.White), new(.7f, SKColors.White), new(1, SKColors.White.WithAlpha(0)))
                    .Keys(
                        "LocalScale",
                        new(0, new Vector3(.2f, .2f, 1)),
                        new(.16f, new Vector3(1.5f, 1.5f, 1), Eases.OutBack),
                        new(.3f, new Vector3(1.2f, 1.2f, 1), Eases.InOutSine)
                    )
                    .Keys("LocalRotation", new(.16f, 0f), new(.22f, 14f), new(.3f, -12f), new(.38f, 8f), new(.46f, 0f))
            )
            .When("show", "Rest", "Snap")
            .When("show", "Snap", "Rest", false);
        return (TrapView)
            place.Add(
                new TrapView
                {
                    Element = place,
                    Trap = trap,
                    OnStepEffect = effect,
                    Order = InFront,
                }
            );
    }

    static StartCellView Money(SceneObject roof)
    {
        var money = roof.AddChild("Money");
        money.Active = false;
        money.Add<OpacityGroup>();
        var text = OnSign(money, 0, 42, Glaze.Sun.Light);
        text.Rect.Size = new Vector2(240, 60);
        text.Outline = new TextOutline(Ink.Dark, 5, 3);
        // The text rises, grows and fades, and is fully clear at 1.6, just when Hide is called.
        // Change these times together, or the text is cut off early or lingers unseen.
        var rise = new AnimationClip("Appear")
            .Keys("LocalPosition.Y", new(0, .3f), new(.5f, .9f, Eases.OutBack), new(1.6f, 1.1f))
            .Keys("LocalScale", new(0, new Vector3(.4f, .4f, 1)), new(.4f, Vector3.One, Eases.OutBack))
            .Keys("Opacity", new(0, 0f), new(.15f, 1f), new(1.3f, 1f), new(1.6f, 0f))
            .Call(1.6f, nameof(StartCellView.Hide));
        // The sparks hang on the roof and not on the money, so they don't rise, grow or fade with
        // it.
        return (StartCellView)
            money.Add(
                new StartCellView
                {
                    Element = money,
                    MoneyAnimation = money.Add<Animator>().Add(rise.Name, rise),
                    MoneyText = text,
                    Start = roof.AddChild("Sparks").Add<FireworksView>(),
                }
            );
    }

    /// <summary>A round is done: its flag goes up.</summary>
    static CellEffectAnimationView Flag(SceneObject roof) => Rising(roof, "Lap", "pictures/fluent-emoji/chequered-flag", -.35f);

    /// <summary>Somewhere the lights go on a turn earlier.</summary>
    static CellEffectAnimationView Lamp(SceneObject roof) => Rising(roof, "Lamp", "pictures/fluent-emoji/light-bulb", .35f);

    /// <summary>A picture that goes up over what money says there.</summary>
    static CellEffectAnimationView Rising(SceneObject roof, string name, string picture, float x)
    {
        var thing = Picture(roof, name, picture, DrawingLayers.Signs);
        // The question mark lets a picture that didn't load pass: the renderer then simply has no
        // sprite.
        thing.Sprite = thing.Sprite?.Sized(.6f);
        // Only x lasts, as the clip sets the height. The flag's -.35 and the lamp's .35 keep them
        // apart when both rise on the start cell.
        thing.Transform.LocalPosition = new Vector3(x, 0, 0);
        var clear = SKColors.White.WithAlpha(0);
        thing.Color = clear;
        var animator = thing
            .Object.Add<Animator>()
            .Add("Rest", new AnimationClip("Rest").Keys("Color", new Keyframe(0, clear)))
            .Add(
                "Rise",
                new AnimationClip("Rise")
                    .Keys("LocalPosition.Y", new(0, .7f), new(.5f, 1.35f, Eases.OutBack), new(1.4f, 1.45f))
                    .Keys("Color", new(0, clear), new(.15f, SKColors.White), new(1.1f, SKColors.White), new(1.4f, clear))
            );
        // The name must match the clip added above. There is no condition between the clips here,
        // unlike in the trap, so the view needs this name to play it.
        return Add(thing, new CellEffectAnimationView { Animator = animator, AnimationName = "Rise" });
    }

    /// <summary>Over the cursor: what pressing does here.</summary>
    static InputHelpHintDisplayer Hint(SceneObject roof, CellInpuHintsGroupType group)
    {
        // The enum value's name is part of the path, so a new or renamed value needs a picture to
        // match.
        var hint = Picture(roof, $"Hint{group}", "board/signs/Hint" + group, DrawingLayers.Signs);
        hint.Transform.LocalPosition = new Vector3(0, .36f, 0);
        hint.Object.Active = false;
        hint.Order = OverSigns;
        // Elsewhere a window tells it.
        if (group == CellInpuHintsGroupType.CellInfoWindow)
        {
            var button = Picture(hint.Object, "Button", null, DrawingLayers.Signs);
            button.Transform.LocalPosition = new Vector3(.45f, 0, 0);
            // Written on the button's object, under the hint, so it comes and goes with the hint;
            // its order is one higher to keep it legible on the button.
            var letters = OnSign(button.Object, 0, 22, Ink.Text);
            (button.Order, letters.Order) = (OverSigns, OverSigns + 1);
            Add(button, new PadButtonSign { Button = button, Letters = letters });
        }
        // The displayer gets the very object it sits on, which starts inactive.
        // SetGamepadHighlighted later picks the group to show.
        return Add(hint, new InputHelpHintDisplayer { InputHints = [hint.Object] });
    }
}
