using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lets the captain of the lesson speak over the match, and only what he speaks of answer.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndTutorial)]
public sealed class UITutorialController(IContext context, GameView match) : Window<LogicAtomWindowGameplay>(context)
{
    UITutorialView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UITutorialView>(binder, WindowNames.UITutorialView, GUILayer.ModalDialog);
        if (match.Hud is UIGameHUDController hud)
            _view.Spare(hud.HideForTutorial());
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

    /// <summary>Nothing is pointed at, and nothing answers.</summary>
    public void PointNowhere() => _view.Point(null, isOpen: false);

    /// <param name="isOpen">It can be pressed.</param>
    /// <param name="window">The sheet of the captain keeps off it.</param>
    public void PointAt(SceneObject control, bool isOpen, SceneObject? window = null) =>
        _view.Point(() => BoundsOf(control), isOpen, window == null ? null : () => BoundsOf(window));

    /// <inheritdoc cref="PointAt(SceneObject, bool, SceneObject?)"/>
    public void PointAt(int cellId, bool isOpen)
    {
        var cell = match.MapView.GetCellViewById(cellId);
        _view.Point(
            () => BoundsOf([.. cell.GetDimensions().Select(corner => cell.Position + corner).Select(corner => new Vector2(corner.X, corner.Y))]),
            isOpen
        );
    }

    static SKRect? BoundsOf(SceneObject control) =>
        control.Alive() && control.ActiveInHierarchy && control.RectOrNull is { } rect ? BoundsOf(rect.WorldCorners) : null;

    static SKRect BoundsOf(Vector2[] points) =>
        new(points.Min(point => point.X), points.Min(point => point.Y), points.Max(point => point.X), points.Max(point => point.Y));
}
