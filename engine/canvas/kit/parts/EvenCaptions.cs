namespace Mercavia.Engine;

/// <summary>Lets buttons that stand side by side speak in letters of one size: those that the longest caption has room for.</summary>
public sealed class EvenCaptions : Component
{
    protected override void OnLateUpdate()
    {
        float share = 1;
        foreach (var o in Object.Children)
            if (o.Active && o.Get<TileButton>() is { } button)
                share = Math.Min(share, button.RoomForLetters);
        foreach (var o in Object.Children)
            o.Get<TileButton>()?.LetterShare = share;
    }
}
