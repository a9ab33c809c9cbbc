using Mercavia.Engine;

namespace Mercavia.Tests.Multiplayer;

public class SeatTests
{
    sealed class Filter : IProfanityFilter
    {
        public string CheckAndReplace(string? text) => text!.Replace("bad", "***");
    }

    [Fact]
    public void Copies_and_received_seats_carry_the_censored_name()
    {
        using var game = new TestGame();
        game.Context.Add<IProfanityFilter>(() => new Filter());
        game.Do(() =>
        {
            var seat = new RoomPlayerInfo { Id = "3", NickName = "bad boy", IsBot = true, MoneyType = BoardDecorationMoney.AncientTales };
            seat.AddIdToLast("2");
            foreach (var copy in new[] { new RoomPlayerInfo(seat), Wire.FromBytes<RoomPlayerInfo>(Wire.ToBytes(seat))! })
            {
                Assert.Equal("*** boy", copy.NickName);
                Assert.True(copy.IsBot && copy.IsThisPlayer("2") && copy.IsThisPlayer("3") && !copy.IsThisPlayer("1"));
                Assert.Equal(BoardDecorationMoney.AncientTales, copy.MoneyType);
            }
            Assert.Equal("bad boy", seat.NickName);
        });
    }

    [Fact]
    public void Properties_are_set_from_texts_that_fit()
    {
        var seat = new RoomPlayerInfo { IsReady = true, League = 4, PlayerPlatform = 13 };
        var changed = seat.Update(new Dictionary<string, string?>
        {
            ["IsReady"] = "no", ["League"] = "x", ["PlayerPlatform"] = "2", ["Nothing"] = "1", ["IsConnected"] = "false",
            ["IconId"] = "cat", ["State"] = "Disconnected", ["MoneyType"] = "2", ["DisplayedName"] = "Ann",
        });
        Assert.Equal((true, 4, 13, "cat", PlayerState.Disconnected, BoardDecorationMoney.WonderlandCards, "Ann"),
            (changed.IsReady, changed.League, changed.PlayerPlatform, changed.IconId, changed.State, changed.MoneyType, changed.NickName));
        Assert.Null(seat.IconId);
    }

    [Fact]
    public void A_players_state_only_gets_worse()
    {
        var seat = new RoomPlayerInfo { State = PlayerState.Reconnecting };
        Assert.True(seat.TrySetDisconnected(PlayerDisconnectReason.Kick));
        Assert.False(seat.TrySetDisconnected(PlayerDisconnectReason.NetworkProblems));
        Assert.Equal(PlayerState.Left, seat.State);
    }

    [Fact]
    public void Seats_are_kept_by_place_and_found_again_by_account()
    {
        var seats = new RoomPlayersSettings(2, new Log());
        var told = new List<string?>();
        seats.PlayerPropertiesAdded += seat => told.Add(seat.Id);
        seats.SetPlayerProperties(1, new RoomPlayerInfo { Id = "1", GameServiceId = "A" });
        seats.SetPlayerProperties(3, new RoomPlayerInfo { Id = "2", GameServiceId = "A" });
        seats.SetPlayerProperties(3, new RoomPlayerInfo { Id = "3", GameServiceId = "" });
        Assert.Equal(["1", "2"], told);
        Assert.Equal(1, seats.GetRoomPlayerInfo("2")!.SlotIndex);
        Assert.Equal(0, seats.GetFreeSlotIndex());
        seats.RemovePlayer("2");
        Assert.Equal(0, seats.PlayerCount);
    }

    [Theory, InlineData("12345", 48), InlineData("a1-b2", 19), InlineData("", 0), InlineData(null, 0)]
    public void The_rooms_id_gives_the_seed(string? id, int seed) => Assert.Equal(seed, RoomSeed.Of(id));
}
