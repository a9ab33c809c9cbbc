/*
 * Builds a panel with a header, a countdown and a column of rank rows, and refills that column on
 * demand. Add assembles the tree once and returns the component, whose Timer and Note are left for
 * the caller to drive; Show then replaces the rows with those of the given list. A row takes its
 * state from the rank's numbers and IsTaken, and its button runs the rank's own Take, so a row
 * stays as drawn until Show is called again.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What spending gold adds up to this month: a prize for each rank, and how much is still to go.</summary>
public sealed class UIGoldPassView : Component
{
    SceneObject _ranks = null!;

    public TimerView Timer { get; private set; } = null!;

    /// <summary>Stands in for the ranks until they are known.</summary>
    public Placeholder Note { get; private set; } = null!;

    /// <summary>Shows them in place of those before.</summary>
    public void Show(IEnumerable<GoldPassRank> ranks)
    {
        // Loops over a copy, so that destroying a child can't disturb the list being walked.
        foreach (var old in _ranks.Children.ToArray())
            old.Destroy();
        // Rows are 208 high and start 220 apart, which leaves a gap of 12. The third ends at 2 *
        // 220 + 208 = 648, just the height that Add gives the place.
        foreach (var (i, rank) in ranks.Index())
            AddRank(rank).Place(0, i * 220, 500, 208);
    }

    Surface AddRank(GoldPassRank rank)
    {
        var line = Kit.Hollow(_ranks, Radius.Button);
        bool isReached = rank.Progress >= rank.Needed;
        var tile = Kit.Item(line.Object, rank.Prize).Place(18, 22, 136, 160);
        tile.Owned = rank.IsTaken;
        rank.Look(tile);
        Kit.Text(line.Object, TextStyle.Name, rank.Prize.Story?.Invoke().Name ?? "").Place(176, 22, 304, 40);
        // The cast keeps this from being a division of whole numbers: 30 of 40 gives .75, not 0.
        // Gold spent beyond the goal is cut off at a full bar.
        var bar = Kit.Progress(line.Object, isReached ? Glaze.Leaf : Glaze.Sun, Math.Min(1, rank.Progress / (float)rank.Needed))
            .Place(176, 70, 302, 34);
        // A reached rank names only its goal, so 70 spent for 50 reads as 50.
        bar.Caption.Content = isReached
            ? Formatter.FormatInt(rank.Needed)
            : Formatter.Progress(Formatter.FormatInt(rank.Progress), Formatter.FormatInt(rank.Needed));
        // The button is there only between reaching and taking. In the label, the rest is worked
        // out only for a rank neither taken nor reached, so it's above zero: 30 of 50 leaves 20.
        if (isReached && !rank.IsTaken)
            Kit.Button(line.Object, Glaze.Leaf, Locales.GameUI.DailyTasksBtnCollect).Place(176, 118, 302, 66).Clicked.Set(rank.Take);
        else
            Kit.Label(
                    line.Object,
                    rank.IsTaken
                        ? Locales.GameUI.DailyTasksBtnCollectDone
                        : Locales.GameUI.GoldpassTxtToGo(Formatter.FormatInt(rank.Needed - rank.Progress))
                )
                .Place(176, 116, 302, 34);
        return line;
    }

    public static UIGoldPassView Add(SceneObject parent)
    {
        var panel = Kit.Panel(parent).Sized(540, 916).Object;
        var view = panel.Add<UIGoldPassView>();
        var head = Kit.Surface(panel, new TileLook(Glaze.Iris, Radius.Button, Edge.Small, Gloss: false, Ornament: .14f))
            .Place(20, 20, 500, 204)
            .Object;
        Kit.Surface(head, new GlowLook(SKColors.White.Faint(.5f))).Place(280, -24, 240, 240);
        Kit.Art(head, Emoji.Crown, 168).Place(318, 12);
        Kit.Title(head, Locales.GameUI.GoldpassTxtHeader).On(Glaze.Iris).Place(26, 24, 290, 54);
        Kit.Text(head, TextStyle.Strong with { Wraps = true }, Locales.GameUI.GoldpassTxtDescription)
            .On(Glaze.Iris)
            .Aligned(Alignment.Upper | Alignment.Left)
            .Place(27, 78, 290, 68);
        view.Timer = TimerView.Bare(head, ground: Glaze.Iris).Place(26, 146, 0, 44);
        var place = panel.AddRect("Place");
        place.Rect.Place(20, 240, 500, 648);
        // Show destroys whatever lies under Ranks, so the placeholder is made beside it, on the
        // parent, and outlives a refill.
        view._ranks = place.AddRect("Ranks");
        view._ranks.Rect.Fill();
        view.Note = Kit.Placeholder(place);
        view.Note.Contents = view._ranks;
        return view;
    }
}

/// <param name="Needed">Gold to be spent for it.</param>
/// <param name="Progress">What has been spent.</param>
/// <param name="Look">Lets its tile show more of the prize.</param>
public sealed record GoldPassRank(Thing Prize, int Needed, int Progress, bool IsTaken, Action<Item> Look, Action Take);
