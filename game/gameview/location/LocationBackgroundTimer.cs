using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A clock in the water.</summary>
public interface ILocationBackgroundTime
{
    void SetText(string text);
}

/// <summary>Minutes, colon and seconds have places of their own. The colon blinks, but never vanishes: "45 08" would be two numbers.</summary>
public sealed class LocationBackgroundTimer : Component, ILocationBackgroundTime
{
    /// <summary>Of the whole clock, in its own units.</summary>
    public static readonly Vector2 Size = new(214, 60);

    public required SceneText Minutes { get; init; }

    public required SceneText Colon { get; init; }

    public required SceneText Seconds { get; init; }

    /// <param name="text">As 45:08.</param>
    public void SetText(string text)
    {
        (Minutes.Content, Colon.Content, Seconds.Content) = (text[..^3], ":", text[^2..]);
        Colon.Color = text[^3] == ':' ? Minutes.Color : Minutes.Color.Faint(.35f);
    }
}
