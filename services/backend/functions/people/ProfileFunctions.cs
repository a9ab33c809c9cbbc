using System.Text.Json;

namespace Mercavia.Services;

/// <summary>What a player shows of himself to others.</summary>
static class ProfileFunctions
{
    const string Key = "Showcase";

    /// <summary>In characters. Everybody who looks the player up has to load them.</summary>
    const int LongestSettings = 4000;

    /// <summary>Everybody is, until he says otherwise.</summary>
    public static bool IsOpenToFriendship(BackendCall call, string player) =>
        call.Data.ReadState<Showcase>(player, Key)?.IsOpenToFriendship ?? true;

    /// <summary>Which of his achievements he shows; null until he has chosen.</summary>
    public static JsonElement? Settings(BackendCall call, string player) => call.Data.ReadState<Showcase>(player, Key)?.ProfileSettings;

    [CloudFunction("updatePublicProfileShowcase")]
    static void Update(BackendCall call, Showcase showcase)
    {
        if (showcase.ProfileSettings?.GetRawText().Length > LongestSettings)
            throw new FunctionException("Nobody can show so much");
        call.Data.WriteState(
            call.PlayerId,
            Key,
            showcase with
            {
                ProfileSettings = showcase.ProfileSettings ?? Settings(call, call.PlayerId),
            }
        );
    }

    sealed record Showcase(JsonElement? ProfileSettings = null, bool IsOpenToFriendship = false);
}
