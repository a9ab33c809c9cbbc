using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Heaps of coins, for whoever sells or gives them: the more there are, the higher they stand.</summary>
public static class Hoards
{
    public const int Sizes = 6;

    const float Radius = 15,
        Thick = 7;

    /// <summary>Stacks from back to front: place, and coins in each size of heap.</summary>
    static readonly (float X, float Y, int[] Coins)[] Stacks =
    [
        (0, -24, [0, 0, 0, 4, 7, 10]),
        (-46, -20, [0, 0, 0, 0, 4, 6]),
        (46, -20, [0, 0, 0, 0, 5, 8]),
        (-24, -6, [0, 2, 4, 5, 6, 8]),
        (24, -6, [1, 3, 5, 6, 8, 9]),
        (-66, 2, [0, 0, 0, 0, 0, 3]),
        (70, 2, [0, 0, 0, 1, 2, 4]),
        (-42, 13, [0, 0, 1, 2, 3, 5]),
        (0, 14, [2, 2, 3, 3, 4, 5]),
        (44, 15, [0, 1, 1, 2, 2, 3]),
        (-18, 32, [0, 0, 1, 1, 1, 2]),
        (24, 33, [0, 0, 0, 1, 1, 1]),
    ];

    /// <summary>Few coins are drawn larger, so that every heap fills its picture.</summary>
    static readonly float[] Scales = [1.9f, 1.6f, 1.34f, 1.14f, 1.06f, 1.12f];

    /// <param name="size">From 0 up to <see cref="Sizes"/> - 1.</param>
    public static Sprite Chips(int size) => Heap("chips", Coins.Chip, Glaze.Sea, size);

    /// <param name="size">From 0 up to <see cref="Sizes"/> - 1.</param>
    public static Sprite Gold(int size) => Heap("gold", Coins.Gold, Glaze.Sun, size);

    static Sprite Heap(string name, Sprite coin, Glaze glaze, int size) =>
        Sprite.Drawn(
            $"{name} {size}",
            240,
            190,
            canvas =>
            {
                canvas.Translate(
                    116,
                    size switch
                    {
                        < 2 => 104,
                        2 => 120,
                        _ => 130,
                    }
                );
                canvas.Scale(Scales[size]);
                foreach (var (x, y, coins) in Stacks)
                {
                    if (coins[size] == 0)
                        continue;
                    canvas.Spot(x + 5, y + 3, Radius * 1.6f, Radius * .8f, .3f, 4);
                    for (int i = 0; i < coins[size]; i++)
                        // Nobody stacks coins quite straight.
                        canvas.Drum(
                            new SKPoint(x + (i * 7 % 3 - 1) * .8f, y - i * Thick),
                            Radius,
                            Thick,
                            i % 2 == 0 ? glaze.Base : glaze.Base.Mix(glaze.Edge, .25f),
                            glaze.Light
                        );
                    float width = Radius * 1.4142f,
                        top = y - coins[size] * Thick;
                    coin.Draw(canvas, new SKRect(x - width, top - width / 2, x + width, top + width / 2));
                }
            },
            fine: true
        );
}
