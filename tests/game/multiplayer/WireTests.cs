/*
 * Pins down how game messages travel: the exact MessagePack bytes that PhotonSerializer writes,
 * and what it makes of bytes that come in. The hex tests compare with fixed text, so they notice a
 * change that a round trip through the same code would hide. The theory sends the samples of
 * Decisions through a SerializablePlayerDecisionContainer and back. The rest covers lenient
 * reading, broken entries and the values that go out without being turned into bytes.
 */
using MessagePack;

namespace Mercavia.Tests.Multiplayer;

public class WireTests
{
    static string Hex(byte[] bytes) => Convert.ToHexString(bytes);

    /// <summary>
    /// Spaces are dropped first, so a sample can be grouped by key and value.
    /// </summary>
    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    [Fact]
    public void Records_have_the_bytes_that_other_clients_expect()
    {
        // 82 opens a map of two, AB announces a key of 11 bytes, and 300 needs two bytes, so it
        // goes out as CD 012C. Keys are written as text, so a renamed key changes the bytes.
        Assert.Equal(
            "82AB5461726765744C6576656C02A954696D655374616D70CD012C",
            Hex(PhotonSerializer.ToBytes(new BuyCityTurnDecision(2, 300)))
        );
        Assert.Equal("82A446726F6D01A2546F03", Hex(PhotonSerializer.ToBytes(new SwapData(1, 3))));
        // The type argument matters: written as the interface, the result is wrapped in an array
        // of two, the number 0 and then the map.
        Assert.Equal("920081A656616C756573920305", Hex(PhotonSerializer.ToBytes<IDiceRollResult>(new DiceRollResult(3, 5))));
        // A null in the inner dictionary goes out as C0 and keeps its key.
        Assert.Equal(
            "81A4646174 6181A13181A152C0".Replace(" ", ""),
            Hex(
                PhotonSerializer.ToBytes(
                    new UpdatePlayerData(
                        new Dictionary<string, IReadOnlyDictionary<string, string?>>
                        {
                            ["1"] = new Dictionary<string, string?> { ["R"] = null },
                        }
                    )
                )
            )
        );
        Assert.Equal(
            "82A5536D696C6511A853656E6465724964A131",
            Hex(PhotonSerializer.ToBytes(new SmileMessage(Smile.Pack_01_Sticker_01, "1")))
        );
        Assert.Equal(
            "83A5536D696C65A163A853656E6465724964A131A85461726765744964A132",
            Hex(PhotonSerializer.ToBytes(new ThrowSmileMessage("c", "1", "2")))
        );
        // Shortest integers, a 16-bit map header for the 22 keys of a seat, a derived key in its place, and a time stamp that isn't last.
        Assert.Equal(
            "82A643656C6C4964CC80A954696D655374616D70CE00011170",
            Hex(PhotonSerializer.ToBytes(new SabotageTurnDecision(128, 70000)))
        );
        Assert.StartsWith(
            "DE0016A9536C6F74496E64657802A24964A137A74F776E65724964C0",
            Hex(PhotonSerializer.ToBytes(new RoomPlayerInfo { SlotIndex = 2, Id = "7" }))
        );
        var entry = new SerializablePlayerDecisionContainer(3, "1", new BuyCityTurnDecision(2, 300), seed: 48);
        // A fixed number catches a change in how the hash is computed. The theory below recomputes
        // it with the same code and couldn't.
        Assert.Equal(653435515, entry.Hash);
        // Three values go in but four keys come out: IsSelected is no constructor argument and
        // stands first, and BonusMultiplier follows TimeStamp.
        Assert.Equal(
            ["IsSelected", "CellId", "TimeStamp", "BonusMultiplier"],
            PhotonSerializer.Fields(new TournamentTurnDecision(1, 2, 3)).Select(field => field.Key)
        );
    }

    /// <summary>
    /// Each entry becomes one case of the theory, so a new kind of decision is covered only once it
    /// is added here. The values include -1, an empty list and, at the end, a time stamp too large
    /// for 32 bits.
    /// </summary>
    public static TheoryData<ITurnDecision> Decisions()
    {
        AppliedGadget[] gadgets = [new(GadgetID.Odd, true), new(GadgetID.ThrowAgain, false)];
        return
        [
            new BlackoutTurnDecision(5, 1),
            new BuyCityTurnDecision(-1, 1),
            new BuyHotelTurnDecision(true, 1),
            new BuyResortTurnDecision(true, 1),
            new CardTurnDecision(gadgets, 1),
            new EarthquakeTurnDecision(-1, 1),
            new EscapeIslandTurnDecision(EscapeIslandStrategy.Roll, 1),
            new ForceSellTurnDecision(3, 1),
            new GivePlayerCardTurnDecision("1001", 1),
            new PayTurnDecision(PayStrategy.Auto, [3, 4], 1),
            new PlayerForRoyalGiftTurnDecision("2", 1),
            new RandomTravelTurnDecision(true, 9, 1),
            new RepurchaseTurnDecision(true, 1),
            new RoyalGiftTurnDecision(4, 1),
            new SabotageTurnDecision(4, 1),
            new ShieldTurnDecision(4, 1),
            new StartCellTurnDecision(2, 1),
            new TeaPartyTurnDecision(4, 1),
            new ThrowDiceTurnDecision(gadgets, 1),
            new TournamentTurnDecision(4, 1, .5f),
            new TrapTurnDecision(true, 4, 1),
            new TravelTurnDecision(4, 1),
            new TutorialThrowDiceTurnDecision(new DiceRollResult(1, 2), [], 1),
            new UpgradeCityTurnDecision(4, 1),
            new UpgradeRandomCityTurnDecision(0, 1_700_000_000_000),
        ];
    }

