/*
 * Draws the best three of a rating on piers, with a plate for medal, name, a line below it and
 * prizes. ShowBest clears the stands of the last call and has AddStand build new ones, which takes
 * position, size and colours from the place, counted from 0. The two concrete pages differ in the
 * type of their table's rows and build nothing of their own.
 */
using Mercavia.Engine;
using Mercavia.Services;
using SkiaSharp;

namespace Mercavia;

/// <summary>A page whose best three stand on piers, each with what he will get.</summary>
public abstract class PodiumView : ConcreteLeaderBoardView
{
    /// <summary>
    /// By place from 0: the first in the middle and largest, the second to the left, the third to
    /// the right. The length also limits how many stands are built.
    /// </summary>
    static readonly (float X, float Y, float Size)[] Places = [(596, 664, 5.3f), (204, 686, 3.3f), (988, 700, 3)];

    readonly List<SceneObject> _stands = [];

    /// <param name="subtitle">What is said below his name.</param>
    /// <param name="pawn">Makes his pawn; null for whoever is to be a plain one, as in the table.</param>
    public void ShowBest(
        IReadOnlyList<LeaderboardPlayerData> players,
        Func<LeaderboardPlayerData, Phrase> subtitle,
        Func<LeaderboardPlayerData, ICharacterView?> pawn
    )
    {
        // A Refresh comes here again, so the old stands have to go, or the new ones would lie over
        // them.
        foreach (var stand in _stands)
            stand.Destroy();
        _stands.Clear();
        // The middle one is drawn last, over his neighbours.
        for (int i = Math.Min(players.Count, Places.Length) - 1; i >= 0; i--)
            _stands.Add(AddStand(i, players[i], subtitle(players[i]), pawn(players[i])));
    }

    SceneObject AddStand(int place, LeaderboardPlayerData player, Phrase subtitle, ICharacterView? pawn)
    {
        var (x, y, size) = Places[place];
        float width = place == 0 ? 400 : 352;
        var stand = Object.AddRect("Stand");
        stand.Rect.Fill();
        // The size scales glow, pier and pawn together: at 5.3 the glow is 742 wide and begins 371
        // to the left of x, which keeps it centred.
        Kit.Surface(stand, new GlowLook(SKColors.White.Faint(.5f))).Place(x - size * 70, y - size * 92, size * 140, size * 140).TakesHits =
            false;
        PierLook.Add(stand, x, y, size * 104);
        if (pawn != null)
            CanvasPawn.Add(stand, pawn, size).Place(x, y, 0, 0);
        else
            Kit.Art(stand, Emoji.ChessPawn, size * 64).Place(x - size * 32, y - size * 60, size * 64, size * 64);
        // The plates share one height whatever the pier, each centred on its x: the first reaches
        // from 396 to 796, the second from 28 to 380.
        var plate = Kit.Tile(stand, place == 0 ? Glaze.Sun : Glaze.Shell).Place(x - width / 2, 826, width, 226);
        (plate.Skin.Radius, plate.Skin.Edge, plate.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
        plate.Clicked.Add(() => Table.ShowProfile(player));
        Kit.Art(
                plate.Face,
                place == 0 ? Emoji.StPlaceMedal1
                    : place == 1 ? Emoji.NdPlaceMedal2
                    : Emoji.RdPlaceMedal3,
                84
            )
            .At(0, 0, 6, -26);
        var name = Kit.Text(plate.Face, TextStyle.Name, player.Nickname).Aligned(Alignment.Center).Fill(64, 16, 22, 160);
        (name.Tags, name.Smallest) = (false, .7f);
        if (Residents.Find(player.PlayfabId) != null)
            Kit.Icon(plate.Face, Symbol.RobotFill, 26, place == 0 ? Glaze.Sun.Text : Ink.Soft).At(1, 0, -14, 14);
        Kit.Label(plate.Face, subtitle).Toned(place == 0 ? Glaze.Sun.Text : Ink.Soft).Aligned(Alignment.Center).Fill(64, 58, 22, 126);
        // The prizes share the plate evenly: two on a width of 400 get 188 each, of which 176 are
        // drawn and 12 are the gap. Max avoids a division by zero when there are none.
        float room = (width - 24) / Math.Max(1, player.Prizes.Count);
        foreach (var (i, thing) in player.Prizes.Index())
        {
            var prize = Kit.Surface(plate.Face, new PlateLook(Paper.White, Radius.Field)).Place(18 + i * room, 108, room - 12, 88).Object;
            Kit.PrizeSums(prize, thing).Fill(8, 16, 8, 16);
        }
        return stand;
    }
}

/// <summary>The best match of the day.</summary>
public sealed class DailyLeaderboardView : PodiumView
{
    protected override LeaderboardTable AddTable(SceneObject hollow) => LeaderboardTable.Add<DailyLeaderboardPlayer>(hollow);

    protected override void Build() { }
}

/// <summary>The stardust of the month.</summary>
public sealed class StardustLeaderboardView : PodiumView
{
    protected override LeaderboardTable AddTable(SceneObject hollow) => LeaderboardTable.Add<StardustLeaderboardPlayer>(hollow);

    protected override void Build() { }
}
