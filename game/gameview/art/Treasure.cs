/*
 * Draws a round pier and, on it, a heap of money whose size is an index and whose kind follows a
 * BoardDecorationMoney. Pier has to be drawn before Pile, since the heap stands on its top. Pile
 * looks up three pack counts, picks one method for the look, calls it at three places and then
 * adds two piles of coins. The pack methods share the frame Space and layers 7.5 apart.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A player's money on his pier, in seven heights and four looks. 0 is the middle of the pier.</summary>
sealed class Treasure(SKCanvas canvas)
{
    /// <summary>Packs in front on the right, behind, and in front on the left, by height.</summary>
    static readonly (int Right, int Back, int Left)[] Piles = [(1, 0, 0), (2, 0, 0), (2, 1, 0), (3, 2, 0), (3, 2, 2), (5, 3, 2), (6, 5, 3)];

    public static int Heights => Piles.Length;

    /// <summary>The pier without anything on it.</summary>
    public void Pier(Glaze owner)
    {
        canvas.Spot(8, 8, 78, 37, .32f, 6);
        using (var foam = Brush.Stroke(SKColors.White.Faint(.7f), 3))
            canvas.DrawOval(0, 3, 76, 37, foam);
        canvas.Drum(default, 50, 10, owner.Base, owner.Light.Lit(.1f));
        canvas.Drum(new SKPoint(0, -8), 43, 3, Paper.Warm.Dim(.05f), Paper.Warm);
    }

    /// <param name="height">From 0 up to <see cref="Heights"/> - 1.</param>
    public void Pile(BoardDecorationMoney look, int height)
    {
        // An index outside the table throws. Height 4 gives 3 packs on the right, 2 behind and 2
        // on the left.
        var (right, back, left) = Piles[height];
        Action<float, float, int> stack = look switch
        {
            BoardDecorationMoney.FantasyCoins => Bars,
            BoardDecorationMoney.WonderlandCards => Crackers,
            BoardDecorationMoney.AncientTales => Medals,
            _ => Notes,
        };
        // Nothing sorts by depth, so what stands behind has to be drawn first. A count of 0 draws
        // nothing.
        stack(4, 20, back);
        stack(-8, -2, left);
        stack(24, 0, right);
        var (coin, shine) = CoinOf(look);
        // This pile has one coin more than the height, the nearer one about half as many: 1 and 1
        // at height 0, 7 and 4 at height 6. They go from the bottom up, so that each coin covers
        // the lid beneath.
        for (int i = 0; i <= height; i++)
            canvas.Drum(new SKPoint(-34, -8 - i * 4.2f), 8.5f, 4, coin, shine);
        for (int i = 0; i <= (height + 1) / 2; i++)
            canvas.Drum(new SKPoint(-12, 3 - i * 4.2f), 8.5f, 4, coin, shine);
    }

    static readonly Iso Space = new(-30, -13);

    static (SKColor, SKColor) CoinOf(BoardDecorationMoney look) =>
        look switch
        {
            BoardDecorationMoney.WonderlandCards => (SKColor.Parse("#E8577F"), SKColor.Parse("#FFC0D2")),
            _ => (Glaze.Sun.Base, Glaze.Sun.Light),
        };

    void Notes(float a, float b, int count)
    {
        for (int i = 0; i < count; i++)
        {
            float z = i * 7.5f;
            canvas.Block(Space, a, a + 31, b, b + 17, z, z + 7, SKColor.Parse("#63BF77"), SKColor.Parse("#A6E3A9"));
            // The band has to follow its pack to lie over it; its top at z + 7.4 stays just under
            // the next layer at z + 7.5.
            canvas.Block(Space, a + 12, a + 19, b - .3f, b + 17.2f, z - .2f, z + 7.4f, SKColor.Parse("#FFF1CF"));
        }
    }

    /// <summary>Gold, two bars a layer.</summary>
    void Bars(float a, float b, int count)
    {
        SKColor gold = SKColor.Parse("#F4A91E"),
            top = SKColor.Parse("#FFD65C");
        for (int i = 0; i < count; i++)
        {
            float z = i * 7.5f;
            // The far bar comes first, because the near one hides part of it.
            canvas.Block(Space, a, a + 31, b + 9, b + 17, z, z + 7, gold, top);
            canvas.Block(Space, a, a + 31, b, b + 8, z, z + 7, gold, top);
        }
    }

    /// <summary>Tea crackers, pricked and packed by the dozen.</summary>
    void Crackers(float a, float b, int count)
    {
        for (int i = 0; i < count; i++)
        {
            float z = i * 7.5f;
            canvas.Block(Space, a, a + 31, b, b + 17, z, z + 3.2f, SKColor.Parse("#D9944A"), SKColor.Parse("#F7CF8E"));
            canvas.Block(Space, a, a + 31, b, b + 17, z + 3.8f, z + 7, SKColor.Parse("#D9944A"), SKColor.Parse("#F7CF8E"));
        }
        if (count == 0)
            return;
        using var hole = Brush.Fill(SKColor.Parse("#A9652B").Faint(.7f));
        // The last pack's top is at (count - 1) * 7.5 + 7, which is count * 7.5 - .5: 14.5 for two
        // packs. Depth b is negative y in this plane.
        canvas.On(Space.Ground(count * 7.5f - .5f), () =>
        {
            for (int i = 0; i < 8; i++)
                canvas.DrawCircle(a + 5 + i % 4 * 7, -b - 5 - i / 4 * 7, 1.3f, hole);
        });
    }

    /// <summary>Large silver coins with a golden rim.</summary>
    void Medals(float a, float b, int count)
    {
        for (int i = 0; i < count; i++)
        {
            var foot = Space.P(a + 15, b + 8, i * 7.5f);
            canvas.Drum(foot, 12.5f, 6, Finery.Gold, Finery.Gold);
            // Lies on the lid, 6 above the foot; radius 10 on 12.5 leaves the golden rim.
            canvas.Drum(new SKPoint(foot.X, foot.Y - 6), 10, .6f, SKColor.Parse("#A9B7CC"), SKColor.Parse("#DCE6F3"));
        }
        if (count > 0)
            canvas.Spark(Space.P(a + 15, b + 8).X, Space.P(a + 15, b + 8, count * 7.5f).Y, 6, SKColors.White);
    }
}
