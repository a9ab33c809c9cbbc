using Mercavia.Engine;

namespace Mercavia;

/// <summary>The button of the pad in hand that looks at the cell under the cursor, whatever control has the focus.</summary>
sealed class PadButtonSign : Component
{
    public required SpriteRenderer Button { get; init; }

    public required SceneText Letters { get; init; }

    protected override void OnEnable()
    {
        var sign = PadSign.Of(InputEventType.WestButtonPressed, InputHelpHintManager.Of(World).CurrentInput.CurrentValue);
        Button.Sprite = sign == null ? null : World.Assets.Load<Sprite>($"board/signs/Button{sign.Shape}");
        Letters.Content = sign?.Letters ?? "";
        Letters.Color = sign?.Ink?.Light ?? Glaze.Night.Text;
    }
}
