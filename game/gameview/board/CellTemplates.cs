/*
 * Builds each kind of board cell as a tree of objects whose root carries a CellView that holds the
 * parts. The template methods differ in the width and flags they pass to Build, which makes the
 * parts through the helpers below it and leaves null what a kind lacks. Points are in drawing
 * units with y down until InWorld turns them into world units with y up. Signs that have to stay
 * above a building hang under Roof, which CellView moves with the building's height. Several parts
 * start hidden or without a sprite, and CellView shows or fills them later.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Builds the cells of the board out of their parts.</summary>
static class CellTemplates
{
    // Places in the drawing order above the cell's own; buildings stand at 50.
    /// <summary>Middle of the letters on a wall, below the cell's top.</summary>
    const float OnWall = 13.4f;

    const int OnGround = 2, Letters = 10, Behind = 40, Standing = 50;

    public const int InFront = 60;

    [Template("CityCell", OnBoard = true)]
    static void City(SceneObject root) => Build(root, CellShape.Width, owned: true, landmark: false);

    /// <summary>
    /// Owned and with a landmark: it has rent and the owner's signs, yet CellView.RaiseSigns keeps
    /// its roof at one height, whatever the level of its building.
    /// </summary>
    [Template("ResortCell", OnBoard = true)]
    static void Resort(SceneObject root) => Build(root, CellShape.Width, owned: true, landmark: true);

    /// <summary>
    /// Without an owner there is no rent, blackout, monopoly, tournament or festival part, and the
    /// name moves from the tile to the near wall.
    /// </summary>
    [Template("SpecialCell", OnBoard = true)]
    static void Special(SceneObject root) => Build(root, CellShape.Width, owned: false, landmark: true);

    /// <summary>
    /// Passing the depth as the width is what makes a corner: Build compares the width with
    /// CellShape.Width and picks the corner's pictures, places and extra name spots from that.
    /// </summary>
    [Template("CornerCell", OnBoard = true)]
    static void Corner(SceneObject root) => Build(root, CellShape.Depth, owned: false, landmark: true);

    [Template("StartCell", OnBoard = true)]
    static void Start(SceneObject root) => Build(root, CellShape.Depth, owned: false, landmark: true, start: true);

    static void Build(SceneObject root, float width, bool owned, bool landmark, bool start = false)
    {
        var f = CellShape.Frame(width);
        string corner = width > CellShape.Width ? "Corner" : "";
        // Index 0 is the middle and 1 to 4 lie around it, the same numbers that CellView gives to
        // players. Its list of free places has to change along with the count or order here.
        var places = corner.Length > 0
            ? new[] { f.P(width * .5f, 46), f.P(width * .28f, 40), f.P(width * .72f, 40), f.P(width * .28f, 96), f.P(width * .72f, 96) }
            : [f.P(46, 58), f.P(24, 46), f.P(68, 46), f.P(24, 78), f.P(68, 78)];
        // The roof, the building and the sale and card effects start from this one point.
        // RaiseSigns later counts the roof's height from the building's parent, so the two must
        // share their foot.
        var foot = f.P(width / 2, CellShape.Depth * (landmark ? .66f : .70f));
        var roof = Put(root, "Roof", foot);
        var tile = Picture(root, "Tile", null);
        var glow = Picture(root, "Glow", "board/lights/Highlight" + corner);
        var warning = Picture(root, "Warning", "board/lights/Warning" + corner);
        var cursor = Picture(root, "Cursor", "board/lights/Cursor" + corner);
        // CellView.MustBeSeen takes an enabled light as a reason to turn buildings in front to
        // glass, so a light left on here would do that from the start.
        glow.Enabled = warning.Enabled = cursor.Enabled = false;
        // The initializer runs before the view is added, so the view finds its children made when
        // it joins the root.
        root.Add(new CellView
        {
            Tile = Add(tile, new CellRenderer { Renderer = tile }),
            Landmark = landmark ? Landmark(root) : null,
            Label = owned ? NameOnTile(root, f, width) : NameOnWall(root, f, width),
            NamesAtCorners = corner.Length > 0
                ? new Dictionary<int, SceneObject>
                {
                    [2] = Spot(root, f.Ground(), width - 62, -22),
                    [3] = Spot(root, f.End(width - CellShape.Gap, 0), CellShape.Depth / 2, OnWall),
                }
                : new Dictionary<int, SceneObject>(),
            Rent = owned ? Rent(root, f, width) : null,
            Glow = Add(glow, new GlowView { Glow = glow, Offset = OnGround }),
            WarningGlow = Add(warning, new WarningGlowView { Glow = warning, Offset = OnGround + 1 }),
            GamepadGlow = Add(cursor, new GlowView { Glow = cursor, Offset = OnGround + 2 }),
            Dimensions = [.. CellShape.Corners(width).Select(InWorld)],
            Places = [.. places.Select((place, i) => Put(root, $"Place{i}", place).Transform)],
            Roof = roof,
            BuildParent = Put(root, "Building", foot),
            SaleEffectHolder = Put(root, "Sale", foot),
            CardEffectHolder = Put(root, "Card", foot),
            DiceNumber = Number(roof, "DiceNumber", "board/signs/DiceNumber", .38f, 0, 36, Ink.Dark),
            Blackout = owned ? Number(roof, "Blackout", "board/signs/Blackout", .24f, 14, 24, SKColors.White) : null,
            RentSign = owned ? Multiplier(roof) : null,
            Monopoly = owned ? Monopoly(root) : null,
            Tournament = owned ? Tournament(roof) : null,
            Festival = owned ? Festival(root, roof) : null,
            Trap = Trap(root, f, width),
            StartCell = start ? Money(roof) : null,
        });
    }

    /// <summary>
    /// The sign of y turns because drawings count downwards and the world upwards: (46, 58) becomes
    /// (46, -58) times CellShape.Unit.
    /// </summary>
    static Vector3 InWorld(SKPoint point) => new Vector3(point.X, -point.Y, 0) * CellShape.Unit;

    static SceneObject Put(SceneObject parent, string name, SKPoint place)
    {
        var o = parent.AddChild(name);
        o.Transform.LocalPosition = InWorld(place);
        return o;
    }

    /// <summary>A place on a plane, measured in drawing units to the right and down.</summary>
    static SceneObject Spot(SceneObject root, SKMatrix plane, float x, float y)
    {
        // No Unit factor here, unlike in InWorld, because the place is a child of the laid plane
        // and is measured within it. Just y is turned over, so a y of 13.4 ends at -13.4 and a
        // negative one ends above the plane's origin.
        var place = BoardPlane.Lay(root, "Letters", plane).AddChild("Place");
        place.Transform.LocalPosition = new Vector3(x, -y, 0);
        return place;
    }

    static SpriteRenderer Picture(SceneObject parent, string name, string? picture, string layer = DrawingLayers.GameField)
    {
        var renderer = parent.AddChild(name).Add<SpriteRenderer>();
        renderer.Layer = layer;
        // Tile, landmark and rent sign come without a picture, as theirs depend on skin or owner
        // and are loaded in CellView.SetOwner.
        if (picture != null)
            renderer.Sprite = parent.World.Assets.Load<Sprite>(picture);
        return renderer;
    }

    /// <summary>
    /// Puts a part on the same object as another component and hands it back in its own type, so
    /// that it can be made and assigned in one expression.
    /// </summary>
    static T Add<T>(Component beside, T part)
        where T : Component => (T)beside.Object.Add(part);

    static CellRenderer Landmark(SceneObject root)
    {
        var picture = Picture(root, "Landmark", null);
        // Over the owner's plinth, which is a building.
        return Add(picture, new CellRenderer { Renderer = picture, Offset = Standing + 2 });
    }

    static TextView NameOnTile(SceneObject root, Iso f, float width)
    {
        // The y is negative because Spot turns it over: the name lies a margin and half a strip
        // above the plane's origin, which is the middle of the strip.
        var place = Spot(root, f.Ground(), width / 2, -Tiles.StripMargin - Tiles.StripHeight / 2);
        var text = BoardPlane.Write(place, 0, 0, width - 21, Tiles.StripHeight, 17.5f, Weight.Extra);
        return Add(text, new TextView { Element = text.Object, Text = text, Offset = Letters });
    }

    static TextView NameOnWall(SceneObject root, Iso f, float width)
    {
        var place = Spot(root, f.Front(CellShape.Gap), width / 2, OnWall);
        bool corner = width > CellShape.Width;
        // A corner's name gets a fixed 104 units and larger letters instead of a width that
        // follows the cell's.
        var text = BoardPlane.Write(place, 0, 0, corner ? 104 : width - 18, CellShape.Thickness, corner ? 20 : 17, Weight.Extra);
        text.Relief = new TextRelief(Ink.Dark.Faint(.45f), 1.4f);
        return Add(text, new TextView { Element = text.Object, Text = text, Offset = Letters, Color = SKColors.White });
    }

    static TextView Rent(SceneObject root, Iso f, float width)
    {
        // Sign and text both hang on this place, which is also the view's element, so hiding the
        // rent hides the two together.
        var wall = Spot(root, f.Front(CellShape.Gap), width / 2, OnWall);
        var sign = Picture(wall, "Sign", null);
        // Counted from the middle of the wall, 16 - width / 2 is 16 units from the left end of the
        // width. The text beside it moves 10 to the right and gives up 40 of its width to make
        // room.
        sign.Transform.LocalPosition = new Vector3(16 - width / 2, 0, 0);
        var text = BoardPlane.Write(wall, 10, 0, width - 40, CellShape.Thickness, 20.5f, Weight.Black);
        return (TextView)wall.Add(new TextView { Element = wall, Text = text, Field = sign, Offset = Letters });
    }

    /// <summary>A number on a sign over the roof.</summary>
    static TextView Number(SceneObject roof, string name, string picture, float height, float x, float size, SKColor color)
    {
        // Height is in world units above the roof, so the number rises with the building. It stays
        // inactive until CellView shows it.
        var sign = roof.AddChild(name);
        sign.Transform.LocalPosition = new Vector3(0, height, 0);
        sign.Active = false;
        var field = Picture(sign, "Field", picture, DrawingLayers.Signs);
        var text = OnSign(sign, x, size, color);
        return (TextView)sign.Add(new TextView { Element = sign, Text = text, Field = field, Color = color });
    }

    static SceneText OnSign(SceneObject sign, float x, float size, SKColor color)
    {
        // The sign is measured in world units and letters in drawing units; this child's scale
        // lets size and place of the text be given in the latter.
        var paper = sign.AddChild("Paper");
        paper.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        var text = BoardPlane.Write(paper, x, -2, 50, 40, size, Weight.Black, DrawingLayers.Signs);
        text.Color = color;
        return text;
    }

    static RentSign Multiplier(SceneObject roof)
    {
        var sign = roof.AddChild("Multiplier");
        // CellView.SetNameCovered puts the sign back to this same height when the name is
        // uncovered. Change both together, or the sign will end in another place than it began.
        sign.Transform.LocalPosition = new Vector3(0, .24f, 0);
        sign.Active = false;
        return (RentSign)sign.Add(new RentSign { Element = sign, Sign = Picture(sign, "Sign", null, DrawingLayers.Signs), Total = OnSign(sign, 0, 24, Ink.Text) });
    }

    static ElementView Monopoly(SceneObject root)
    {
        var line = Picture(root, "Monopoly", "board/lights/Monopoly");
        // Two components share the line's object: one keeps its drawing order, just under the
        // lights, the other switches the object on and off.
        line.Object.Active = false;
        Add(line, new CellRenderer { Renderer = line, Offset = OnGround - 1 });
        return Add(line, new ElementView { Element = line.Object });
    }

    static TournamentView Tournament(SceneObject roof)
    {
        // Hangs under the roof, so the fireworks start above whatever building stands there.
        var view = roof.AddChild("Tournament");
        return (TournamentView)view.Add(new TournamentView { Element = view, Fireworks = view.Add<FireworksView>() });
    }

    static FestivalView Festival(SceneObject root, SceneObject roof)
    {
        // The flags stay on the ground at the foot of the cell, behind its building, while the
        // fireworks go to the roof. Being outside the flags' object, these are not switched off
        // with it.
        var flags = root.AddChild("Festival");
        flags.Active = false;
        var clip = flags.AddChild("Flags").Add<VectorClip>();
        // Pictures are numbered from 0 to FlagFrames - 1, and each of them has to exist under that
        // name. They run through once, at twelve a second.
        clip.Frames = [.. Enumerable.Range(0, BoardPictures.FlagFrames).Select(i => root.World.Assets.Load<Sprite>($"board/marks/Flags{i}")!)];
        (clip.FramesPerSecond, clip.Loops) = (12, false);
        return (FestivalView)flags.Add(new FestivalView
        {
            Element = flags,
            Flags = Add(clip, new CellEffectView { Clip = clip, Offset = Behind }),
            Fireworks = roof.AddChild("Fireworks").Add<FireworksView>(),
        });
    }

    static TrapView Trap(SceneObject root, Iso f, float width)
    {
        var place = Put(root, "Trap", f.P(width - 20, 66));
        // The same picture is used twice: this one marks a trap that lies here, the other is moved
        // and faded by the animation when it snaps.
        var trap = Picture(place, "Picture", "board/marks/Trap");
        trap.Enabled = false;
        var snap = Picture(place, "Snap", "board/marks/Trap");
        // Stays enabled but fully transparent, so the animation has just the colour to change to
        // make it appear.
        snap.Color = SKColors.White.WithAlpha(0);
        // Setting "show" leads from Rest to Snap and clearing it leads back, so it has to be
        // cleared before the trap can snap again. The picture jumps to 1.5 times its size by .16
        // s, settles at 1.2 while it shakes until .46 s, and fades between .7 and 1 s.
        var effect = snap.Object.Add<Animator>()
            .Add("Rest", new AnimationClip("Rest").Keys("Color", new Keyframe(0, SKColors.White.WithAlpha(0))))
            .Add("Snap", new AnimationClip("Snap")
                .Keys("Color", new(0, SKColors.White), new(.7f, SKColors.White), new(1, SKColors.White.WithAlpha(0)))
                .Keys("LocalScale", new(0, new Vector3(.2f, .2f, 1)), new(.16f, new Vector3(1.5f, 1.5f, 1), Eases.OutBack), new(.3f, new Vector3(1.2f, 1.2f, 1), Eases.InOutSine))
                .Keys("LocalRotation", new(.16f, 0f), new(.22f, 14f), new(.3f, -12f), new(.38f, 8f), new(.46f, 0f)))
            .When("show", "Rest", "Snap").When("show", "Snap", "Rest", false);
        return (TrapView)place.Add(new TrapView { Element = place, Trap = trap, OnStepEffect = effect, Offset = InFront });
    }

    static StartCellView Money(SceneObject roof)
    {
        var money = roof.AddChild("Money");
        money.Active = false;
        // The clip below animates "Opacity", which this group gives to the sum as a whole.
        money.Add<OpacityGroup>();
        var text = OnSign(money, 0, 42, Glaze.Sun.Light);
        // OnSign makes a box of 50 by 40, too small for a sum in letters of 42.
        text.Rect.Size = new Vector2(240, 60);
        text.Outline = new TextOutline(Ink.Dark, 5, 3);
        // Times are in seconds: the sum climbs from .3 to 1.1 above the roof, is fully visible
        // from .15 to 1.3, and is gone at 1.6, when the clip calls Hide. A longer clip needs that
        // call moved too.
        var rise = new AnimationClip("Appear")
            .Keys("LocalPosition.Y", new(0, .3f), new(.5f, .9f, Eases.OutBack), new(1.6f, 1.1f))
            .Keys("LocalScale", new(0, new Vector3(.4f, .4f, 1)), new(.4f, Vector3.One, Eases.OutBack))
            .Keys("Opacity", new(0, 0f), new(.15f, 1f), new(1.3f, 1f), new(1.6f, 0f))
            .Call(1.6f, nameof(StartCellView.Hide));
        // The sparks hang on the roof and not on the money, so they are not cut off when the
        // money's object is hidden.
        return (StartCellView)money.Add(new StartCellView
        {
            Element = money,
            MoneyAnimation = money.Add<Animator>().Add(rise.Name, rise),
            MoneyText = text,
            Start = roof.AddChild("Sparks").Add<FireworksView>(),
        });
    }
}
