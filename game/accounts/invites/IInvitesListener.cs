namespace Mercavia;

/// <summary>A platform with invitations of its own, which bring the player in from outside the game.</summary>
public interface IInvitesListener
{
    /// <summary>The player takes one: its text is that of our own, see <see cref="StartData"/>.</summary>
    event Action<string> InviteTriggered;

    /// <summary>Also tells of the one by which the program was started.</summary>
    void StartListen();
}
