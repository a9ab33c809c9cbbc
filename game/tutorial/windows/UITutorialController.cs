using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lets the captain of the lesson speak over the match, and only what he speaks of answer.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndTutorial)]
public sealed class UITutorialController(IContext context, GameView match) : Window<LogicAtomWindowGameplay>(context)
{
    UITutorialView _view = null!;

    /// <summary>Of the cell that is spoken of.</summary>
    SceneObject? _light;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UITutorialView>(binder, WindowNames.UITutorialView, GUILayer.ModalDialog);
        if (match.Hud is UIGameHUDController hud)
            _view.Spare(hud.HideForTutorial());
        AtClose(PutOutLight);
        if (InputProvider.Of(World).CurrentBoard is not { } board)
            return;
        board.Pressed += _view.Remind;
        AtClose(() => board.Pressed -= _view.Remind);
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.TutorialSkipBtn, () =>
            AtClose(
                LobbyUIManager.Ask(
                    new DialogData(Emoji.Parrot, Locales.GameTutorial.TutorialBtnSkip)
                        .WithDescription(Locales.GameTutorial.TutorialSkipDescriptionTxt)
                        .InDoubt(),
                    TutorialManager.Skip
                )
            )
        );

    public void Say(Phrase words, bool waits) => _view.Say(words, waits);

    /// <summary>Stands before a window that came after him.</summary>
    public void Rise() => _view.Object.SiblingIndex = _view.Object.Parent!.Children.Count - 1;

    /// <summary>Nothing is pointed at, and nothing answers.</summary>
    /// <param name="cellId">Where something is about to happen: the sheet keeps off it.</param>
    public void PointNowhere(int? cellId = null)
    {
        PutOutLight();
        _view.Point(null, cellId is { } id ? BoundsOf(match.MapView.GetCellViewById(id)) : null);
    }

    /// <param name="isOpen">It can be pressed.</param>
    /// <param name="isDark">All else lies in the shade.</param>
    /// <param name="fromSide">The arrow covers nothing above it.</param>
    public void PointAt(SceneObject control, bool isOpen, bool isDark, bool fromSide)
    {
        PutOutLight();
        var window = control.GetInParents<PaperWindow>()?.Object;
        _view.Point(() => BoundsOf(control), window == null ? null : () => BoundsOf(window), isOpen, isDark, fromSide);
    }

    /// <summary>Points at a cell, which can be pressed.</summary>
    public void PointAt(int cellId)
    {
        PutOutLight();
        _light = _view.Object.AddRect("Light");
        BoardLight.Add(_light, match, [cellId]);
        _view.Point(BoundsOf(match.MapView.GetCellViewById(cellId)), null, isOpen: true);
    }

    void PutOutLight()
    {
        _light?.Destroy();
        _light = null;
    }

    static Func<SKRect?> BoundsOf(ICellView cell) =>
        () =>
            BoundsOf([.. cell.GetDimensions().Select(corner => cell.Position + corner).Select(corner => new Vector2(corner.X, corner.Y))]);

    /// <summary>With what stands out of it, as the dice do of their button.</summary>
    static SKRect? BoundsOf(SceneObject control) =>
        control.Alive() && control.ActiveInHierarchy
            ? BoundsOf([.. control.GetAllInChildren<Graphic>().SelectMany(part => part.Rect.WorldCorners)])
            : null;

    static SKRect BoundsOf(Vector2[] points) =>
        new(points.Min(point => point.X), points.Min(point => point.Y), points.Max(point => point.X), points.Max(point => point.Y));
}
