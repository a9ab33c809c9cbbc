namespace Mercavia;

/// <summary>
/// Compares this version with those that the backend supports: offers an update, or lets nobody on without one. Nor does anybody get on who would play
/// by other rules than the server, whichever of the two is older.
/// </summary>
sealed class CheckVersionCommand(IContext context, SocialType platform) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (Defs?.MatchVersion is { } theirs && theirs != MatchVersion.Current)
        {
            // No other game leads back into a match that this one has begun. After it he reads the same.
            if (Variables.SavedRoomData is { IsWaiting: false })
                Complete();
            else
                CriticalErrorHandler.ShutdownGame("network_dlg_other_game");
            return;
        }
        string version = VersionNumberProvider.ApplicationVersion;
        var level = LevelOf(version);
        Log.Info($"#versions support level: {level} (platform: {platform}, app version: {version})");
        switch (level)
        {
            case SupportLevel.Full:
                Complete();
                break;
            case SupportLevel.Minimal:
                ShowUpdate("checkversion_txt_update_offer", Complete);
                break;
            default:
                ShowUpdate("checkversion_txt_must_be_updated", World.Quit);
                break;
        }
    }

    SupportLevel LevelOf(string version)
    {
        if (Defs?.Versions is not { } versions)
        {
            Log.Warning("#versions the backend tells no supported versions, so this one may play");
            return SupportLevel.Full;
        }
        var supported = versions.Platforms.GetValueOrDefault(platform, versions.Default!);
        return supported == null ? SupportLevel.Unsupported
            : IsAtLeast(version, supported.Current) ? SupportLevel.Full
            : IsAtLeast(version, supported.Minimal) ? SupportLevel.Minimal
            : SupportLevel.Unsupported;
    }

    /// <summary>Compares number by number, as many as the shorter version has. Anything but numbers is no match.</summary>
    internal static bool IsAtLeast(string version, string other)
    {
        foreach (var (a, b) in version.Split('.').Zip(other.Split('.')))
        {
            if (!int.TryParse(a, out int own) || !int.TryParse(b, out int theirs) || own < theirs)
                return false;
            if (own > theirs)
                return true;
        }
        return true;
    }

    void ShowUpdate(LocaleKey message, Action closed) =>
        LobbyUIManager
            .Show(new PossibleUpdate(message, Defs?.Links?.StoreLinks.GetValueOrDefault(platform), Defs?.Links?.DiscordUrl))
            ?.OnAfterClosed(closed);
}
