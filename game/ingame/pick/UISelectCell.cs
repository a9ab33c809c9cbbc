using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says in the basin which cell is wanted and why, with a quiet way out below.</summary>
public class UISelectCell : UIAnimatedWindowView
{
    const float Height = 128,
        LineHeight = 30;

    static readonly Dictionary<CellSelectorType, Picture> Arts = new()
    {
        [CellSelectorType.Neutral] = Emoji.GameDie,
        [CellSelectorType.Positive] = Emoji.PartyPopper,
        [CellSelectorType.Negative] = Emoji.Warning,
    };

    InkBubble _bubble = null!;
    TileButton _cancel = null!;
    string _first = "",
        _rest = "";

    protected SceneObject Buttons { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id) =>
        _cancel.BindSource(binder, EventSource.WndSelectCellCancelBtn);

    /// <param name="picks">It leaves the choice to the game.</param>
    public void ShowCancel(bool isShown, bool picks = false)
    {
        _cancel.Object.Active = AnswersBack = isShown;
        if (picks)
            _cancel.Caption.Translate(Locales.GameCommon.SaleBtnAuto);
    }

    /// <summary>Gives the keys to the button that cancels; once it has them, presses it.</summary>
    public void TurnToCancel()
    {
        if (World.Selection.Current == _cancel.Object)
            _cancel.Click();
        else
            World.Selection.Select(_cancel.Object);
    }

    public void SetKind(CellSelectorType kind, Picture art = default) =>
        _bubble.Art.Picture = art.IsNone ? Arts.GetValueOrDefault(kind, Emoji.GameDie) : art;

    public void SetTitle(IRxLocale? title) => _bubble.Title.Translate(title);

    /// <summary>The first line follows the language, and the others with it.</summary>
    public void SetLines(IReadOnlyList<CellSelectorInitData.LineInfo> lines)
    {
        if (lines.Count == 0)
            return;
        Phrase
            .Of(Localization.GetRxLocale(lines[0].Key, [.. lines[0].Args]))
            .Tell(_bubble, first =>
            {
                _first = first;
                _rest = string.Join('\n', lines.Skip(1).Select(line => Localization.GetTranslation(line.Key, [.. line.Args]))).Trim();
                ShowLines();
            });
    }

    void ShowLines()
    {
        var text = _bubble.Line;
        text.Content = _rest.Length == 0 ? _first : $"{_first}\n{_rest}";
        // The bubble grows with what there is to say.
        float more = (text.Place(172, 70, 436, Height).LineCount - 1) * LineHeight;
        _bubble.Rect.Size = new(_bubble.Rect.Width, Height + more);
        text.Place(172, 70, 436, 34 + more);
    }

    protected void BuildBubble()
    {
        Rect.Fill();
        _bubble = InkBubble.Add(Object, default, default).At(.5f, .5f);
        // Long lines don't touch its edge.
        _bubble.Rect.Size += new Vector2(20, 0);
        _bubble.Title.Place(172, 16, 436, 54);
        _bubble.Line.Wrap = true;
        Buttons = _bubble.Object.AddRect("Buttons");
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
        view.BuildBubble();
        view._confirm = Kit.Button(view.Buttons, Glaze.Sun, Locales.GameUI.GuiBtnYes, Symbol.CheckBold).Sized(260, 66);
        view._confirm.IsFinal = true;
    }
}
