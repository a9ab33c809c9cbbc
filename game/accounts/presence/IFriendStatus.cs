namespace Mercavia;

public enum PersonaState
{
    Offline = 0,
    Online = 1,

    /// <summary>In the middle of a match.</summary>
    Playing = 2,
}

/// <summary>Tells which friends are here.</summary>
public interface IFriendStatus
{
    /// <summary>There are newer answers.</summary>
    event Action? Updated;

    /// <summary>As far as it is known.</summary>
    PersonaState GetPersonaState(FriendProfile friend);

    /// <summary>Asks anew. The answers come later, if at all.</summary>
    void UpdateAllFriendsStatus();
}

/// <summary>A platform that tells nothing.</summary>
public sealed class NullPersonaState : IFriendStatus
{
    public event Action? Updated
    {
        add { }
        remove { }
    }

    public PersonaState GetPersonaState(FriendProfile friend) => PersonaState.Offline;

    public void UpdateAllFriendsStatus() { }
}

/// <summary>Several sources: a friend is here if one of them says so.</summary>
public sealed class CompositePersonaState(params IReadOnlyList<IFriendStatus> personaStateProviders) : IFriendStatus
{
    public event Action? Updated
    {
        add
        {
            foreach (var provider in personaStateProviders)
                provider.Updated += value;
        }
        remove
        {
            foreach (var provider in personaStateProviders)
                provider.Updated -= value;
        }
    }

    public PersonaState GetPersonaState(FriendProfile friend) =>
        personaStateProviders.Select(provider => provider.GetPersonaState(friend)).DefaultIfEmpty().Max();

    public void UpdateAllFriendsStatus()
    {
        foreach (var provider in personaStateProviders)
            provider.UpdateAllFriendsStatus();
    }
}
