using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The emoji to choose from, pack by pack. It grows out of the button that opened it.</summary>
public sealed partial class UIGameSmilesPanel : UIAnimatedWindowView
{
    readonly Dictionary<Smile, Button> _buttons = [];
    readonly Dictionary<Smile, Art> _arts = [];
    readonly Dictionary<Smile, SceneObject> _locks = [];
    RectTransform _anchor = null!;

    /// <param name="position">Of the button, in the world.</param>
    public void SetSmilesButtonPosition(Vector3 position) => _anchor.Position = position;

    /// <summary>What the player would have to buy first is pale, and has a lock.</summary>
    public void ShowOwned(Smile smile, bool isOwned)
    {
        _arts[smile].Opacity = isOwned ? 1 : .5f;
        _locks[smile].Active = !isOwned;
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        foreach (var (smile, button) in _buttons)
            button.BindSource(binder, EventSource.WndGameHudSmileBtn, (int)smile);
    }
}
