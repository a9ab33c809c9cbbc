/*
 * Puts messages from a table to a DressCode and checks which of them it lets through. The theory
 * runs through the rows of Messages with a store that answers at once, the fact uses a store that
 * never answers. Both speak for the account "ann" in seat number 7, so a seat counts as his when
 * its Id or its OwnerId is "7". Seats and changes are serialized first, because Allows gets the
 * content as it travels.
 */
using Mercavia.Server;

namespace Mercavia.Tests.Lobbies;

public sealed class DressCodeTests
{
    /// <summary>
    /// What the store grants. character_48_01, dice_02_01 and emoji_01_03 are not in it, which is
    /// why his messages with them are refused.
    /// </summary>
    static readonly string[] Owned = ["character_01_01", "0", "Classic", "DollarBills", "373"];

    /// <summary>
    /// The dice are in Owned, so a refusal comes from the pawn, face or name that a row sets.
    /// </summary>
    static RoomPlayerInfo Seat(string id, string pawn, string? owner = null, string? face = null, string? name = null) =>
        new()
        {
            NickName = name,
            Id = id,
            OwnerId = owner,
            AvatarUrl = face,
            IconId = pawn,
            DiceId = "0",
        };

    static Dictionary<string, IReadOnlyDictionary<string, string?>> Change(string property, string value) =>
        new() { ["7"] = new Dictionary<string, string?> { [property] = value } };

    /// <summary>
    /// The last value of a row is the expected answer. In a list only the sender's seats are held
    /// against his possessions: 8 may wear character_48_01, but 1001, which belongs to 7, may not.
    /// A face with an address is refused in seat 8 too, even behind four empty seats. Bytes that
    /// can't be read are refused for PlayerConnected, yet pass for UpdatePlayer.
    /// </summary>
    public static TheoryData<MessageCode, object?, bool> Messages =>
        new()
        {
            { MessageCode.PlayerConnected, PhotonSerializer.Serialize(Seat("7", "character_01_01")), true },
            { MessageCode.PlayerConnected, PhotonSerializer.Serialize(Seat("7", "character_48_01")), false },
            // Nobody would see him, or read who he is.
            { MessageCode.PlayerConnected, PhotonSerializer.Serialize(Seat("7", "")), false },
            { MessageCode.PlayerConnected, new byte[] { 1, 2, 3 }, false },
            { MessageCode.UpdatePlayers, PhotonSerializer.Serialize<RoomPlayerInfo[]>([Seat("7", "character_48_01")]), false },
            { MessageCode.UpdatePlayers, PhotonSerializer.Serialize<RoomPlayerInfo[]>([Seat("1001", "character_48_01", "7")]), false },
            // Somebody else's seat in the master's list.
            { MessageCode.UpdatePlayers, PhotonSerializer.Serialize<RoomPlayerInfo[]>([Seat("8", "character_48_01")]), true },
            { MessageCode.UpdatePlayers, PhotonSerializer.Serialize<RoomPlayerInfo[]>([Seat("8", "", name: "Bob")]), true },
            { MessageCode.UpdatePlayers, PhotonSerializer.Serialize<RoomPlayerInfo[]>([Seat("1003", "", "8", name: "Bob")]), false },
            {
                MessageCode.UpdatePlayers,
                PhotonSerializer.Serialize<RoomPlayerInfo[]>([Seat("8", "", face: "http://a.example/1.png")]),
                false
            },
            {
                MessageCode.UpdatePlayers,
                PhotonSerializer.Serialize<RoomPlayerInfo?[]>([null, null, null, null, Seat("8", "", face: "http://a.example/1.png")]),
                false
            },
            { MessageCode.UpdatePlayer, PhotonSerializer.Serialize(new UpdatePlayerData(Change("IsReady", "True"))), true },
            { MessageCode.UpdatePlayer, PhotonSerializer.Serialize(new UpdatePlayerData(Change("DiceId", "dice_02_01"))), false },
            { MessageCode.UpdatePlayer, PhotonSerializer.Serialize(new UpdatePlayerData(Change("MoneyType", "1"))), false },
            { MessageCode.UpdatePlayer, PhotonSerializer.Serialize(new UpdatePlayerData(Change("NickName", "Ann"))), true },
            { MessageCode.UpdatePlayer, PhotonSerializer.Serialize(new UpdatePlayerData(Change("NickName", "Bob"))), false },
            { MessageCode.Smile3D, PhotonSerializer.Serialize(new ThrowSmileMessage("373", "7", "8")), true },
            { MessageCode.Smile3D, PhotonSerializer.Serialize(new ThrowSmileMessage("emoji_01_03", "7", "8")), false },
            { MessageCode.UpdatePlayer, new byte[] { 1, 2, 3 }, true },
            { MessageCode.UpdatePlayers, "no list", true },
            { MessageCode.PlayerDecision, null, true },
        };

    [Theory, MemberData(nameof(Messages))]
    public async Task Nobody_comes_to_a_table_in_what_is_not_his(MessageCode code, object? content, bool isAllowed)
    {
        // The first function marks nothing here, so possessions and names are up to the second.
        // All is true for an empty set: a message that brings no piece and no name to ask about
        // passes the store.
        var dressCode = new DressCode(
            static _ => false,
            (player, pieces, names) =>
                Task.FromResult(player == "ann" && pieces.All(Owned.Contains) && names.All(static name => name == "Ann"))
        );
        Assert.Equal(isAllowed, await dressCode.Allows("ann", 7, ((byte)code, content)));
    }

    [Fact]
    public async Task Nobodys_match_waits_for_a_store_that_is_away()
    {
        // The second function returns a task that nobody completes.
        var dressCode = new DressCode(static piece => piece.Contains(':'), (_, _, _) => new TaskCompletionSource<bool>().Task);
        // With no answer the pawn passes, though the theory refuses the same one. The address is
        // refused even so, because the first function marks its colon.
        foreach (var (face, isAllowed) in new[] { ("", true), ("http://a.example/1.png", false) })
        {
            var seat = PhotonSerializer.Serialize(Seat("7", "character_48_01", face: face));
            // WaitAsync throws after ten real seconds, so Allows has to give up on the store by
            // itself before that.
            Assert.Equal(
                isAllowed,
                await dressCode.Allows("ann", 7, ((byte)MessageCode.PlayerConnected, seat)).AsTask().WaitAsync(TimeSpan.FromSeconds(10))
            );
        }
    }
}
