using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>Shows a button of the gamepad that the player has in his hands, beside what it does. Mouse and keyboard need none.</summary>
public sealed class InputHelpHint : Component
{
    const float Size = 40;

    InputEventType _button;
    Surface _tile = null!;
    Text _letters = null!;
    bool _isActiveState = true;

    /// <summary>A hint over a place of something, whatever layout that has; it shows when somebody has a pad.</summary>
    public static InputHelpHint Over(SceneObject thing, InputEventType button, float shareX, float shareY, float x = 0, float y = 0)
    {
        var hint = thing.AddRect("Hint").Add<InputHelpHint>();
        hint._button = button;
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

    void Show()
    {
        var sign = _isActiveState ? PadSign.Of(_button, InputHelpHintManager.Of(World).CurrentInput.CurrentValue) : null;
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
