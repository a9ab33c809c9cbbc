namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeAccountManagement()
    {
        Context.AddSingle<IAccountManager>(() =>
        {
            var platform = new GooglePlayAuth(Context);
            return new CompositeAccount(
                Context,
                new Dictionary<AccountType, IAccountManagement>
                {
                    [AccountType.GooglePlay] = new AccountManagement(
                        new GooglePlayPlayFabAuth(Context, new PlayFabAuth(Context), platform),
                        new GooglePlayPlayFabLink(Context, platform)
                    ),
                }
            );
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
        NeedBeforeLogin(() => FriendsManager);
    }

    partial void InitializeFriendsHelper() => Context.AddSingle<IFriendsHelper>(() => new PlayfabFriendsHelper(Context));

    partial void InitializeRoomInvitationFactory() =>
        Context.AddSingle<IFactory<string?, IInvitationParameters?>>(() => new InvitationParametersFactory(Context));

    partial void InitializeInvitesHandler() => Context.AddSingle<IInvitesHandler>(() => new InvitesHandler(Context));

    partial void InitializeBlockPlayersService()
    {
        var service = new BlockPlayersService(Context);
        service.Initialize();
        Context.Add<IBlockPlayersService>(() => service);
    }

    partial void InitializeNotificationManager()
    {
        Context.AddSingle(() => new NotificationManager(Context));
        Context.Add<IMailboxManager>(() => Context.Get<NotificationManager>()!);
        Context.Add<IAnnouncementsService>(() => Context.Get<NotificationManager>()!);
        NeedBeforeLogin(() => MailboxManager);
        CoroutineManager.StartCoroutine(new InboxWatch(Context).Run());
    }
}
