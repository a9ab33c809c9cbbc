/*
 * Registers the account, friend, invitation and mail services in the context, mostly as factories
 * under their interfaces. The partial methods are separate steps whose order their caller sets.
 * StartObserving and StartListenToInvites use services that InitializeSessionObserver and
 * InitializeInvitesHandler register, so they have to come after those. Entity's getters look the
 * same interfaces up again.
 */
namespace Mercavia;

public sealed partial class Application
{
    /// <summary>There are none here.</summary>
    partial void InitializeOpenIdProviders() => Context.Add<IEnumerable<IOpenIdProvider>>(static () => []);

    partial void InitializeAccountManagement()
    {
        Context.AddSingle<IGooglePlayAuth>(() => new GooglePlayAuth(Context));
        // Builds one PlayFabAuth that the sign-in ways of all kinds share, and pairs each kind's
        // sign-in with its link. It fetches IGooglePlayAuth from the context, which is why that is
        // registered first.
        Context.AddSingle<IAccountManager>(() =>
        {
            var account = new PlayFabAuth(Context, Config.TitleID);
            var platform = Context.Get<IGooglePlayAuth>()!;
            var kinds = new Dictionary<AccountType, IAccountManagement>
            {
                [AccountType.GooglePlay] = new AccountManagement(
                    new GooglePlayPlayFabAuth(Context, account, platform),
                    new GooglePlayPlayFabLink(Context, platform)
                ),
            };
            // Any provider other than Epic Games is filed under SignInWithApple, and a later one
            // with the same kind replaces the earlier. With an empty provider list only Google
            // Play remains.
            foreach (var provider in OpenIdProviders)
                kinds[provider.Id == RegisteredPlayfabOpenIdProviders.EpicGames ? AccountType.EpicGames : AccountType.SignInWithApple] =
                    new AccountManagement(new OpenIdPlayFabAuth(Context, account, provider), new OpenIdPlayfabLink(Context, provider));
            return new CompositeAccount(Context, kinds);
        });
        Context.AddSingle<IProfanityFilter>(() => new DefaultProfanityFilter(Context));
    }

    partial void InitializeBackendLinkCode() => Context.AddSingle<ILinkCode>(() => new PlayfabLinkCodeWithUserConfirmation(Context));

    partial void InitializeBackendUser() => Context.AddSingle<IUser>(() => new PlayFabUser(Context));

    partial void InitializeAccountLinkCodeGenerator() =>
        Context.AddSingle<IAccountLinkCodeGenerator>(() => new AccountLinkCodeGenerator(Context));

    partial void InitializeSessionObserver() => Context.AddSingle<ISessionObserver>(() => new SessionObserver(Context));

    partial void StartObserving() => SessionObserver.StartObserving();

    partial void InitializeAccountRemovalProvider() =>
        Context.AddSingle<IAccountRemovalProvider>(() => new AccountRemovalProvider(Context));

    partial void InitializeReportSystem() => Context.AddSingle<IReportSystem>(() => new ReportSystem(Context));

    partial void InitializeExternalTextureProvider() =>
        Context.AddSingle<IExternalTextureProvider>(() => new ExternalTextureProvider(Context));

    partial void InitializeFriendManager()
    {
        Context.AddSingle<IFriendManager>(() => new FriendManager(Context));
        // FriendManager hooks itself to logins in its constructor, so its getter is handed over
        // here instead of waiting for the first window that wants it.
        NeedBeforeLogin(() => FriendsManager);
    }

    partial void InitializeFriendsHelper() => Context.AddSingle<IFriendsHelper>(() => new PlayfabFriendsHelper(Context));

    partial void InitializeRoomInvitationFactory() =>
        Context.AddSingle<IFactory<string?, IInvitationParameters?>>(() => new InvitationParametersFactory(Context));

    partial void InitializeInvitesHandler() => Context.AddSingle<IInvitesHandler>(() => new InvitesHandler(Context));

    partial void StartListenToInvites() => InvitesHandler.StartListenToInvites();

    partial void InitializeBlockPlayersService()
    {
        var service = new BlockPlayersService(Context);
        // Called without a callback, this only arranges for the lists to load after each login.
        // The service is built right here, and the factory below hands out this same instance.
        service.Initialize();
        Context.Add<IBlockPlayersService>(() => service);
    }

    partial void InitializeNotificationManager()
    {
        Context.AddSingle(() => new NotificationManager(Context));
        // Both interfaces lead to the one NotificationManager registered above, so letters and
        // announcements share its state.
        Context.Add<IMailboxManager>(() => Context.Get<NotificationManager>()!);
        Context.Add<IAnnouncementsService>(() => Context.Get<NotificationManager>()!);
        NeedBeforeLogin(() => MailboxManager);
        CoroutineManager.StartCoroutine(new InboxWatch(Context).Run());
    }
}
