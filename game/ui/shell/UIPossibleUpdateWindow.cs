using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells of a newer version.</summary>
public sealed partial class UIPossibleUpdateWindow : UIAnimatedWindowView
{
    public Text Description { get; private set; } = null!;

    public Button CloseButton { get; private set; } = null!;

    public TileButton DiscordButton { get; private set; } = null!;

    public TileButton UpdateButton { get; private set; } = null!;
}
