/*
 * Fills in the application's platform hooks: each of the Initialize methods registers factories
 * for services in the context, which entities later ask for them. Adverts and multiplayer
 * permissions get implementations named Null or Empty. Sound takes two steps, since
 * LateInitAudioManager, PlayMusic and ReleaseMusicCollection all use the manager that
 * InitializeAudioManager registers.
 */
using Mercavia.Crashlytics;
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class Application
{
    /// <summary>
    /// Launch is looked up when the factory runs, so it has to be in the context by then.
    /// </summary>
    partial void InitializeNativeNetworkAccessor() =>
        Context.AddSingle<INativeNetworkAccessor>(() =>
            Context.Get<Launch>()!.ServedHere ? new NullNativeNetworkAccessor() : new ExternalNetworkAccessor(Context)
        );

    partial void InitializePermissionsChecker() => Context.AddSingle<IPermissionsChecker>(() => new DesktopPermissions(World));

    partial void InitializeMultiplayerPermissionsValidator() =>
        Context.AddSingle<IMultiplayerPermissionsValidator>(() => new NullMultiplayerPermissionsValidator());

    partial void InitializeVideoAdsHelper() => Context.AddSingle<IVideoAdsHelper>(() => new NullVideoHelper());

    partial void InitializeVideoAdsProvider() => Context.AddSingle<IVideoAdsProvider>(() => new EmptyVideoAdsProvider());

    partial void InitializeAnalyticsManager()
    {
        // Without a file name no event file or watch is set up, but the manager and the legacy
        // service below are registered all the same.
        if (!string.IsNullOrWhiteSpace(Config.EventsFile))
        {
            // Made once, outside the factories, so that both registrations hand out the same
            // object. An absolute path in the setting would replace the data folder.
            var file = new EventsFile(World, Path.Combine(DataSaver.PersistentDataPath, Config.EventsFile));
            Context.Add(() => file);
            Context.Add<IAnalyticsService>(() => file);
            Initialized += (_, _) => new AnalyticsWatch(Context).Begin();
        }
        Context.AddSingle<IAnalyticsManager>(() => new AnalyticsManager(Context));
        Context.AddSingle<IAnalyticsLegacy>(() => new AnalyticsLegacy(Context));
    }

    partial void InitializeCrashlytics() => Context.AddSingle<ICrashlyticsLogger>(() => new CrashlyticsLogger(Context));

    partial void InitializeGeolocation() => Context.AddSingle<IGeolocation>(() => new Geolocation(Context));

    partial void InitializeShareService() => Context.AddSingle<IShareService>(() => new ShareService(Context, new ClipboardSheet(Context)));

    partial void InitializeRedirectLink() => Context.AddSingle(() => new RedirectLinkFactory(Context).Create());

    partial void InitializeAudioManager() =>
        Context.AddSingle<IAudioManager>(() =>
        {
            var factory = Lasting<AudioSourceFactory>("AudioSourceFactory");
            return new AudioManager(Context, factory).AddTo(factory);
        });

    /// <summary>
    /// Needs the manager to be registered already. The events tell only of later changes, so the
    /// present volumes are applied by hand first.
    /// </summary>
    partial void LateInitAudioManager()
    {
        var audio = AudioManager!;
        audio.Init();
        audio.SetSfxVolume(Variables.SoundVolume);
        audio.SetMusicVolume(Variables.MusicVolume);
        Variables.SoundVolumeChanged += (_, volume) => audio.SetSfxVolume(volume);
        Variables.MusicVolumeChanged += (_, volume) => audio.SetMusicVolume(volume);
    }

    partial void PlayMusic() => AudioManager!.PlayMusic();

    partial void ReleaseMusicCollection() => AudioManager!.ReleaseMusicCollection();
}
