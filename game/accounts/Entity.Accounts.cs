/*
 * Gives entities their account and friend services by looking them up in the context at each
 * access; no getter here keeps what it found. The context must therefore hold the registration
 * before a getter is used, since the exclamation mark only quiets the compiler and checks nothing.
 * Being virtual, most of them can be replaced in a derived class.
 */
namespace Mercavia;

public partial class Entity
{
    /// <summary>Outsiders with whose word the player can sign in.</summary>
    public virtual IEnumerable<IOpenIdProvider> OpenIdProviders => Context.Get<IEnumerable<IOpenIdProvider>>()!;

    public virtual IAccountManager AccountManager => Context.Get<IAccountManager>()!;

    /// <inheritdoc cref="Launch.OwnServer"/>
    public string? OwnServer => Context.Get<Launch>()?.OwnServer;

    /// <summary>Tells why friends elsewhere aren't found, and what helps. Null where they are.</summary>
    public IRxLocale? FriendsElsewhere => OwnServer == null ? null : Localization.GetRxLocale("friends_txt_elsewhere");

    /// <summary>Whichever account the player has at present.</summary>
    public virtual IAccountManagement AccountManagement => AccountManager.Default;

    /// <summary>
    /// Goes through AccountManager.Default each time, as BackendLink does, so both belong to the
    /// account that is the default at that moment. A reference kept for long may belong to an
    /// earlier one.
    /// </summary>
    public virtual IPlayFabAuth BackendAuth => AccountManagement.Auth;

    public virtual IBasicLink BackendLink => AccountManagement.Link;

    public virtual ILinkCode BackendLinkCode => Context.Get<ILinkCode>()!;

    public virtual IUser BackendUser => Context.Get<IUser>()!;

    public virtual IAccountLinkCodeGenerator AccountLinkCodeGenerator => Context.Get<IAccountLinkCodeGenerator>()!;

    public virtual ISessionObserver SessionObserver => Context.Get<ISessionObserver>()!;

    public virtual IAccountRemovalProvider AccountRemovalProvider => Context.Get<IAccountRemovalProvider>()!;

    public virtual IProfanityFilter ProfanityFilter => Context.Get<IProfanityFilter>()!;

    public virtual IReportSystem ReportSystem => Context.Get<IReportSystem>()!;

    public virtual IFriendManager FriendsManager => Context.Get<IFriendManager>()!;

    public virtual IExternalTextureProvider ExternalTextureProvider => Context.Get<IExternalTextureProvider>()!;

    public virtual IFriendsHelper FriendsHelper => Context.Get<IFriendsHelper>()!;

    public virtual IBlockPlayersService BlockPlayersService => Context.Get<IBlockPlayersService>()!;

    /// <summary>
    /// The closed generic type is the key of the lookup: a factory with other type arguments would
    /// be another entry.
    /// </summary>
    public virtual IFactory<string?, IInvitationParameters?> InvitationParametersFactory =>
        Context.Get<IFactory<string?, IInvitationParameters?>>()!;

    public virtual IInvitesHandler InvitesHandler => Context.Get<IInvitesHandler>()!;

    /// <summary>
    /// Registered to resolve to the same NotificationManager as AnnouncementsService.
    /// </summary>
    public virtual IMailboxManager MailboxManager => Context.Get<IMailboxManager>()!;

    public virtual IAnnouncementsService AnnouncementsService => Context.Get<IAnnouncementsService>()!;
}
