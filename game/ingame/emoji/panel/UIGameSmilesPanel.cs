using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The emoji to choose from, pack by pack. It grows out of the button that opened it.</summary>
public sealed partial class UIGameSmilesPanel : UIAnimatedWindowView
{
    readonly Dictionary<Smile, Button> _buttons = [];
    RectTransform _anchor = null!;

    /// <param name="position">Of the button, in the world.</param>
    public void SetSmilesButtonPosition(Vector3 position) => _anchor.Position = position;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        foreach (var (smile, button) in _buttons)
            button.BindSource(binder, EventSource.WndGameHudSmileBtn, (int)smile);
    }
}
