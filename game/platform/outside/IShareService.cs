namespace Mercavia;

/// <summary>Hands the player a text for his friends outside the game.</summary>
public interface IShareService
{
    /// <summary>There is a store where friends find the game.</summary>
    bool CanInviteToPlay { get; }

    /// <summary>Tells where the game is to be had.</summary>
    void ShareInviteToPlay();

    /// <summary>Tells under which number the player is found.</summary>
    void ShareFriendOffer();
}

/// <summary>Writes the texts. How they go out is the system's matter.</summary>
public sealed class ShareService(IContext context, IShareSheet executor) : Entity(context), IShareService
{
    const string StoreLinksConfigPath = "StoreLinksConfig";

    readonly StoreLinksConfig _storeLinks = context.Get<IResourceManager>()!.Load<StoreLinksConfig>(StoreLinksConfigPath)!;

    /// <summary>Addresses in the order of the text, those that there are first.</summary>
    string[] Links =>
        [
            .. new[] { SocialType.Google, SocialType.AppleAppStore, SocialType.Steam }
                .Select(store => _storeLinks.GetLink(store) ?? "")
                .OrderBy(link => link.Length == 0),
        ];

    public bool CanInviteToPlay => Links[0].Length > 0;

    public void ShareInviteToPlay() =>
        executor.Share(Locales.GameUI.ShareSendTextInvitation(UserInfo.Name, Links[0], Links[1], Links[2]).Translation.TrimEnd());

    public void ShareFriendOffer() => executor.Share(Locales.GameUI.LobbyTxtFriendsReceivedMessage(UserInfo.MasterId).Translation);
}
