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
    public void PointNowhere(bool isMiddleTaken = false)
    {
        PutOutLight();
        _view.Point(new TutorialFocus { IsMiddleTaken = isMiddleTaken });
    }

    /// <summary>Steps aside for what is about to happen.</summary>
    /// <param name="cellIds">Where it will.</param>
    public void MakeRoom(IEnumerable<int> cellIds)
    {
        PutOutLight();
        _view.Point(new TutorialFocus { Kept = [.. match.MapView.GetCellsByIds([.. cellIds]).Select(BoundsOf)], IsMiddleTaken = true });
    }

    /// <param name="isOpen">It can be pressed.</param>
    public void PointAt(SceneObject control, bool isOpen, ArrowSide side)
    {
        PutOutLight();
        var window = control.GetInParents<PaperWindow>()?.Object;
        // Whoever takes a card reads it first.
        var card = control.GetInParents<UICardView>()?.Object.GetInChildren<Card>()?.Object;
        // The ring would cut through a tray that holds nothing else.
        var tray =
            control.Parent is { } parent && parent.Get<Surface>() != null && parent.Children.Count(part => part.Active) == 1
                ? parent
                : null;
        _view.Point(
            new TutorialFocus(() => BoundsOf(control))
            {
                Light = (card ?? tray) is { } more ? () => Union(BoundsOf(control), BoundsOf(more)) : null,
                Kept = window == null ? [] : [() => BoundsOf(window)],
                IsOpen = isOpen,
                // Players' panels are seen with the board.
                IsDark = isOpen || window != null,
                Side = side,
            }
        );
    }

    /// <summary>Leaves only some cells in the light, and points at none.</summary>
    public void Light(IReadOnlyList<int> cellIds)
    {
        PointNowhere();
        _light = _view.Object.AddRect("Light");
        BoardLight.Add(_light, match, cellIds);
    }

    /// <summary>Points at a cell, which can be pressed.</summary>
    public void PointAt(int cellId)
    {
        Light([cellId]);
        var cell = match.MapView.GetCellViewById(cellId);
        _view.Point(new TutorialFocus(BoundsOf(cell)) { Light = () => Union(BoundsOf(cell)(), BoundsOfSigns(cell)), IsOpen = true });
    }

    /// <summary>Points at something that lies on the board.</summary>
    /// <param name="size">In its own units.</param>
    public void PointAt(Transform thing, Vector2 size)
    {
        PutOutLight();
        var half = size / 2;
        Vector2[] corners = [-half, half];
        _view.Point(new TutorialFocus(() => BoundsOf([.. corners.Select(corner => (Vector2)thing.ToWorld(corner))])) { IsDark = true });
    }

    void PutOutLight()
    {
        _light?.Destroy();
        _light = null;
    }

    static Func<SKRect?> BoundsOf(ICellView cell) =>
        () =>
            BoundsOf([.. cell.GetDimensions().Select(corner => cell.Position + corner).Select(corner => new Vector2(corner.X, corner.Y))]);

    static SKRect? BoundsOfSigns(ICellView cell)
    {
        // Half the height of such a sign.
        const float Half = .16f;
        return cell.Signs.Select(sign => new Vector2(sign.X, sign.Y)).ToArray() is { Length: > 0 } signs
            ? BoundsOf([.. signs, .. signs.Select(sign => sign with { Y = sign.Y + Half })])
            : null;
    }

    static SKRect? Union(SKRect? a, SKRect? b) => a is { } first && b is { } second ? SKRect.Union(first, second) : a ?? b;

    /// <summary>With what stands out of it, as the dice do of their button.</summary>
    static SKRect? BoundsOf(SceneObject control) =>
        control.Alive() && control.ActiveInHierarchy
            ? BoundsOf([.. control.GetAllInChildren<Graphic>().SelectMany(part => part.Rect.WorldCorners)])
            : null;

    static SKRect BoundsOf(Vector2[] points) =>
        new(points.Min(point => point.X), points.Min(point => point.Y), points.Max(point => point.X), points.Max(point => point.Y));
}
