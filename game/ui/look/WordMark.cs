using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The name of the game: eight letters on eight tiles, one for each suit of cities. 760 wide, 140 high.</summary>
public sealed class WordMark : Component
{
    const string Word = "MERCAVIA";
    const float Step = 96,
        Hop = 18,
        HopSeconds = .42f,
        Delay = .09f;

    /// <summary>The letters, to move them one by one.</summary>
    public IReadOnlyList<SceneObject> Letters => Object.Children;

    public static WordMark Make(SceneObject parent)
    {
        var mark = parent.AddRect("WordMark").Add<WordMark>();
        mark.Rect.Size = new(760, 140);
        for (int i = 0; i < Word.Length; i++)
        {
            var suit = SuitLook.Of((CellSuit)((i + 1) * 10));
            // They lie on a gentle arch, each a little askew.
            float away = i - (Word.Length - 1) / 2f;
            var tile = Kit.Surface(mark.Object, new LetterLook(suit)).At(.5f, .5f, away * Step, away * away * 2.6f - 12, 92, 108);
            tile.Rect.Pivot = new(.5f);
            tile.Rect.LocalRotation = -away * 2.4f + (i % 2 == 0 ? 2 : -2);
            tile.TakesHits = false;
            var letter = Kit.Text(tile.Object, TextStyle.Hero with { Size = 78, Color = SKColors.White }, Word[i].ToString());
            letter.Aligned(Alignment.Center).Fill(0, 0, 0, 10);
            letter.Relief = new TextRelief(suit.Deep.Dim(.5f), 5);
        }
        return mark;
    }

    /// <summary>Lets the letters hop one after another, now and then, for as long as the word shows.</summary>
    public void Wave(float every)
    {
        foreach (var letter in Letters)
        {
            var place = letter.Rect.AnchoredPosition;
            var hop = World.Tweens.To(
                0f,
                1f,
                HopSeconds,
                share => letter.Rect.AnchoredPosition = place + new System.Numerics.Vector2(0, Hop * 4 * share * (1 - share)),
                letter
            );
            World.Tweens.Sequence(letter).Insert(letter.SiblingIndex * Delay, hop.By(Eases.Linear)).Call(every, static () => { }).Endless();
        }
    }

    sealed record LetterLook(SuitLook Suit) : Look
    {
        const float Radius = Engine.Radius.Button,
            Edge = 10;

        static readonly Shadow Shadow = new(14, 12, .38f);

        public override float Reach => Shadow.Reach;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            canvas.Shadow(area, Radius, Shadow);
            canvas.Box(area, Radius, Suit.Deep.Dim(.42f));
            var face = area with { Bottom = area.Bottom - Edge };
            canvas.Box(face, Radius, Brush.Down(face.Top, face.Bottom, Suit.Deep.Mix(Suit.Top, .45f), Suit.Deep));
            canvas.Pattern(face, Radius, Ornament.Tiles, .72f, .16f);
            canvas.Line(face.Grown(-2.5f), Radius - .5f, SKColors.White.Faint(.92f), 5);
        }
    }
}
