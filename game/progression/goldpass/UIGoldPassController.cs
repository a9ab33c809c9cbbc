/*
 * Links a GoldPassPanel to GoldPassManager. Ask requests the data, the manager raises Changed when
 * it arrives, and Show redraws the panel from what the manager then holds. Until both content and
 * progress are there, the panel's note shows loading, or a failure that offers Ask again. A press
 * on a prize goes through Receive to the manager's Claim, which asks for the progress anew.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Keeps a panel of the gold pass up to date until it is disposed of, and takes the prizes that are pressed there.</summary>
public sealed class UIGoldPassController : Entity, IDisposable
{
    readonly GoldPassPanel _panel;
    GoldPassContent? _shown;
    /// <summary>
    /// Set when a request has failed; it matters only while content or progress is missing.
    /// </summary>
    bool _isLacking;

    public UIGoldPassController(IContext context, GoldPassPanel panel)
        : base(context)
    {
        _panel = panel;
        foreach (var (rank, prize) in panel.Prizes)
            prize.Take.Clicked.Add(() => Receive(rank));
        GoldPassManager.Changed += Show;
        Ask();
    }

    /// <summary>
    /// Must be called when the panel goes, or the manager's event keeps calling Show on it.
    /// </summary>
    public void Dispose() => GoldPassManager.Changed -= Show;

    void Ask()
    {
        _isLacking = false;
        // Shows what is already known, or loading, before the answers come.
        Show();
        GoldPassManager.RequestPlayerProgress(GiveUp);
        if (GoldPassManager.Content == null)
            GoldPassManager.RequestCurrentPass(GiveUp);
    }

    void GiveUp()
    {
        _isLacking = true;
        // The answer can come after the panel is gone.
        if (_panel.Alive())
            Show();
    }

    void Show()
    {
        if (GoldPassManager is not { Content: { } content, PlayerProgress: { } progress })
        {
            if (_isLacking)
                _panel.Note.ShowFailure(Ask);
            else
                _panel.Note.ShowLoading();
            return;
        }
        _isLacking = false;
        // Progress changes far more often than content, so the tiles are redone only for other
        // content.
        if (content != _shown)
            foreach (var (rank, prize) in _panel.Prizes)
                ShowPrize(prize, content.GetPrizes(rank));
        _shown = content;
        _panel.Show(content, progress, TimeProvider);
    }

    /// <summary>A chest stands for all that comes with it, then a pawn, then dice.</summary>
    void ShowPrize(UIGoldPassPrizeView place, IReadOnlyList<Reward> prizes)
    {
        var finest = prizes
            .Select(prize => (prize.Value, Thing: SkinIndicatorFactory.GetDefinition(prize.Type)))
            .OrderBy(prize =>
                prize.Thing switch
                {
                    LootboxDefinition => 0,
                    CharacterDefinition => 1,
                    DiceDefinition => 2,
                    null => 4,
                    _ => 3,
                }
            )
            .FirstOrDefault();
        // Unknown types sort last, so null here means that the list is empty or holds nothing
        // known. The tile is then left as it was.
        if (finest.Thing == null)
            return;
        place.Tile.Show(SkinIndicatorFactory.Describe(finest.Thing, (ulong)finest.Value));
        if (prizes.Count == 1)
            this.LookCloser(place.Tile, finest.Thing);
        else
            place.Tile.Clicked.Set(() =>
                LobbyUIManager.Show(
                    new ItemsPreview(
                        prizes.ToDictionary(prize => prize.Type, prize => (ulong)prize.Value),
                        Locales.GameUI.GoldpassTxtHeader
                    )
                )
            );
    }

    void Receive(GoldPassRank rank)
    {
        UIRoot.ShowSpinner(SpinnerFlag.TakeItem);
        // Claim runs this on success and on failure, so the spinner goes either way.
        GoldPassManager.Claim(rank, () => UIRoot.HideSpinner(SpinnerFlag.TakeItem));
    }
}
