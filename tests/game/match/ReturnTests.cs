using Mercavia.Engine;
using Mercavia.Tests.App;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.Match;

/// <summary>A whole game whose player was away while his opponent left for good.</summary>
public sealed class ReturnTests : LobbyTests
{
    [Theory]
    [InlineData(false, 1, true)]
    [InlineData(false, 4, true)]
    [InlineData(false, 12, true)]
    [InlineData(true, 2, true)]
    [InlineData(true, 60, true)]
    // The table didn't wait so long.
    [InlineData(false, 400, false)]
    [InlineData(true, 400, false)]
    public void Who_comes_back_to_an_empty_table_learns_the_end_and_finds_to_the_menu(bool isKilled, double seconds, bool seesResult)
    {
        using var folder = new DataFolder();
        var last = Invite(folder.Path);
        var other = Invite();
        foreach (var guest in Guests)
            guest.World.Do(() => guest.Game.StartupManager.MeetAt("table"));
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60));
        Wait(15);
        if (isKilled)
            Lose(last);
        else
            Cut(last);
        other.World.Do(() => other.Game.StartupManager.LeaveGame(GameState.Exit));
        Wait(seconds);
        if (isKilled)
            last = Invite(folder.Path);
        else
            Mend();

        bool hasSeen = false;
        bool IsHome()
        {
            hasSeen |= last.Game.StartupManager.GamePlayManager is { IsGameOver: true };
            last.World.Do(() =>
            {
                if (last.Clickable.FirstOrDefault(control => control.Object.Name == "gui_btn_ok") is { } ok)
                    Guest.Press(ok);
            });
            return last.IsInMenu;
        }
        Assert.True(WaitFor(IsHome, 20), Describe(last));
        Assert.Equal(seesResult, hasSeen);
        Assert.Null(last.Game.Variables.SavedRoomData);
    }

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;
}
