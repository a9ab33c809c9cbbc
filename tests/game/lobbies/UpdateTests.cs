/*
 * Updates the server while guests wait at a table, play a match or play alone, and checks when
 * their games tell them that they no longer fit. Somebody who only waits reads it soon, while
 * somebody in a match plays on and reads it after leaving. The tests bring a guest into one of
 * these states, call Update, and look for the one text key with HasRead.
 */
using Mercavia.Engine;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>Games that don't fit the server any more, since it was updated or went back.</summary>
public sealed class UpdateTests : LobbyTests
{
    const string OtherGame = "network_dlg_other_game";

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    /// <summary>
    /// With 8 seconds the guest already sits at his table when the update comes; with 0 he is still
    /// on his way there. Both must end with the message.
    /// </summary>
    [Theory]
    [InlineData(EventSource.WndMainMenuNewSoloGameBtn, 8)]
    [InlineData(EventSource.WndMainMenuNewTeamGameBtn, 8)]
    [InlineData(EventSource.WndMainMenuNewPrivateTableBtn, 8)]
    [InlineData(EventSource.WndMainMenuNewPrivateTableBtn, 0)]
    public void Who_waits_at_a_table_or_is_on_his_way_there_isn_t_sent_to_another_one(EventSource table, double seconds)
    {
        var guest = Invite();
        Press(guest, control => guest.IsMenuButton(control, table));
        // The solo button only opens a lobby, where Play starts the search. The other two need no
        // second press.
        if (table == EventSource.WndMainMenuNewSoloGameBtn)
            Press(guest, Play);
        Wait(seconds);
        Update();
        Assert.True(WaitFor(() => HasRead(guest, OtherGame), 20), Describe(guest));
        // Exactly one such line may be in his log. A second would mean that he was given another
        // table after the update.
        Assert.Single(guest.Lines, static line => line.Contains("description: "));
    }

    [Fact]
    public void Who_starts_his_game_again_in_mid_match_is_led_back_and_reads_of_the_update_afterwards()
    {
        // The same folder serves the lost game and the one started after it, so the second knows
        // of the match that the first was in. The other guest does without one, as he never starts
        // again.
        using var folder = new DataFolder();
        Invite(folder.Path);
        Invite();
        foreach (var player in Guests)
            PlaySolo(player);
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 60), Describe(Guests[0]));
        Lose(Guests[0]);
        Update();
        var guest = Invite(folder.Path);
        Assert.True(WaitFor(() => guest.IsPlaying, 20), Describe(guest));
        // He is back in his match, so the message has to wait. It is looked for again only once he
        // has left.
        Assert.False(HasRead(guest, OtherGame));
        guest.World.Do(() => guest.Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => HasRead(guest, OtherGame), 20), Describe(guest));
    }

    [Fact]
    public void Who_plays_by_himself_ends_his_match_and_reads_of_the_update_afterwards()
    {
        var guest = Invite();
        guest.World.Do(guest.Game.TutorialManager.Start);
        Assert.True(WaitFor(() => guest.IsPlaying, 20), Describe(guest));
        Update();
        // Gives the message time to turn up wrongly. Without the wait, the check below would pass
        // before the update could have reached him.
        Wait(10);
        Assert.False(HasRead(guest, OtherGame));
        guest.World.Do(() => guest.Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => HasRead(guest, OtherGame), 20), Describe(guest));
    }
}
