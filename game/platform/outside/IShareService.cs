namespace Mercavia;

/// <summary>Hands the player a text for his friends outside the game.</summary>
public interface IShareService
{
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

    public void ShareInviteToPlay() =>
        executor.Share(
            Locales
                .GameUI.ShareSendTextInvitation(
                    UserInfo.Name,
                    _storeLinks.GetLink(SocialType.Google) ?? "",
                    _storeLinks.GetLink(SocialType.AppleAppStore) ?? "",
                    _storeLinks.GetLink(SocialType.Steam) ?? ""
                )
                .Translation.TrimEnd()
        );

    public void ShareFriendOffer() => executor.Share(Locales.GameUI.LobbyTxtFriendsReceivedMessage(UserInfo.MasterId).Translation);
}
