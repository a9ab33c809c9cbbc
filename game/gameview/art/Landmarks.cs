/*
 * Draws the picture that stands on a board cell and gives the same pictures to callers that need
 * no drawing. Draw finds the cell's frame, picks a spot on it and takes one of three ways: a
 * resort or the like on a plinth, a chance cell's question mark, or a special cell's sight.
 * ResortOf and SightOf map theme and cell to a picture, and Stand puts it on its shade. Ask Exist
 * before Draw, because Draw doesn't check whether the cell should be empty.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Draws what always stands on a cell, whoever owns it: flags, planes, palms, and the sights of the resorts.</summary>
sealed class Landmarks(World world, SKCanvas canvas, BoardSkin skin, bool mirrored)
{
    /// <summary>A picture and its size; it may float and lean.</summary>
    readonly record struct Thing(Picture Picture, float Size, float Lift = 0, float Angle = 0);

    /// <summary>False where nothing stands.</summary>
    public static bool Exist(CellType type, CellSuit suit) =>
        type != CellType.City && type != CellType.AliceRoom && (type != CellType.Resort || suit is > CellSuit.Service and < CellSuit.Suit1);

    /// <summary>
    /// A type that no branch knows, such as a city, still gets the fallback picture of SightOf. The
    /// owner matters only for the plinth.
    /// </summary>
    public void Draw(CellType type, CellSuit suit, PlayerColor owner)
    {
        float width = CellShape.WidthOf(Tiles.IsCorner(type));
        var f = CellShape.Frame(width, mirrored);
        if (type.IsNotUpgradableBuildingCell())
        {
            // On a round plinth, whose rim is the owner's.
            var plinth = f.P(width / 2, CellShape.Depth * .66f);
            // Without an owner the plinth is plain stone with a slightly darker rim.
            var (rim, top) =
                owner == PlayerColor.Undefined ? (skin.Stone.Dim(.08f), skin.Stone) : (owner.Glaze().Base, owner.Glaze().Light);
            canvas.Drum(plinth, 27, 6, rim, top);
            // The white drum starts 6 higher because the one below it is 6 tall.
            canvas.Drum(new SKPoint(plinth.X, plinth.Y - 6), 22, 2, SKColors.White, SKColors.White);
            Stand(new Thing(ResortOf(skin.Theme, type, suit), 80), new SKPoint(plinth.X, plinth.Y - 5));
        }
        else if (type == CellType.Chance)
            Question(f.P(width / 2, CellShape.Depth * .60f));
        else if (type == CellType.Start)
            Stand(SightOf(skin.Theme, type), f.P(width * .64f, CellShape.Depth * .70f));
        else
        {
            // Start stands off centre, at .64 of the width; the other sights stand in the middle,
            // 6 lower on the screen than the point on the ground.
            var middle = f.P(width / 2, CellShape.Depth * .60f);
            Stand(SightOf(skin.Theme, type), new SKPoint(middle.X, middle.Y + 6));
        }
    }

    /// <summary>
    /// Draws the shade at the foot and the picture above it. Lift moves the picture but not the
    /// shade, which is what makes a thing seem to float.
    /// </summary>
    void Stand(Thing thing, SKPoint foot)
    {
        canvas.Spot(foot.X + 7, foot.Y + 1, thing.Size * .40f, thing.Size * .14f, .28f, 4);
        // While there is no sprite to show, the shade is drawn alone.
        if (thing.Picture.Load(world) is not { } sprite)
            return;
        canvas.Save();
        // The picture's origin goes .42 of its size above the foot, and it leans round that point.
        // The airplane, size 118 and lift 20, gets 118 × .42 + 20 = 69.56.
        canvas.Translate(foot.X, foot.Y - thing.Size * .42f - thing.Lift);
        canvas.RotateDegrees(thing.Angle);
        canvas.Picture(sprite, 0, 0, thing.Size);
        canvas.Restore();
    }

    /// <summary>The sight of a resort, wonder or room.</summary>
    public static Picture ResortOf(CellSkin theme, CellType type, CellSuit suit) =>
        (theme, suit) switch
        {
            (CellSkin.Fantasy, _) when type == CellType.Resort => Emoji.Tent,
            (CellSkin.Classic, CellSuit.ResortsSuit1) => Emoji.BeachWithUmbrella,
            (CellSkin.Classic, CellSuit.ResortsSuit2) => Emoji.Sailboat,
            (CellSkin.Classic, CellSuit.ResortsSuit3) => Emoji.SnowmanWithoutSnow,
            (CellSkin.Classic, _) => Emoji.FerrisWheel,
            (CellSkin.Fantasy, CellSuit.ResortsSuit1) => Emoji.CrystalBall,
            (CellSkin.Fantasy, CellSuit.ResortsSuit2) => Emoji.Owl,
            (CellSkin.Fantasy, CellSuit.ResortsSuit3) => Emoji.GemStone,
            (CellSkin.Fantasy, _) => Emoji.Comet,
            (_, CellSuit.ResortsSuit1) => Emoji.Teapot,
            (_, CellSuit.ResortsSuit2) => Emoji.Flamingo,
            (_, CellSuit.ResortsSuit3) => Emoji.Mushroom,
            _ => Emoji.Rose,
        };

    /// <summary>What stands on a special cell.</summary>
    public static Picture PictureOf(CellSkin theme, CellType type) => SightOf(theme, type).Picture;

    /// <summary>
    /// The first matching arm wins, so an arm for one theme must come before the arm for all
    /// themes. A rogue trap is a volcano in Fantasy and reaches the mouse trap otherwise; a Classic
    /// tax cell falls through to the last arm.
    /// </summary>
    static Thing SightOf(CellSkin theme, CellType type) =>
        (theme, type) switch
        {
            (CellSkin.Classic, CellType.Start) => new(Emoji.ChequeredFlag, 104),
            (CellSkin.Fantasy, CellType.Start) => new(Emoji.Castle, 104),
            (_, CellType.Start) => new(Emoji.AlarmClock, 96),
            (CellSkin.Fantasy, CellType.RogueTrap) => new(Emoji.Volcano, 122),
            (_, CellType.Island) => new(Emoji.DesertIsland, 122),
            (CellSkin.Fantasy, CellType.Tournament) => new(Emoji.CrossedSwords, 112),
            (_, CellType.Tournament) => new(Emoji.Trophy, 122),
            (_, CellType.Court) => new(Emoji.Crown, 112),
            (_, CellType.TeaParty) => new(Emoji.TeacupWithoutHandle, 112),
            (CellSkin.Fantasy, CellType.Travel or CellType.TravelNextTurn) => new(Emoji.Dragon, 122),
            (_, CellType.Travel or CellType.TravelNextTurn) => new(Emoji.Airplane, 118, 20, 8),
            (_, CellType.TravelWonderland) => new(Emoji.TopHat, 112),
            (CellSkin.Fantasy, CellType.Tax) => new(Emoji.Scroll, 78),
            (CellSkin.Wonderland, CellType.Tax) => new(Emoji.Joker, 78),
            (_, CellType.RogueTrap) => new(Emoji.MouseTrap, 112),
            _ => new(Emoji.ClassicalBuilding, 78),
        };

    void Question(SKPoint foot)
    {
        canvas.Spot(foot.X + 9, foot.Y + 1, 24, 9, .35f, 4);
        void Write(float x, float y, SKColor color, Func<SKRect, SKShader>? gradient = null) =>
            world.Fonts.Write(canvas, "?", foot.X + x, foot.Y - 28 + y, 84, Weight.Black, color, .5f, gradient: gradient);
        // Nine darker copies give the sign its thickness, from (4.95, -2.52) at the back to (.55,
        // -.28). The bright face has to be written after them or they would cover it.
        for (int i = 9; i > 0; i--)
            Write(i * .55f, i * -.28f, Glaze.Sun.Edge);
        Write(0, 0, Glaze.Sun.Base, static _ => Brush.Down(-60, 30, Glaze.Sun.Light, Glaze.Sun.Base));
    }
}
