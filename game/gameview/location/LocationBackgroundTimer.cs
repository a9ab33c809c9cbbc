using Mercavia.Engine;

namespace Mercavia;

/// <summary>A clock in the water.</summary>
public interface ILocationBackgroundTime
{
    void SetText(string text);
}

public sealed class LocationBackgroundTimer : Component, ILocationBackgroundTime
{
    public required SceneText Timer { get; init; }

    public void SetText(string text) => Timer.Content = text;
}
