/*
 * Draws one league as a step with its name, the chips it takes and a picture of its riches. The
 * index sets how far to the right the step stands and how high it is, while its foot stays at the
 * lower edge of the quay. A pawn marks the player's own league and changes colours and layout; the
 * other steps carry the league's sign, and a mark when he has passed them.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A league as a step of the quay, the higher the more it takes.</summary>
public sealed class LeaderboardLeague : Component
{
    const float Width = 152,
        Gap = 12,
        Lowest = 290,
        Rise = 57;

    /// <param name="index">From 0 for the lowest.</param>
    /// <param name="chips">From which on a player belongs there.</param>
    /// <param name="isPassed">He is in a higher one.</param>
    /// <param name="pawn">Stands on the player's own; null elsewhere.</param>
    public static LeaderboardLeague Add(SceneObject quay, int index, Picture sign, int chips, bool isPassed, ICharacterView? pawn)
    {
        bool isOwn = pawn != null;
        // Steps lie 164 apart and grow by 57: index 2 is 290 + 2 * 57 = 404 high at x = 328, and
        // on a quay of 1052 its top is at 648.
        float height = Lowest + index * Rise,
            x = index * (Width + Gap),
            top = quay.RectOrNull!.Height - height;
        var league = quay.AddRect("League").Add<LeaderboardLeague>().Place(x, top, Width, height);
        var (glaze, ornament) = isOwn ? (Glaze.Sun, .14f) : (Glaze.Shell, 0);
        var step = Kit.Surface(league.Object, new TileLook(glaze, Radius.Button, Edge.Large, Gloss: isOwn, Ornament: ornament))
            .Fill()
            .Object;
        var face = step.AddRect("Face");
        face.Rect.Fill(0, 0, 0, Edge.Large);
        if (!isOwn)
            Kit.Surface(face, new OrnamentLook(Paper.Hollow, .5f, Radius.Button)).Fill().TakesHits = false;
        var name = Kit.Text(face, TextStyle.Label with { Wraps = true }).Toned(isOwn ? Glaze.Sun.Text : Ink.Dark);
        name.Aligned(Alignment.Center).Place(6, isOwn ? 60 : 36, Width - 12, 54).Translate($"leaderboard_txt_league_{index}");
        name.Smallest = .7f;
        var pill = Kit.Surface(face, new PlateLook(isOwn ? Paper.White : Paper.Hollow, 100))
            .Place(14, isOwn ? 124 : 102, Width - 28, 42)
            .Object;
        Kit.Art(pill, Coins.Chip, 34).At(0, .5f, 5, 0).Shadow = null;
        Kit.Text(pill, TextStyle.Strong, Formatter.MoneyToShortString(chips)).Aligned(Alignment.Center).Fill(43, 0, 9, 0);
        // An index beyond the sizes of the hoards gets a chest instead.
        Kit.Art(face, index < Hoards.Sizes ? Hoards.Chips(index) : Chests.Of(Glaze.Sun), 138).At(.5f, 1, 0, -4);
        if (pawn != null)
        {
            // The pawn stands where the sign would be, so his own step ends here without sign or
            // mark.
            CanvasPawn.Add(league.Object, pawn, 2.5f).Place(Width / 2, 12, 0, 0);
            return league;
        }
        Kit.Art(league.Object, sign, 116).Place(18, -82);
        if (isPassed)
            Kit.Done(league.Object, 44).Place(Width - 40, -14);
        return league;
    }
}
