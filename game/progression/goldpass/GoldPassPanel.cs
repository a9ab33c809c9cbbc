/*
 * Lays out the gold pass and shows numbers handed to it, without asking for anything itself. Add
 * builds the body hidden behind Note, with one prize view for each rank; Show then hides Note's
 * message and fills in the sum spent, the timer and the prizes. A controller reaches the prize
 * views through Prizes.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The gold pass, for whatever sells gold: how much of it the player has spent in the month, and three prizes for that. Its controller fills it.
/// <code>AtClose(new UIGoldPassController(Context, View.GoldPass));</code>
/// </summary>
public sealed class GoldPassPanel : Component
{
    public const float Width = 540,
        Height = 448;

    const float Margin = 20;

    readonly Dictionary<GoldPassRank, UIGoldPassPrizeView> _prizes = [];
    Text _spent = null!;
    TimerView _timer = null!;

    public IReadOnlyDictionary<GoldPassRank, UIGoldPassPrizeView> Prizes => _prizes;

    /// <summary>Stands in its place until it is known.</summary>
    public Placeholder Note { get; private set; } = null!;

    public void Show(GoldPassContent content, GoldPassProgress progress, ITimeProvider clock)
    {
        Note.ShowEmpty(false);
        _spent.Say(Locales.GameUI.GoldpassTxtSpent(Formatter.FormatInt(progress.Progress)));
        _timer.Run(clock, content.EndDate);
        // Each bar covers only the stretch from the rank before, so the loop relies on _prizes
        // running from the lowest rank up. With needs of 100, 300 and 600 and 250 spent, the
        // second bar gets 150 of 200 and the third -50 of 300, which ShowWay counts as 0.
        int before = 0;
        foreach (var (rank, prize) in _prizes)
        {
            int needs = content.GetRequirement(rank);
            prize.ShowWay(progress.Progress - before, needs - before, needs);
            prize.Stage = progress.GetStage(content, rank);
            before = needs;
        }
    }

    public static GoldPassPanel Add(SceneObject parent)
    {
        var panel = Kit.Panel(parent).Sized(Width, Height).Object.Add<GoldPassPanel>();
        var body = panel.Object.AddRect("Body");
        body.Rect.Fill();
        body.Active = false;
        panel.Note = Kit.Placeholder(panel.Object);
        panel.Note.Contents = body;
        Kit.Heading(body, Locales.GameUI.GoldpassTxtHeader).Place(Margin + 4, 18, 260, 54);
        panel._timer = TimerView.OnPaper(body).At(1, 0, -Margin, 18);
        panel._spent = Kit.Text(body, TextStyle.Strong).Toned(Ink.Soft).Place(Margin + 4, 80, Width - 2 * Margin - 8, 36);
        var ranks = Enum.GetValues<GoldPassRank>();
        // The step from one prize to the next, gap included. Adding one gap before dividing makes
        // up for the last prize having none after it, so the row ends exactly at the right margin.
        float width = (Width - 2 * Margin + Space.Small) / ranks.Length;
        foreach (var (i, rank) in ranks.Index())
            panel._prizes.Add(
                rank,
                UIGoldPassPrizeView.Add(body, width - Space.Small).Place(Margin + i * width, 132, width - Space.Small, 296)
            );
        return panel;
    }
}
