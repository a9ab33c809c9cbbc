using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The move that won: its cells light up one after another while the rest of the board goes dark, and the winner stands in the middle. The
/// table of the result comes after it.
/// </summary>
public sealed partial class VictoryView : Component
{
    /// <summary>Seconds from cell to cell, and for many cells together at most.</summary>
    const float CellTime = .16f,
        CellsTime = 1.6f;

    /// <summary>Seconds to look at it all, once every cell is lit.</summary>
    const float RestTime = 2.6f;

    /// <summary>Between the pawns of partners.</summary>
    const float PawnGap = 200;

    RectTransform _middle = null!;
    Ribbon _ribbon = null!;
    Text _reason = null!;
    TileButton _continue = null!;
    NavigationMap _map = null!;
    Action? _onDone;

    /// <param name="onDone">Called once: when the player wants to go on, or after a while.</param>
    public void Show(GameView match, ResultWindowData result, Action onDone)
    {
        _onDone = onDone;
        _continue.Bind(Finish);
        Winner[] winners = [.. result.Winners.Where(line => line.WinType != WinType.None)];
        _ribbon.Glaze = winners[0].PlayerColor.Glaze();
        _ribbon.Text.Content = string.Join(" & ", winners.Select(winner => winner.NickName));
        if (result.IsMyWin)
            _ribbon.Text.Translate((LocaleKey)"result_txt_header_win");
        // What partners win with belongs to both.
        if (winners.Length > 1)
            _reason.Translate(result.GetHint());
        else
            _reason.Translate(result.GetReason(), winners[0].NickName);
        foreach (var (i, winner) in winners.Index())
        {
            var pawn = match.CharactersViewProvider.CreateUiCharacterView(
                winner.CharacterId,
                winner.PlayerColor,
                UISource.Offers,
                isResultWindow: true
            );
            float aside = (i - (winners.Length - 1) / 2f) * PawnGap;
            CanvasPawn.Add(_middle.Object, pawn, PawnSize).Place(_middle.Width / 2 + aside, PawnFoot, 0, 0);
            pawn.LoopVictoryAnimation();
        }
        StartRoutine(Play(match, result));
    }

    IEnumerator Play(GameView match, ResultWindowData result)
    {
        var cells = result.WinningCells;
        _middle.Object.Active = false;
        var light = BoardLight.Add(Object, match, [], new VeilLook());
        foreach (int id in match.MapView.CellsViewIds.Except(cells))
            match.MapView.GetCellViewById(id).HideSigns();
        float step = Math.Min(CellTime, CellsTime / Math.Max(1, cells.Count));
        foreach (var (number, id) in cells.Index())
        {
            var cell = match.MapView.GetCellViewById(id);
            light.Reveal([id]);
            cell.SetHighlighted(true);
            cell.AnimatePress();
            match.PlayStep(number);
            yield return Wait.Seconds(step);
        }
        _middle.Object.Active = true;
        _middle.Object.Get<Entrance>()!.Appear();
        // It's the board's no more.
        _map.SwitchToNavigationMap(_map);
        match.PlayEnd(result);
        yield return Wait.Seconds(RestTime);
        Finish();
    }

    /// <summary>Hands its darkness on to the table that comes.</summary>
    public void Leave()
    {
        _middle.Object.Get<Entrance>()!.Leave();
        World.Tweens.Sequence(this).Rest(Pace.WindowIn).Call(Object.Destroy);
    }

    void Finish()
    {
        var done = _onDone;
        _onDone = null;
        done?.Invoke();
    }
}
