using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads from a name or a face to its player.</summary>
public sealed class ProfileLink : Component
{
    string? _playerId;

    /// <param name="playerId">At the backend. Without one, as bots and guests are, there is nothing to press.</param>
    internal void Lead(string? playerId)
    {
        _playerId = playerId;
        Object.Active = !string.IsNullOrEmpty(playerId);
    }

    void Open()
    {
        var windows = Context.Instance.Get<IUIManager<LogicAtomWindowLobby>>()!;
        // Somebody else's leads on from here.
        windows.CloseWindow(LogicAtomWindowLobby.WndPublicPlayerProfile);
        windows.Show(new PublicProfile(_playerId));
    }

    internal static ProfileLink Add(SceneObject parent)
    {
        var link = parent.AddRect("Profile").Add<ProfileLink>().Fill();
        link.Object.Add<HitArea>();
        link.Object.Add<Button>().Bind(link.Open);
        // It looks for the button.
        link.Object.Add<FocusMark>().Radius = Radius.Button;
        return link;
    }
}

public static class ProfileLinkExtensions
{
    /// <summary>Opens somebody's profile when this part of a window is pressed: his name, his face, or a plate with both.</summary>
    /// <inheritdoc cref="ProfileLink.Lead"/>
    public static void LeadToProfile(this Component part, string? playerId) =>
        (
            part.Object.Children.Select(child => child.Get<ProfileLink>()).FirstOrDefault(link => link != null)
            ?? ProfileLink.Add(part.Object)
        ).Lead(playerId);
}
