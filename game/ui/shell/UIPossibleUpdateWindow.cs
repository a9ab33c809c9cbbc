using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells of a newer version.</summary>
public sealed partial class UIPossibleUpdateWindow : UIAnimatedWindowView
{
    public Text Title { get; private set; } = null!;

    /// <summary>Under the title: the good news.</summary>
    public Text Tape { get; private set; } = null!;

    public Text Description { get; private set; } = null!;

    public Button CloseButton { get; private set; } = null!;

    public LabelButton DiscordButton { get; private set; } = null!;

    public LabelButton UpdateButton { get; private set; } = null!;
}
