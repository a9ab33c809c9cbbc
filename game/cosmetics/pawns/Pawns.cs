using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes a pawn out of every character that can be collected: its picture on a base in the player's colour.</summary>
public static class Pawns
{
    /// <summary>Height of the figure, and of all of it against its drawing.</summary>
    const float Height = 58,
        Scale = 1.12f;

    /// <summary>Its picture lies with the head down. On a pawn it stands.</summary>
    const string Reversed = "crocodile";

    /// <summary>Below the base a figure sinks a little, as its picture has a margin.</summary>
    const float Sunk = 6;

    /// <param name="name">Template of the pawn.</param>
    public static void Add(World world, string name, string picture)
    {
        Figure? figure = null;
        world.Templates.Add(
            new Template(
                name,
                root =>
                {
                    root.AddChild("Figure").AddChild("Skeleton").Add<Skeleton>().Figure = figure ??= Make(world, picture);
                    root.Add(
                        new BoneAnimationPawnBase
                        {
                            AnimationNames = new()
                            {
                                [CharacterAnimation.Idle] = "idle",
                                [CharacterAnimation.Action] = "action",
                                [CharacterAnimation.Victory] = "victory",
                                [CharacterAnimation.BoardActionMoney] = "glad",
                                [CharacterAnimation.Droop] = "mourn",
                                [CharacterAnimation.Step] = "step",
                            },
                        }
                    );
                },
                onBoard: true
            )
        );
    }

    static Figure Make(World world, string picture)
    {
        var figure = Figurine.Make(Body(world, picture), null, (PawnBase.Height - Sunk) * Scale);
        foreach (var color in PlayerColorExtensions.All)
            figure.Skin($"{BoneAnimationPawnBase.ColorFormatter}{(int)color}", "foot", Foot(color));
        return figure;
    }

    /// <summary>Looks to the right, which the packaged pictures don't.</summary>
    static Sprite Body(World world, string picture)
    {
        var art = world.Assets.Load<Sprite>("pictures/fluent-emoji/" + picture)!;
        const float Size = Height * Scale,
            Margin = 4;
        return Sprite.Drawn(
            picture,
            Size + 2 * Margin,
            Size + 2 * Margin,
            canvas =>
            {
                canvas.Scale(-1, picture == Reversed ? -1 : 1, Size / 2 + Margin, Size / 2 + Margin);
                canvas.Picture(art, Size / 2 + Margin, Size / 2 + Margin, Size, new Shadow(1.5f, 1.2f, .43f));
            },
            new Vector2(.5f, 0)
        );
    }

    static Sprite Foot(PlayerColor color)
    {
        // Drawn alike for both ways it can look: the light stays where it is.
        var foot = Sprite.Drawn(
            "foot",
            120,
            70,
            canvas =>
            {
                canvas.Translate(60, 40);
                canvas.Scale(Scale);
                PawnBase.Draw(canvas, color.Glaze());
            },
            new Vector2(.5f, 30 / 70f)
        );
        return foot.WithMirrored(foot);
    }
}
