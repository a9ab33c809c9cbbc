/*
 * Runs a dialogue of two windows that ends in Decide. Ask starts Pick, which opens the first
 * window and listens for taps on the board. A tap stores the cell and closes that window, and its
 * close callback goes on to Confirm. There Yes decides for the cell, the end of the game decides
 * for none, and any other result returns to Pick.
 */
namespace Mercavia;

/// <summary>
/// The player taps the city on the board and confirms it in a second window, from which he can go back to the first. His time runs on
/// through both; when it is over he gets what he tapped, or any.
/// </summary>
[Strategy(TurnType.TeaParty)]
public sealed class GuiTeaPartyStrategySelector(StrategySeat seat) : GuiStrategySelector<TeaPartyTurnConfig, TeaPartyTurnDecision>(seat)
{
    TeaPartyTurnConfig _config = null!;
    Cell? _picked;
    bool _isDecided;

    protected override void Ask(TeaPartyTurnConfig config)
    {
        _config = config;
        _isDecided = false;
        Pick();
    }

    public override void ForceStrategy(Player player)
    {
        var window = Window;
        // Deciding before closing sets _isDecided, so the close callback neither opens the second
        // window nor answers again.
        Decide(_picked ?? _config.Cells.GetRandom(), forced: true);
        window?.Close(WindowResult.Undefined);
    }

    void Pick()
    {
        // Coming back from the second window must clear the old choice, or the tap handler would
        // ignore every new tap.
        _picked = null;
        Show(
            LogicAtomWindowGameplay.WndSelectCell,
            _config.CellIds,
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.TeaParty_Description)),
            result =>
            {
                // A set _picked means that a tap closed the window; null means it closed without a
                // choice, which counts as declining.
                if (_picked != null && result != WindowResult.GameEnded)
                    Confirm(_picked);
                else
                    Decide(null);
            }
        );
        Seat.Board.CellsSelectorController.SelectStrategy(TypeOfSelectCellsStrategy.Single, _config.CellIds, ids =>
        {
            // Taps go on while the second window asks.
            if (_picked != null)
                return;
            // Must be set before the window closes, because the close callback reads it to tell a
            // tap from a refusal.
            _picked = _config.Cells.First(cell => cell.Id == ids[0]);
            Window?.Close(WindowResult.Undefined);
        });
    }

    void Confirm(Cell cell)
    {
        var text = Seat.View.GetText(LocalesTypes.TeaParty_ConfirmCellDescription);
        Show(
            LogicAtomWindowGameplay.WndSelectCellConfirm,
            [cell.Id],
            new CellSelectorInitData.LineInfo(text, cell.NameLocalizationKey, TeaPartyTurnConfig.GetPrice(cell)),
            result =>
            {
                if (result is WindowResult.Yes or WindowResult.GameEnded)
                    Decide(result == WindowResult.Yes ? cell : null);
                else
                    Pick();
            }
        );
    }

    void Show(LogicAtomWindowGameplay id, IReadOnlyList<int> cellIds, CellSelectorInitData.LineInfo line, Action<WindowResult> onClosed)
    {
        var title = Seat.View.GetText(LocalesTypes.TeaParty_Header);
        OpenFirst(
            id,
            result =>
            {
                if (!_isDecided)
                    onClosed(result);
            },
            CellSelectorInitData.Positive(cellIds, true, title, line) with
            {
                Art = Seat.PictureOf(CellType.TeaParty),
            }
        );
    }

    void Decide(Cell? cell, bool forced = false)
    {
        // Set first, so a window that closes during the steps below can't decide a second time.
        // Without a cell the answer carries the id -1.
        _isDecided = true;
        Seat.Board.CellsSelectorController.ResetStrategy();
        Seat.View.ForceEndTurnAction();
        Answer(_config.Pick(cell?.Id ?? -1), forced);
    }
}
