using Mercavia.Engine;

namespace Mercavia;

/// <summary>Marks the button that covers everything around a window; the window finds it among its parts.</summary>
public sealed class ClickHandler : Component
{
    public Button Button => Get<Button>()!;
}
