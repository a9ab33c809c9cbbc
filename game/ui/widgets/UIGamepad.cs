using Mercavia.Engine;

namespace Mercavia;

/// <summary>A pointer for those who have only a gamepad: the stick moves it from the middle, the lower button presses what lies under it.</summary>
public sealed class UIGamepad : Component
{
    /// <summary>Hangs from the middle of the screen.</summary>
    public Image? Cursor { get; set; }

    public void ShowCursor() => Cursor.Show();

    public void HideCursor() => Cursor.Hide();

    protected override void OnUpdate()
    {
        if (World.Input.Gamepads is not [var pad, ..])
            return;
        // Pushed all the way it stands at the screen's edge.
        var canvas = Object.GetInParents<Canvas>()!.Rect;
        var place = pad.LeftStick * canvas.Size / 2;
        Cursor?.Rect.AnchoredPosition = place;
        if (!pad.South.Released)
            return;
        var pixel = World.Camera.ToScreen(new System.Numerics.Vector3(canvas.ToWorld((canvas.Min + canvas.Max) / 2 + place), 0));
        foreach (var hit in World.Pointers.HitsAt(pixel))
            if (hit.Object.Get<Button>() is { } button)
            {
                button.Click();
                return;
            }
    }
}
