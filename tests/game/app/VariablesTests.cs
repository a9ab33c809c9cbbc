/*
 * Checks how the game's settings get their defaults, persist and follow permissions. Run starts a
 * game on the case's data folder, registers the configuration and the permission checker, and
 * builds Variables on top, so each call reads what earlier ones stored. Tests look at the settings
 * through Variables and at the raw keys through Preferences.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.App;

public sealed class VariablesTests : IDisposable
{
    /// <summary>
    /// The last argument is null, and tests vary the record with copies; comparing those relies on
    /// equality by value.
    /// </summary>
    static readonly SavedRoomData Room = new("account", "12abcdef", "player", false, 0, null);

    readonly DataFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    void Run(Action<Variables, Preferences> test, string? customId = null)
    {
        using var game = _folder.Run();
        // Both services are registered before Variables is built from the context. A custom id
        // stands for a player who keeps settings apart from others on the same machine.
        game.Context.Add(() => new Config { CustomID = customId });
        game.Context.Add<IPermissionsChecker>(() => new DesktopPermissions(game.World));
        game.Do(() => test(new Variables(game.Context), game.World.Preferences));
    }

    [Fact]
    public void Settings_start_with_their_defaults_and_survive_without_a_clean_end()
    {
        var changes = new List<FrameRate>();
        Run(
            (settings, _) =>
            {
                // The folder is still empty, so these are the built-in defaults.
                Assert.Equal(
                    (FrameRate.Fps60, VSyncCount.DontSync, true, 50f, 50f),
                    (settings.TargetFrameRate, settings.VSyncCount, settings.IsFullscreen, settings.MusicVolume, settings.SoundVolume)
                );
                Assert.Equal(
                    (true, VoiceChatMode.PushToTalk, -6f, -50f),
                    (
                        settings.VoiceChatEnabled.Value,
                        settings.VoiceChatMode.Value,
                        settings.VoiceChatVolume.Value.Value,
                        settings.VoiceChatSensitivity.Value.Value
                    )
                );
                Assert.Equal(
                    (new SavedBet(0, false, false, true), null, "[]"),
                    (settings.SavedBet, settings.SavedRoomData, settings.Accounts.Value)
                );

                settings.FrameRateChanged += (_, rate) => changes.Add(rate);
                // Already the default, so it must not raise the event; only the change to 30 does,
                // which the last assertion of the test checks.
                settings.TargetFrameRate = FrameRate.Fps60;
                settings.TargetFrameRate = FrameRate.Fps30;
                settings.SavedBet = new SavedBet(3, true, true, false);
                settings.SavedRoomData = Room with { LastReconnectAttemptTime = DateTime.UnixEpoch };
                settings.DiceFilterSettings.Value = new() { ["new"] = true };

                // What a killed process leaves is what lies on the disk now.
                Run(
                    (next, _) =>
                    {
                        // This game reads the folder while the outer one is still running, so each
                        // setter must have written to the disk by itself.
                        Assert.Equal((FrameRate.Fps30, new SavedBet(3, true, true, false)), (next.TargetFrameRate, next.SavedBet));
                        Assert.Equal(Room with { LastReconnectAttemptTime = DateTime.UnixEpoch }, next.SavedRoomData);
                        Assert.True(next.DiceFilterSettings.Value!["new"]);
                    }
                );
            }
        );
        Assert.Equal([FrameRate.Fps30], changes);
    }

    [Fact]
    public void Players_with_ids_of_their_own_share_only_what_belongs_to_the_machine()
    {
        Run(
            (settings, store) =>
            {
                settings.DoMuteEmojis = true;
                settings.SavedBet = new SavedBet(3, false, false, true);
                // The personal setting is stored under the id and a dot, the bet under its bare
                // key.
                Assert.Equal((1, 3), (store.GetInt("second.doMuteEmojis"), store.GetInt("SavedBet_BetIndex")));
            },
            "second"
        );
        // Without an id the other player's muting is not seen and the default holds, while the bet
        // index of 3 is shared.
        Run((settings, _) => Assert.Equal((false, 3), (settings.DoMuteEmojis, settings.SavedBet.BetIndex)));
    }

    /// <summary>
    /// The time of the last attempt may be null but has to be named. A null room, a count that is
    /// text, JSON that breaks off and a bare null each make the whole record count as absent,
    /// without an exception.
    /// </summary>
    [Theory]
    [InlineData("""{"GameSerciceId":"a","RoomId":"b","PlayerId":"c","Smile3DUsedCount":2,"LastReconnectAttemptTime":null}""", true)]
    [InlineData("""{"GameSerciceId":"a","RoomId":"b","PlayerId":"c","Smile3DUsedCount":2}""", false)]
    [InlineData("""{"GameSerciceId":"a","RoomId":null,"PlayerId":"c","Smile3DUsedCount":2,"LastReconnectAttemptTime":null}""", false)]
    [InlineData("""{"GameSerciceId":"a","RoomId":"b","PlayerId":"c","Smile3DUsedCount":"x","LastReconnectAttemptTime":null}""", false)]
    [InlineData("""{"GameSerciceId":""", false)]
    [InlineData("null", false)]
    public void Only_a_whole_record_of_a_room_counts(string json, bool whole)
    {
        Run(
            (_, store) =>
            {
                // Written past Variables, as a damaged or foreign preferences file would have it,
                // and saved for the next game to read.
                store.Set("previousRoom", json);
                store.Set("fullscreen", 2);
                store.Set("fps", 59);
                store.Save();
            }
        );
        Run(
            (settings, _) =>
            {
                Assert.Equal(whole, settings.SavedRoomData != null);
                // A fullscreen value of 2 reads as false, and a frame rate of 59 comes through as
                // it is although it is not one of the rates used above.
                Assert.Equal((false, (FrameRate)59), (settings.IsFullscreen, settings.TargetFrameRate));
            }
        );
    }

    [Fact]
    public void A_factor_is_stepped_through_and_stays_at_either_end() =>
        Run(
            (_, _) =>
            {
                var factor = new DailyBonusMultiplierVariable("factor");
                // At the first value the previous one is the value itself, and at x4 the next one
                // is, so stepping neither wraps nor leaves the range.
                Assert.Equal((DailyBonusMultiplier.x1, DailyBonusMultiplier.x2), (factor.PreviousValue, factor.NextValue));
                factor.Value = DailyBonusMultiplier.x4;
                Assert.Equal((DailyBonusMultiplier.x3, DailyBonusMultiplier.x4), (factor.PreviousValue, factor.NextValue));
            }
        );

    [Fact]
    public void Without_permission_players_meet_their_own_platform_and_no_pictures()
    {
        // Does not use Run, since that would register a permission checker from the start.
        using var game = _folder.Run();
        game.Do(() =>
        {
            // The wish to show avatars is stored, yet without a checker the setting still answers
            // that they are hidden.
            var settings = new Variables(game.Context) { DoHideAvatars = false };
            Assert.Equal(
                (true, MVPlatform.Current, false),
                (settings.DoHideAvatars, settings.CrossPlayAllowedPlatforms, settings.IsCrossPlatformAllowed)
            );
            // The same settings object answers differently from here on, so permissions must be
            // asked at each reading and not once when it is built. The stored false now comes
            // through.
            game.Context.Add<IPermissionsChecker>(() => new DesktopPermissions(game.World));
            Assert.Equal(
                (false, MercaviaPlatform.Any, true),
                (settings.DoHideAvatars, settings.CrossPlayAllowedPlatforms, settings.IsCrossPlatformAllowed)
            );
        });
    }
}
