/*
 * Registers drawing delegates in world.Assets for sprites and atlases of the board, under paths
 * put together from enum names and numbers. AddTo runs one method per group; most have a local Add
 * function that builds the path and hands the painting to a class such as Tiles, Architecture or
 * Signs. The two Draw helpers turn an area into a sprite whose pivot is the drawing's 0 unless
 * told otherwise, one of them with a twin for mirrored sides. Boats and clips load other pictures
 * by path, inside their delegates.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Gives names to everything that is drawn for the board, so that it is loaded like any other picture. Drawing code measures in
/// hundredths of a unit, with 0 where the sprite's pivot is.
/// </summary>
public static class BoardPictures
{
    /// <summary>Room for what stands on a cell: hotels are high, shadows long.</summary>
    static readonly SKRect Standing = new(-150, -190, 150, 80);

    /// <summary>Pictures of the flags in the wind.</summary>
    public const int FlagFrames = 18;

    public static void AddTo(World world)
    {
        // A new member of CellSkin gets its cells without a change here; BoardSkin.Of falls back
        // to the first skin for a value beyond its list.
        foreach (var theme in Enum.GetValues<CellSkin>())
            AddCells(world, theme);
        foreach (var set in Enum.GetValues<BoardDecorationBuilding>())
            AddBuildings(world, set);
        foreach (var field in Field.All)
            AddField(world, field);
        AddLights(world);
        AddMarks(world);
        AddBoats(world);
        AddMoney(world);
        AddBoosters(world);
        AddClips(world);
        FieldTemplates.AddTo(world);
        BuildingTemplates.AddTo(world);
    }

    /// <summary>A picture around a point, drawn anew for the mirrored sides.</summary>
    static Sprite Draw(string name, SKRect area, Action<SKCanvas, bool> draw) =>
        Draw(name, area, canvas => draw(canvas, false))
            .WithMirrored(Draw(name, new SKRect(-area.Right, area.Top, -area.Left, area.Bottom), canvas => draw(canvas, true)));

    /// <param name="pivot">Null for the point round which it's drawn.</param>
    static Sprite Draw(string name, SKRect area, Action<SKCanvas> draw, Vector2? pivot = null, bool isFine = true) =>
        Sprite
            .Drawn(
                name,
                area.Width,
                area.Height,
                canvas =>
                {
                    // Moves 0 from the canvas's corner to its place in the area: with Left and Top
                    // at -50, a drawing at 0, 0 lands at 50, 50. The default pivot is the same
                    // point as a share of the size, counted from the bottom; for Standing that is
                    // 150 / 300 = .5 and 80 / 270, about .3.
                    canvas.Translate(-area.Left, -area.Top);
                    draw(canvas);
                },
                pivot ?? new Vector2(-area.Left / area.Width, area.Bottom / area.Height),
                fine: isFine
            )
            .Sized(area.Height * CellShape.Unit);

    static void AddCells(World world, CellSkin theme)
    {
        void Add(CellType type, CellSuit suit, string name)
        {
            string path = $"board/{theme}/{name}";
            // A normal cell reaches (92 + 143) / 2 = 117.5 to either side of its middle and half
            // of that up and down; a corner reaches 143. The area adds 2 all round, and the tile's
            // thickness below.
            float width = CellShape.WidthOf(Tiles.IsCorner(type)),
                reach = (width + CellShape.Depth) / 2;
            var area = new SKRect(-reach - 2, -reach / 2 - 2, reach + 2, reach / 2 + CellShape.Thickness + 2);
            // Types that count as buildings get a picture without an owner and one for each player
            // colour, the others only the first.
            foreach (var owner in type.IsBuilding() ? PlayerColorExtensions.All.Prepend(PlayerColor.Undefined) : [PlayerColor.Undefined])
            {
                // The suffix is the colour's number, not its name, and is missing without an
                // owner. Whoever loads a cell must build the path in the same way.
                string owned = owner == PlayerColor.Undefined ? "" : $"_Color{(int)owner}";
                world.Assets.Add(path + owned, () =>
                    Draw(path, area, (canvas, mirrored) => new Tiles(canvas, BoardSkin.Of(theme), mirrored).Draw(type, suit, owner))
                );
                // A landmark is a second picture beside the cell's own, in the larger area
                // Standing. Both have their pivot at the cell's 0, so they fit together when
                // placed at one point.
                if (Landmarks.Exist(type, suit))
                    world.Assets.Add($"{path}_Landmark{owned}", () =>
                        Draw(path, Standing, (canvas, mirrored) =>
                            new Landmarks(world, canvas, BoardSkin.Of(theme), mirrored).Draw(type, suit, owner)
                        )
                    );
            }
        }
        // City and Resort are left out because they are registered by suit below; the other types
        // are named after themselves.
        foreach (var type in Enum.GetValues<CellType>())
            if (type is not (CellType.City or CellType.Resort))
                Add(type, CellSuit.Service, type.ToString());
        // In Dragonrealm these are wonders; its resorts all look alike.
        var resort = theme == CellSkin.Fantasy ? CellType.Obelisk : CellType.Resort;
        // The order of the enum decides: suits before Suit1 become resorts, the rest cities. The
        // path carries the suit's name, so the type can't be told from it.
        foreach (var suit in Enum.GetValues<CellSuit>())
            if (suit != CellSuit.Service)
                Add(suit < CellSuit.Suit1 ? resort : CellType.City, suit, suit.ToString());
        // One more picture under the type's own name, drawn as a Resort on every theme, also where
        // the loop above used Obelisk.
        Add(CellType.Resort, CellSuit.ResortsSuit1, nameof(CellType.Resort));
    }

    static void AddBuildings(World world, BoardDecorationBuilding set)
    {
        // 0 is the middle of the foot, so that buildings grow out of the ground. Shadows fall to the right on mirrored sides, too.
        var area = new SKRect(-125, -155, 125, 45);
        foreach (var owner in PlayerColorExtensions.All)
        {
            // Levels count from 0 in the code but from 1 in the path: "Quarter3_" with level 0 and
            // colour 2 becomes Quarter3_1_Color2.
            void Add(string name, int level, Action<SKCanvas, Architecture> draw) =>
                world.Assets.Add($"board/{set}/{name}{level + 1}_Color{(int)owner}", () =>
                    Draw(name, area, (canvas, mirrored) =>
                        draw(canvas, new Architecture(canvas, new Iso(0, 0, mirrored), set, owner.Glaze()))
                    )
                );
            for (int level = 0; level < Architecture.Levels; level++)
            for (int quarter = 1; quarter <= 8; quarter++)
            {
                // A for loop has one variable for all its rounds, so a delegate run after the loop
                // would see the end values, with quarter at 9. The copies keep each round's own
                // numbers.
                var (drawnLevel, drawnQuarter) = (level, quarter);
                Add($"Quarter{quarter}_", level, (_, house) => house.Draw(drawnLevel, drawnQuarter));
            }
            for (int level = 0; level < 4; level++)
            {
                // Add gets the level from 0 and adds 1 for the path, while Flags gets the count
                // itself: Resort1 shows Flags(1), Resort4 shows Flags(4).
                int owned = level + 1;
                Add("Resort", level, (_, resort) => resort.Flags(owned));
            }
        }
    }

    /// <summary>What clips of buildings and arrows can be dressed in.</summary>
    static void AddClips(World world)
    {
        // Frame i of the atlas is the sprite at the path that frame(i) returns. These paths must
        // match the ones AddBuildings and AddMarks register, so a change of names there has to be
        // repeated here.
        void Add(string name, int frames, Func<int, string> frame) =>
            world.Assets.Add("board/clips/" + name, () =>
                new Atlas([.. Enumerable.Range(0, frames).Select(i => world.Assets.Load<Sprite>("board/" + frame(i))!)])
            );
        Add("City", Architecture.Levels, level => $"Classic/Quarter1_{level + 1}_Color0");
        Add("Resort", 4, level => $"Classic/Resort{level + 1}_Color0");
        // The frame's number serves as the colour's number, so the colours' values have to run
        // from 0 without a gap.
        Add("Arrow", PlayerColorExtensions.All.Count, color => $"marks/Arrow_Color{color}");
        for (int quarter = 1; quarter <= 8; quarter++)
        {
            // The path is put together only when the delegate runs; with quarter itself it would
            // then ask for Quarter9, which isn't registered.
            int drawn = quarter;
            // Paths count levels from 1, so Architecture.Levels names the highest one.
            Add($"Hotel{quarter}", PlayerColorExtensions.All.Count, color => $"Classic/Quarter{drawn}_{Architecture.Levels}_Color{color}");
        }
    }

    static void AddField(World world, Field field)
    {
        // The water's 0 is the board's lowest corner, 4.6 below the middle.
        const float Middle = -460,
            Half = Field.SeaHeight / CellShape.Unit / 2;
        // Width and height are halves here: 2000 and 1100 give a picture of 4000 by 2200, which is
        // 22 units high, from -1560 to 640.
        void Add(string name, float width, float height, Action<Waters, SKRect> draw)
        {
            var area = new SKRect(-width, Middle - height, width, Middle + height);
            // The pivot is set to the picture's middle, since the area isn't centred on 0 and the
            // default would put it at the board's lowest corner.
            world.Assets.Add("board/fields/" + name, () =>
                Draw(name, area, canvas => draw(new Waters(canvas, field), area), new Vector2(.5f), isFine: false)
            );
        }
        Add(field.Item, 2000, Half, static (water, area) => water.Draw(area));
        // Above and below it, where a window is narrow.
        Add(field.Item + "/Open", 1100, 3 * Half, static (water, area) => water.DrawOpen(area));
    }

    static void AddBoats(World world)
    {
        // Many fields share boats, and one field can name the same boat twice; Distinct registers
        // each path once.
        foreach (string boat in Field.All.SelectMany(field => field.Boats).Distinct())
            world.Assets.Add("board/boats/" + boat, () => Draw(boat, new SKRect(-70, -60, 70, 60), canvas =>
                {
                    // The wake is drawn first so that the boat lies over it.
                    using var wake = Brush.Stroke(SKColors.White.Faint(.5f), 3);
                    canvas.DrawLine(-38, 25, 31, 25, wake);
                    canvas.DrawLine(-19, 31, 45, 31, wake);
                    canvas.Picture(world.Assets.Load<Sprite>("pictures/fluent-emoji/" + boat)!, 0, 0, 62);
                }));
        // The value of Ripples is the sprite's name, so a field's Ripples leads straight to its
        // picture.
        world.Assets.Add($"board/{Ripples.Stars}", () =>
            Draw("Star", new SKRect(-30, -30, 30, 30), static canvas => canvas.Spark(0, 0, 16, SKColors.White))
        );
        // The area reaches 10 above 0 and 20 below, which puts the pivot two thirds of the way up.
        world.Assets.Add($"board/{Ripples.Waves}", () => Draw("Wave", new SKRect(-40, -10, 40, 20), static canvas =>
            {
                using var line = Brush.Stroke(SKColors.White, 3);
                canvas.DrawLine(-22, 0, 20, 0, line);
                canvas.DrawLine(-6, 7, 32, 7, line);
            }));
    }

    /// <summary>Dice that show what the booster does.</summary>
    static void AddBoosters(World world)
    {
        void Add(GadgetID booster, params (int Value, float X, float Y, float Angle)[] dice) =>
            world.Assets.Add("board/boosters/" + booster, () => Draw(booster.ToString(), new SKRect(-50, -50, 50, 50), canvas =>
                {
                    foreach (var (value, x, y, angle) in dice)
                    {
                        // Save and Restore keep one die's shift and turn from adding to the next
                        // one's. The shift comes before the turn, so that a die turns round its
                        // own middle and not round the picture's.
                        canvas.Save();
                        canvas.Translate(x, y);
                        canvas.RotateDegrees(angle);
                        // Values must be from 1 to 6, because DrawFace uses them to look up a
                        // pattern. Later dice cover earlier ones.
                        Dice.White.DrawFace(canvas, dice.Length > 1 ? 46 : 60, value);
                        canvas.Restore();
                    }
                }));
        Add(GadgetID.OddEven, (4, 15, -10, 12), (3, -14, 8, -8));
        Add(GadgetID.Double, (5, 15, -10, 12), (5, -14, 8, -8));
        Add(GadgetID.ThrowAgain, (6, 0, 0, -10));
        // As large as the dice: the card alone would fill its whole place.
        world.Assets.Add("board/boosters/" + GadgetID.Chance, () =>
            Draw(nameof(GadgetID.Chance), new SKRect(-50, -50, 50, 50), canvas => canvas.Picture(Emoji.Joker.Load(world)!, 0, 0, 72))
        );
    }

    static void AddMoney(World world)
    {
        var area = new SKRect(-95, -85, 105, 60);
        void Add(string name, Action<Treasure> draw) => world.Assets.Add("board/money/" + name, () => Draw(name, area, canvas =>
                {
                    // Shrinks round 0, which Draw has already moved to the pivot, so the foot
                    // stays in place and a measure of 100 becomes 90.
                    canvas.Scale(.9f);
                    draw(new Treasure(canvas));
                }));
        foreach (var owner in PlayerColorExtensions.All)
            Add($"Pier_Color{(int)owner}", money => money.Pier(owner.Glaze()));
        // Heights count from 0 in these paths, unlike the levels of buildings.
        foreach (var look in Enum.GetValues<BoardDecorationMoney>())
            for (int height = 0; height < Treasure.Heights; height++)
            {
                int drawn = height;
                Add($"{look}{height}", money => money.Pile(look, drawn));
            }
    }

    static void AddLights(World world)
    {
        foreach (bool corner in (bool[])[false, true])
        {
            // The cell's own reach plus 50 for the glow: 167.5 for a normal cell, 193 for a
            // corner.
            float width = CellShape.WidthOf(corner),
                reach = (width + CellShape.Depth) / 2 + 50;
            void Add(string name, Action<SKCanvas, float> draw) =>
                world.Assets.Add($"board/lights/{name}{(corner ? "Corner" : "")}", () =>
                    Draw(name, new SKRect(-reach, -reach / 2, reach, reach / 2), canvas => draw(canvas, width))
                );
            Add("Highlight", Lights.Highlight);
            Add("Warning", Lights.Warning);
            Add("Cursor", Lights.Cursor);
            Add("Monopoly", Lights.Monopoly);
        }
    }

    static void AddMarks(World world)
    {
        // Width and height are whole sizes here, with 0 in the middle. Each picture also gets a
        // mirrored twin, even where the drawing ignores the flag.
        void Add(string name, float width, float height, Action<SKCanvas, bool> draw) =>
            world.Assets.Add("board/" + name, () => Draw(name, new SKRect(-width / 2, -height / 2, width / 2, height / 2), draw));
        for (int reasons = 1; reasons < 8; reasons++)
        {
            int shown = reasons;
            Add($"signs/Multiplier{reasons}", Signs.WidthOf(reasons) + 50, Signs.Height + 50, (canvas, _) =>
                new Signs(world, canvas).Multiplier(shown)
            );
        }
        // Both ends are included. Names without an owner carry a colour suffix too, unlike cells.
        for (int size = Signs.SmallestName; size <= Signs.LargestName; size++)
            foreach (var owner in PlayerColorExtensions.All.Prepend(PlayerColor.Undefined))
            {
                int drawn = size;
                Add($"signs/Name{size}_Color{(int)owner}", 250, 80, (canvas, _) => new Signs(world, canvas).Name(drawn, owner));
            }
        Add("signs/Blackout", 130, 90, (canvas, _) => new Signs(world, canvas).Blackout());
        Add("signs/DiceNumber", 120, 120, (canvas, _) => new Signs(world, canvas).DiceNumber());
        foreach (var group in Enum.GetValues<CellInpuHintsGroupType>())
            Add("signs/Hint" + group, 90, 90, (canvas, _) => new Signs(world, canvas).Hint(group));
        foreach (var shape in Enum.GetValues<PadShape>())
            Add("signs/Button" + shape, 90, 90, (canvas, _) => Signs.Button(canvas, shape));
        foreach (var color in PlayerColorExtensions.All)
            // Drawn on walls, which are measured like drawing.
            world.Assets.Add($"board/signs/Color{(int)color}", () => color.Sign().Load(world)!.Sized(14));
        for (int i = 0; i < FlagFrames; i++)
        {
            // Dividing by 17 and not 18 makes the first picture's time 0 and the last one's 1.
            // Bunting's wind is still at both, so the series can start and end at rest.
            float time = i / (FlagFrames - 1f);
            Add($"marks/Flags{i}", 260, 280, (canvas, mirrored) => Bunting.Draw(canvas, mirrored, time));
        }
        Add("marks/Trap", 90, 90, (canvas, _) =>
        {
            canvas.Spot(4, 14, 26, 9, .35f, 4);
            canvas.Picture(Emoji.MouseTrap.Load(world)!, 0, -6, 50);
        });
        // The tip is at 0, so the pivot lies on it and the arrow stands in the upper half of the
        // area.
        foreach (var owner in PlayerColorExtensions.All)
            Add($"marks/Arrow_Color{(int)owner}", 60, 110, (canvas, _) => Arrow.Draw(canvas, owner.Glaze()));
        Add("effects/Rays", 220, 220, static (canvas, _) => Magic.Rays(canvas, 105));
        Add("effects/Bubble", 140, 260, static (canvas, _) => Magic.Bubble(canvas));
        // The sizes of glows and sparks stay just below half the area, here 21 of 22; a larger one
        // needs a larger area or its rim is cut off.
        Add("effects/Puff", 44, 44, static (canvas, _) => canvas.Glow(0, 0, 21, SKColors.White.Faint(.8f)));
        Add("effects/Ball", 20, 20, static (canvas, _) => canvas.Circle(0, 0, 7, SKColors.White));
        Add("effects/Soap", 30, 30, static (canvas, _) => Magic.Soap(canvas));
        Add("effects/Scrap", 20, 20, static (canvas, _) => canvas.Box(new SKRect(-6, -4, 6, 4), 1, SKColors.White));
        Add("Spark", 24, 24, static (canvas, _) => canvas.Spark(0, 0, 11, SKColors.White));
        Add("Dust", 40, 40, static (canvas, _) => canvas.Glow(0, 0, 19, SKColor.Parse("#FFF4DC").Faint(.85f)));
    }
}
