using Mercavia.Engine;

namespace Mercavia;

/// <summary>The line of a friend on a console, where its ground says whether he can be called, and not its button.</summary>
public sealed class NintendoSwitchFriendView : FriendView
{
    protected override bool Interactable
    {
        set => Object.GetInChildren<Row>()!.Interactable = value;
    }
}
