using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Shows a button of the gamepad that the player has in his hands, beside what it does. Mouse and keyboard need none.</summary>
public sealed class InputHelpHint : Component
{
    const float Size = 40;

    InputEventType _button;
    Surface _tile = null!;
    Text _letters = null!;
    bool _isActiveState = true;
    Selectable? _control;
    Func<bool>? _works;

    /// <summary>
    /// A hint over a place of something, whatever layout that has; it shows when somebody has a pad. Beside a control that doesn't answer there
    /// is none.
    /// </summary>
    /// <param name="works">Whether a press would do something; <see cref="Show"/> asks again.</param>
    public static InputHelpHint Over(
        SceneObject thing,
        InputEventType button,
        float shareX,
        float shareY,
        float x = 0,
        float y = 0,
        Func<bool>? works = null
    )
    {
        var hint = thing.AddRect("Hint").Add<InputHelpHint>();
        (hint._button, hint._control, hint._works) = (button, thing.Get<Selectable>(), works);
        hint._control?.StateChanged += hint.OnStateChanged;
        hint.Rect.At(shareX, shareY, x, y, Size, Size, new(.5f));
        hint.Object.Add<LayoutElement>().Ignored = true;
        hint._tile = hint.Object.Add<Surface>();
        hint._letters = Kit.Text(hint.Object, TextStyle.Strong with { Weight = Weight.Black })
            .Aligned(Alignment.Center)
            .Fill(0, 0, 0, Edge.Small);
        hint._tile.TakesHits = hint._letters.TakesHits = false;
        InputHelpHintManager.Of(thing.World).CurrentInput.Subscribe(_ => hint.Show()).AddTo(hint);
        return hint;
    }

    public void SetStateCurrentHint(bool isActive)
    {
        _isActiveState = isActive;
        Show();
    }

    void OnStateChanged(ControlState state) => Show();

    protected override void OnDestroy() => _control?.StateChanged -= OnStateChanged;

    public void Show()
    {
        bool answers = _isActiveState && _control is not { CanInteract: false } && _works?.Invoke() != false;
        var sign = answers ? PadSign.Of(_button, InputHelpHintManager.Of(World).CurrentInput.CurrentValue) : null;
        Object.Active = sign != null;
        if (sign == null)
            return;
        _tile.Look = new PadSignLook(sign.Glaze, sign.Shape);
        _letters.Content = sign.Letters;
        _letters.Color = sign.Ink?.Light ?? sign.Glaze.Text;
        // Two letters want a wider button.
        Rect.Width = sign.Letters.Length > 1 ? Size * 1.35f : Size;
    }
}
