/*
 * Shows the bubble that asks for a cell, and a second form of it with a button to confirm. The
 * templates build the objects through BuildBubble; the setters fill them afterwards and rely on
 * their being there. SetLines makes the pills and hands the first line to ShowLine, which fits the
 * bubble to its words. The buttons raise events through the binder and decide nothing themselves.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Says in the basin which cell is wanted and why, in pills what it costs and brings, with a quiet way out below. Art stands out of the bubble.
/// </summary>
public class UISelectCell : UIAnimatedWindowView
{
    /// <summary>
    /// Height is that of a bubble with one line and no pills; ShowLine adds to it from there.
    /// </summary>
    const float Height = 128,
        LineHeight = 30,
        PillHeight = 40,
        Left = 172,
        Wide = 444;

    static readonly Dictionary<CellSelectorType, Picture> Arts = new()
    {
        [CellSelectorType.Neutral] = Emoji.GameDie,
        [CellSelectorType.Positive] = Emoji.PartyPopper,
        [CellSelectorType.Negative] = Emoji.Warning,
    };

    Surface _bubble = null!;
    Art _art = null!;
    Text _title = null!,
        _line = null!;
    SceneObject _pills = null!;
    TileButton _cancel = null!;

    /// <summary>
    /// The row below the bubble. BuildBubble makes it, so a subclass can add its own buttons after
    /// that call.
    /// </summary>
    protected SceneObject Buttons { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id) =>
        _cancel.BindSource(binder, EventSource.WndSelectCellCancelBtn);

    /// <param name="picks">It leaves the choice to the game.</param>
    public void ShowCancel(bool isShown, bool picks = false)
    {
        // The button and the answer to Back go together: without a button to lead to, Back isn't
        // answered either.
        _cancel.Object.Active = AnswersBack = isShown;
        if (picks)
            _cancel.Caption.Translate(Locales.GameCommon.SaleBtnAuto);
    }

    /// <summary>Gives the keys to the button that cancels; once it has them, presses it.</summary>
    public void TurnToCancel()
    {
        // The selection itself remembers the first press. If it has moved elsewhere in between,
        // the next call selects the button again instead of clicking it.
        if (World.Selection.Current == _cancel.Object)
            _cancel.Click();
        else
            World.Selection.Select(_cancel.Object);
    }

    /// <summary>
    /// Art that is given wins over the kind; a kind that Arts doesn't list gets the die, as Neutral
    /// does.
    /// </summary>
    public void SetKind(CellSelectorType kind, Picture art = default) =>
        _art.Picture = art.IsNone ? Arts.GetValueOrDefault(kind, Emoji.GameDie) : art;

    public void SetTitle(IRxLocale? title) => _title.Translate(title);

    /// <summary>The first line says what is to be done.</summary>
    public void SetLines(IReadOnlyList<CellSelectorInitData.LineInfo> lines)
    {
        if (lines.Count == 0)
            return;
        static Phrase Say(CellSelectorInitData.LineInfo line) => Phrase.Of(Localization.GetRxLocale(line.Key, [.. line.Args]));
        foreach (var line in lines.Skip(1))
            Kit.PricePill(_pills, Say(line), height: PillHeight);
        // Comes after the pills, since ShowLine looks at the children of _pills to see whether
        // they need room.
        Say(lines[0]).Tell(_bubble, ShowLine);
    }

    void ShowLine(string words)
    {
        // The words go in first and are laid out at full width to count their lines; only then is
        // the height known. One line gives 34 and leaves the bubble at 128; three give 34 + 2 * 30
        // = 94 and a bubble of 188. Pills add their own height and a small gap.
        _line.Content = words;
        // The bubble grows with what there is to say.
        float height = 34 + (_line.Place(Left, 70, Wide, Height).LineCount - 1) * LineHeight,
            pills = _pills.Children.Any() ? PillHeight + Space.Small : 0;
        _bubble.Rect.Size = new(_bubble.Rect.Width, Height - 34 + height + pills);
        _line.Place(Left, 70, Wide, height);
        _pills.Rect.Place(Left, 70 + height + Space.Small, Wide, PillHeight);
    }

    protected void BuildBubble()
    {
        Rect.Fill();
        _bubble = Kit.Surface(Object, new PlateLook(Ink.Dark, Radius.Panel, Shadow: Shadow.Window)).At(.5f, .5f, 0, 0, 640, Height);
        _art = Kit.Art(_bubble.Object, default, 176).Place(-10, -52);
        _title = Kit.Text(_bubble.Object, TextStyle.Title).Toned(SKColors.White).Place(Left, 16, Wide, 54);
        _line = Kit.Text(_bubble.Object, TextStyle.Body with { Wraps = true }).Toned(SKColors.White.Faint(.8f));
        _line.Even = true;
        _pills = _bubble.Object.AddRect("Pills");
        var pills = _pills.Add<RowLayout>();
        (pills.Spacing, pills.FollowsReading) = (Space.Small, true);
        pills.Alignment = World.Fonts.RightToLeft ? Alignment.Right : Alignment.Left;
        Buttons = _bubble.Object.AddRect("Buttons");
        // Hangs on the foot of the bubble, so it moves down when ShowLine makes the bubble taller.
        Buttons.Rect.At(.5f, 1, 0, 92, 520, 66);
        var row = Buttons.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Gutter);
        _cancel = Kit.Button(Buttons, Glaze.Shell, Locales.GameUI.GuiBtnCancel).Sized(220, 66);
        _cancel.IsFinal = true;
        InputHelpHint.Over(_cancel.Object, InputEventType.EastButtonPressed, 0, 0, 6, 6);
        Enter(_bubble);
    }

    [Template(WindowNames.UISelectCell)]
    static void Build(SceneObject root)
    {
        root.Add<UISelectCell>().BuildBubble();
        // The choice is made on the board.
        root.Add(new NavigationMap { YieldsFocus = true });
    }
}

/// <summary>Asks once more about the cell that was picked.</summary>
public sealed class UISelectCellConfirm : UISelectCell
{
    TileButton _confirm = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _confirm.BindSource(binder, EventSource.WndSelectCellConfirmBtn);
    }

    [Template(WindowNames.UISelectCellConfirm)]
    static void BuildConfirm(SceneObject root)
    {
        var view = root.Add<UISelectCellConfirm>();
        // Has to come first: it makes the Buttons row, in which the confirming button then follows
        // the cancelling one.
        view.BuildBubble();
        view._confirm = Kit.Button(view.Buttons, Glaze.Sun, Locales.GameUI.GuiBtnYes, Symbol.CheckBold).Sized(260, 66);
        view._confirm.IsFinal = true;
    }
}