    [Theory, MemberData(nameof(Decisions))]
    public void An_entry_of_the_log_brings_every_decision_over(ITurnDecision decision)
    {
        var sent = new SerializablePlayerDecisionContainer(3, "1", decision, seed: 48);
        var entry = PhotonSerializer.FromBytes<SerializablePlayerDecisionContainer>(PhotonSerializer.ToBytes(sent))!;

        // The variable is only known as ITurnDecision, so the concrete type is handed over to get
        // the same form as the bytes that were sent.
        Assert.Equal(sent.Bytes, PhotonSerializer.ToBytes(decision.GetType(), entry.GetDecision()!));
        Assert.Equal(decision.ToString(), entry.GetDecision()!.ToString());
        Assert.Equal(decision.TimeStamp, entry.GetDecision()!.TimeStamp);
        // The hash has to hold after the journey with the seed it was made with, 48, and fail with
        // any other, here 49.
        Assert.Equal(entry.CalculateHash(48), entry.Hash);
        Assert.NotEqual(entry.CalculateHash(49), entry.Hash);
    }

    [Fact]
    public void Reading_is_lenient_about_keys_and_strict_about_values()
    {
        // A wide header, wide integers, keys in another order, an unknown key with a map in it, no time stamp.
        var decision = PhotonSerializer.FromBytes<EarthquakeTurnDecision>(
            Bytes("DE0003 A3 666F6F 81A16101 A6 43656C6C4964 D200000007 AA 497353656C6563746564 C2")
        )!;
        // The unknown key foo is skipped together with its nested map, D2 00000007 reads as 7, and
        // the absent time stamp becomes 0.
        Assert.Equal(new EarthquakeTurnDecision(7, 0), decision);
        // The bytes say false (C2) for IsSelected, yet it reads true: the value on the wire
        // doesn't decide it.
        Assert.True(decision.IsSelected);
        Assert.Null(PhotonSerializer.FromBytes<SwapData>(Bytes("C0")));
        Assert.Empty(PhotonSerializer.FromBytes<DiceRollResult>(Bytes("81A656616C756573C0"))!.Values);
        // From holds the text "1" where an integer belongs. The next sample breaks off one byte
        // into a key of four.
        Assert.Throws<MessagePackSerializationException>(() => PhotonSerializer.FromBytes<SwapData>(Bytes("81A446726F6DA131")));
        Assert.Throws<MessagePackSerializationException>(() => PhotonSerializer.FromBytes<SwapData>(Bytes("82A446")));
    }

    [Fact]
    public void Broken_and_foreign_decisions_come_out_as_none()
    {
        // The two bytes promise a map of two and a key of 11 bytes, then end. GetDecision has to
        // answer null here, not let a reading error out.
        Assert.Null(new SerializablePlayerDecisionContainer(0, "1", "BuyCityTurnDecision", [0x82, 0xAB], 0).GetDecision());
        Assert.Null(new SerializablePlayerDecisionContainer(0, "1", "BuyCityTurnDecision", null, 0).GetDecision());
        // These bytes are well formed, but the type they name is no turn decision, and that alone
        // must lead to null.
        Assert.Null(
            new SerializablePlayerDecisionContainer(
                0,
                "1",
                "RoomPlayerInfo",
                PhotonSerializer.ToBytes(new RoomPlayerInfo()),
                0
            ).GetDecision()
        );
    }

    [Fact]
    public void Only_plain_values_travel_as_they_are()
    {
        // Integers and strings come back unchanged, while the array, the enum and the dictionary
        // below become byte arrays, hence the casts.
        Assert.Equal(5, PhotonSerializer.Serialize(5));
        Assert.Equal("a", PhotonSerializer.Serialize("a"));
        Assert.Equal("92A161A162", Hex((byte[])PhotonSerializer.Serialize<string[]>(["a", "b"])!));
        Assert.Equal("01", Hex((byte[])PhotonSerializer.Serialize(PlayerState.Reconnecting)!));
        Assert.Equal("a", PhotonSerializer.Deserialize<string>("a"));
        Assert.Equal("a", PhotonSerializer.Deserialize<string>(Bytes("A161")));
        Assert.Equal(0, PhotonSerializer.Deserialize<int>(null));
        // The bytes begin 81 01 D6 FF: a map of one, the key 1, then the header of MessagePack's
        // own timestamp. Characters 4 to 7 of the hex are that header.
        Assert.Equal("D6FF", Hex((byte[])PhotonSerializer.Serialize(new Dictionary<int, DateTime> { [1] = DateTime.UnixEpoch })!)[4..8]);
    }
}
