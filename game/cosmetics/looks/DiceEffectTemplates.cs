/*
 * Registers one template for each tail and end effect in two tables, under the path that
 * DiceEffectProvider gives for it. A tail is a stream of bits; an end is a short burst of bits
 * with a light that an animation swells, turns and fades. Both get their bits from the same helper
 * and carry a DieEffectPlace, which sorts them behind the die each time they are enabled.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Builds what flying dice leave behind and what happens where they land, out of small pictures that fly about.</summary>
static class DiceEffectTemplates
{
    /// <summary>
    /// Emoji is more than a shortcut: Add tests for this beginning to decide whether a picture must
    /// be resized, so emoji entries have to be built with it.
    /// </summary>
    const string Emoji = "pictures/fluent-emoji/",
        Star = "board/Spark",
        Puff = "board/effects/Puff",
        Ball = "board/effects/Ball",
        Soap = "board/effects/Soap",
        Scrap = "board/effects/Scrap";

    /// <summary>Each bit takes one of the colours. Pictures that have their own stay as they are.</summary>
    readonly record struct Bits(string Picture, params string[] Colors)
    {
        /// <summary>
        /// Has at least one colour, white where none is given, and AddEnd relies on that when it
        /// takes the first for its light. The strings are parsed at each reading, so a malformed
        /// colour fails only when an effect is built, not when the table is.
        /// </summary>
        public IReadOnlyList<SKColor> Palette => Colors.Length == 0 ? [SKColors.White] : [.. Colors.Select(SKColor.Parse)];
    }

    /// <summary>
    /// Only tails listed here get a template, and each key needs a path from DiceEffectProvider.
    /// Entries may share a picture and differ in colours alone: Feather leaves it untinted,
    /// ColorFeather gives its bits one of four tints.
    /// </summary>
    static readonly Dictionary<DiceTailEffects, Bits> Tails = new()
    {
        [DiceTailEffects.Stars] = new(Star, "#ffe066", "#ffffff"),
        [DiceTailEffects.Diamond] = new(Emoji + "gem-stone"),
        [DiceTailEffects.Circle] = new(Ball, "#fff0d2", "#ffffff"),
        [DiceTailEffects.Frosted] = new(Emoji + "snowflake"),
        [DiceTailEffects.Skeleton] = new(Emoji + "skull"),
        [DiceTailEffects.Pumpkin] = new(Emoji + "jack-o-lantern"),
        [DiceTailEffects.Feather] = new(Emoji + "feather"),
        [DiceTailEffects.ColorFeather] = new(Emoji + "feather", "#ff8aa6", "#8be6df", "#ffe066", "#cfaef3"),
        [DiceTailEffects.Note] = new(Emoji + "musical-note"),
        [DiceTailEffects.Bulb] = new(Emoji + "light-bulb"),
        [DiceTailEffects.Boom] = new(Emoji + "collision"),
        [DiceTailEffects.Moonbeam] = new(Emoji + "crescent-moon"),
        [DiceTailEffects.GradientBubble] = new(Soap, "#8be6df", "#97cdf8"),
        [DiceTailEffects.TricolorBubble] = new(Soap, "#ff8aa6", "#ffe066", "#8be6df"),
        [DiceTailEffects.Leaves] = new(Emoji + "leaf-fluttering-in-wind"),
        [DiceTailEffects.MysticCircle] = new(Soap, "#cfaef3", "#ffe066"),
        [DiceTailEffects.Confetti] = new(Scrap, "#ff6a5c", "#ffc23d", "#3fc0c8", "#8a63f2", "#74db86"),
        [DiceTailEffects.Spades] = new(Emoji + "spade-suit"),
        [DiceTailEffects.PinkSwirl] = new(Emoji + "cherry-blossom"),
        [DiceTailEffects.CyberCube] = new(Scrap, "#8be6df", "#c3e07c"),
        [DiceTailEffects.ConstalationTrail] = new(Star, "#97cdf8", "#cfaef3", "#ffffff"),
        [DiceTailEffects.Clover] = new(Emoji + "four-leaf-clover"),
        [DiceTailEffects.Coin] = new(Emoji + "coin"),
        [DiceTailEffects.Bullet] = new(Ball, "#52658c", "#9aa7bf"),
        [DiceTailEffects.Horseshoe] = new(Emoji + "four-leaf-clover", "#ffd56b"),
    };

    /// <summary>
    /// The first colour counts twice here: it is one of the bits' colours and also the colour of
    /// the light, so FireAndIce lights up in orange though half its palette is blue.
    /// </summary>
    static readonly Dictionary<DiceEndEffects, Bits> Ends = new()
    {
        [DiceEndEffects.Legendary] = new(Star, "#ffc53a", "#fff0b0"),
        [DiceEndEffects.Rays] = new(Star, "#ffe066", "#ff8e7c"),
        [DiceEndEffects.CookingSteam] = new(Puff, "#ffffff"),
        [DiceEndEffects.EggBreak] = new(Ball, "#ffe066", "#ffffff"),
        [DiceEndEffects.Dirt] = new(Ball, "#93501e", "#c9a468"),
        [DiceEndEffects.FireAndIce] = new(Ball, "#ff8e3c", "#97cdf8"),
        [DiceEndEffects.Sparkle] = new(Star, "#ffffff", "#ffe066"),
        [DiceEndEffects.DarkCloud] = new(Puff, "#3a3f66", "#5b4fc4"),
        [DiceEndEffects.LightGlow] = new(Puff, "#ffe066", "#fff0d2"),
        [DiceEndEffects.ColorLeafs] = new(Emoji + "maple-leaf"),
        [DiceEndEffects.WaterSplash] = new(Emoji + "droplet"),
        [DiceEndEffects.PurpleGlow] = new(Puff, "#b79bff", "#ff8aa6"),
        [DiceEndEffects.ElectricSparks] = new(Emoji + "high-voltage"),
        [DiceEndEffects.CloudyWhril] = new(Puff, "#ffffff", "#c5e3f5"),
        [DiceEndEffects.Planets] = new(Emoji + "ringed-planet"),
        [DiceEndEffects.Dust] = new(Puff, "#fff0d2", "#ead4a8"),
        [DiceEndEffects.Bubbles] = new(Soap, "#8be6df", "#ffffff"),
        [DiceEndEffects.AztecLights] = new(Ball, "#f9bb0c", "#229c50", "#e0303f"),
        [DiceEndEffects.KoreanGlitter] = new(Star, "#ff8aa6", "#ffffff"),
        [DiceEndEffects.KPopLights] = new(Scrap, "#ff6a5c", "#ffc23d", "#3fc0c8", "#8a63f2"),
        [DiceEndEffects.NeonHighlight] = new(Star, "#8be6df", "#ff8aa6"),
        [DiceEndEffects.SpaceDust] = new(Star, "#97cdf8", "#cfaef3"),
        [DiceEndEffects.Legendary1] = new(Star, "#ff8aa6", "#ffe066", "#ffffff"),
        [DiceEndEffects.GreenHexagon] = new(Scrap, "#74db86", "#c3e07c"),
        [DiceEndEffects.ElectricGlow] = new(Puff, "#8be6df", "#ffffff"),
        [DiceEndEffects.LeMatrixGlow] = new(Scrap, "#229c50", "#8fe0bf"),
        [DiceEndEffects.BlueFire] = new(Puff, "#3c87cf", "#8be6df"),
        [DiceEndEffects.RedSphere] = new(Ball, "#e0303f", "#ff8e7c"),
        [DiceEndEffects.Swords] = new(Emoji + "crossed-swords"),
        [DiceEndEffects.Horseshoe] = new(Emoji + "four-leaf-clover", "#ffd56b"),
        [DiceEndEffects.AztecSymbol] = new(Star, "#f9bb0c", "#229c50"),
        [DiceEndEffects.TechReflection] = new(Scrap, "#97cdf8", "#ffffff"),
        [DiceEndEffects.SpaceshipLights] = new(Ball, "#8be6df", "#cfaef3", "#ffffff"),
        [DiceEndEffects.AncientTalesEffect1] = new(Emoji + "scroll"),
        [DiceEndEffects.AncientTalesEffect2] = new(Star, "#ead4a8", "#ffc53a"),
    };

    /// <summary>
    /// Each lambda keeps the bits of its own entry, so a template's look is settled by the table
    /// row and its path by the enum value.
    /// </summary>
    public static void AddTo(World world)
    {
        foreach (var (tail, bits) in Tails)
            world.Templates.Add(new Template(DiceEffectProvider.GetTailEffectPath(tail)!, root => AddTail(root, bits), onBoard: true));
        foreach (var (end, bits) in Ends)
            world.Templates.Add(new Template(DiceEffectProvider.GetEndEffectPath(end)!, root => AddEnd(root, bits), onBoard: true));
    }

    /// <summary>
    /// Small, slow bits from a narrow area, without a Duration, in contrast to the brief burst of
    /// AddEnd.
    /// </summary>
    static void AddTail(SceneObject root, Bits bits)
    {
        var trail = Add(root, bits);
        (trail.Trails, trail.Rate, trail.Area) = (true, 40, new Vector2(.12f, .12f));
        (trail.Life, trail.Size, trail.Growth, trail.Speed) = ((.4f, .7f), (.8f, 1.2f), .5f, (.05f, .3f));
        // Added after the bits, so that they are already below the root when OnEnable gathers
        // them.
        root.Add(new DieEffectPlace());
    }

    static void AddEnd(SceneObject root, Bits bits)
    {
        // The clip below finds this child by its name, so "Light" must be the same here and in the
        // three key paths. The bits hang beside it, not below it, and so do not grow or turn with
        // it.
        var light = root.AddChild("Light").Add<SpriteRenderer>();
        light.Sprite = root.World.Assets.Load<Sprite>("board/effects/Rays");
        // Transparent until the clip gives it colour, so no light shows before the animation
        // plays.
        light.Color = bits.Palette[0].WithAlpha(0);
        var burst = Add(root, bits);
        (burst.Rate, burst.Duration) = (170, .1f);
        (burst.Life, burst.Size, burst.Growth, burst.Speed, burst.Pull) = ((.6f, 1), (.8f, 1.3f), .5f, (1, 2.2f), new Vector2(0, -1.5f));
        // The light grows from .2 to .6 by time .35, holds its colour until .2 and is gone by .7.
        // The turn runs on to .9, so its last part is not seen.
        root.Add<Animator>()
            .Add(
                "Land",
                new AnimationClip("Land")
                    .Keys("Light/LocalScale", new(0, new Vector3(.2f, .2f, 1)), new(.35f, new Vector3(.6f, .6f, 1), Eases.OutQuad))
                    .Keys("Light/LocalRotation", new(0, 0f), new(.9f, 40f))
                    .Keys(
                        "Light/Color",
                        new(0, bits.Palette[0].Faint(.8f)),
                        new(.2f, bits.Palette[0].Faint(.8f)),
                        new(.7f, bits.Palette[0].WithAlpha(0))
                    )
            );
        root.Add(new DieEffectPlace());
    }

    /// <summary>
    /// Sets what tails and ends have in common; the callers add rate, life, size and speed to the
    /// particles it returns.
    /// </summary>
    static Particles Add(SceneObject root, Bits bits)
    {
        var particles = root.AddChild("Bits").Add<Particles>();
        var picture = root.World.Assets.Load<Sprite>(bits.Picture)!;
        // Emoji pictures are brought to one size of .26, while those under "board/" keep their
        // own. "pictures/fluent-emoji/skull" is resized, "board/Spark" is not.
        particles.Sprite = bits.Picture.StartsWith(Emoji, StringComparison.Ordinal) ? picture.Sized(.26f) : picture;
        (particles.Colors, particles.Angle, particles.Spin) = (bits.Palette, (-30, 30), (-120, 120));
        return particles;
    }
}

/// <summary>Draws an effect behind the die that carries it, so that the die can be read, and lets it begin anew whenever it is shown.</summary>
sealed class DieEffectPlace : Component
{
    /// <summary>
    /// Runs at each enabling, so an effect that is hidden and shown again also picks up a layer or
    /// order that its die has been given meanwhile.
    /// </summary>
    protected override void OnEnable()
    {
        // Only ends have an animator; for tails this does nothing. It comes before the search for
        // a die, so the light starts anew even where none is found.
        Object.Get<Animator>()?.Restart();
        // The search starts above the effect and climbs to the nearest ancestor with a sprite, so
        // plain holders may stand between the effect and its die.
        var holder = Object.Parent;
        while (holder != null && holder.Get<SpriteRenderer>() == null)
            holder = holder.Parent;
        // With no such ancestor, the parts keep the layer and order they have.
        if (holder?.Get<SpriteRenderer>() is not { } die)
            return;
        // One below the die in its own layer: a die at order 10 puts the light at 9. Hidden parts
        // are included, so they are in place when they appear.
        foreach (var part in Object.GetAllInChildren<SpriteRenderer>(alsoHidden: true))
            (part.Layer, part.Order) = (die.Layer, die.Order - 1);
        // Particles are a component of their own, which the search for sprite renderers does not
        // cover, so the bits need this second pass.
        foreach (var part in Object.GetAllInChildren<Particles>(alsoHidden: true))
            (part.Layer, part.Order) = (die.Layer, die.Order - 1);
    }
}
