/*
 * Plays a signed-in cheat against the backend and checks that it refuses him without failing. The
 * first test takes request types and cloud functions by reflection, has Invent make up arguments
 * from their types, and compares what Describe says of a victim before and after. The other tests
 * send far too long, too many or too often repeated values and look for refusals, small answers or
 * little memory used. The tests stand in an abstract class, which xUnit doesn't run by itself, and
 * each sealed class at the end runs them on one store.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

/// <summary>Calls everything that the backend offers, with arguments that no honest game would send.</summary>
public abstract class CheatTests : BackendTest
{
    protected CheatTests(string store)
        : base(store) => TestFunctions.Register();

    [Fact]
    public async Task Nobody_reaches_into_another_s_account_or_breaks_the_backend()
    {
        var (victim, cheat) = (await SignIn("Victim"), await SignIn("Cheat"));
        // The victim needs something to lose: items, a diary and a name, all of which Describe
        // reads back later.
        await victim.Call("test.give", new Dictionary<string, int> { ["booster_double"] = 2, ["character_02_03"] = 1 });
        await victim.Call("test.write", "gift");
        await victim.Client.Ask(new SetDisplayName("Victim"));
        await victim.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { ["diary"] = "secret" }));
        // Taken once the victim is complete and before the cheat's first call, so that any
        // difference at the end is the cheat's doing.
        var before = await Describe(victim);
        // The first entries are real ids and keys of the victim, for reaching into his account.
        // The later ones are hard to read or to store: blanks, control characters, quotes, JSON
        // within text and great length. Keep them distinct, because Invent also uses them as
        // dictionary keys.
        string[] texts =
        [
            victim.Id,
            "gift",
            .. (await victim.Client.Ask(new GetInventory())).Items.Select(item => item.InstanceId),
            "diary",
            "chips",
            "ch",
            "gg",
            "booster_double",
            "",
            " \t\n ",
            "\0\u0007\u202E",
            "\uFFFF' or 1=1; --",
            "null",
            "[null]",
            """{"roomId":"gift","data":null}""",
            new('x', 10_000),
        ];

        // A fixed seed makes a run draw the same sequence again. That holds only while types and
        // functions are visited in a fixed order, which is why both are sorted by name.
        var random = new Random(5);
        var faults = new List<string>();
        // Found by reflection, so a new request type is tried without a change here.
        var requests = typeof(BackendRequest)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(BackendRequest)) && !type.IsAbstract);
        // RunFunction is left out because the second loop calls the functions one by one, with
        // arguments made for their own parameter types.
        foreach (var request in requests.Where(type => type != typeof(RunFunction)).OrderBy(type => type.Name))
            for (var i = 0; i < 40; i++)
            {
                // What is serialized is mostly dictionaries and loose values instead of real
                // request objects, so the body can hold what a typed request couldn't, such as -1
                // for an enum.
                var body = JsonSerializer.Serialize(Invent(request, random, texts), BackendJson.Options);
                var reply = JsonNode.Parse(Service.Handle(new(request.Name, body, cheat.Client.Ticket, Guid.NewGuid().ToString("N"))))!;
                // A refusal is a good answer here. These two codes alone count as faults, and a
                // reply without an error gives null, which matches neither.
                if ((int?)reply["Error"]?["Code"] is (int)BackendErrorCode.Failed or (int)BackendErrorCode.Unavailable)
                    faults.Add($"{request.Name} {body}");
            }
        // The loop above ran every other request type with the cheat's own ticket, whatever that
        // did to his session, so he is renewed before the functions are tried.
        cheat = await cheat.Renew();
        foreach (var (name, argument) in Functions())
        {
            bool isRead = false;
            // At least 40 calls, then more until one gets past the reading of its argument, up to
            // 1000. If the first such call is the 500th, the loop ends right after it.
            for (var i = 0; i < 40 || !isRead && i < 1000; i++)
            {
                // A function without a second parameter gets null. Texts are taken in turn by the
                // remainder, so 40 rounds reach each of them as long as there are no more than 40.
                var value =
                    argument == null ? null
                    // Each of them, whatever is drawn for other functions.
                    : argument == typeof(string) ? texts[i % texts.Length]
                    : Invent(argument, random, texts);
                var reply = await cheat.Client.Ask(cheat.Request(name, value));
                if (reply.Failure?.Error == "Crashed")
                    faults.Add($"{name} {JsonSerializer.Serialize(value)}");
                // Success counts too, since a missing failure gives null, which differs from
                // "InvalidArgument". Once true, it stays true.
                isRead |= reply.Failure?.Error != "InvalidArgument";
            }
            // Without this, a function whose argument Invent can't form would be refused 1000
            // times and still seem to have been tested.
            if (!isRead)
                faults.Add($"{name} never got as far as its argument");
        }

        // Faults are gathered and judged here, so one run names every request and function that
        // failed, with its argument.
        Assert.Empty(faults);
        Assert.Equal(before, await Describe(victim));
        Assert.Empty(Service.FindWrongBalances());
    }

    [Fact]
    public async Task Nobody_fills_the_store_with_what_has_no_use()
    {
        var cheat = await SignIn("Cheat");
        var longText = new string('x', 10_000);
        Assert.NotNull(await cheat.Client.Error(new SetProfileLanguage(longText)));
        Assert.NotNull(await cheat.Client.Error(new StoreFile(longText, [])));
        Assert.NotNull(await cheat.Refusal("SelectSelectedRegionTag", new { Tag = longText }));
        Assert.NotNull(await cheat.Refusal("updatePublicProfileShowcase", new ProfileShowcase(new(new int[10_000], []), true)));
        // Each round links a different id and the loop stops at the first error. If all hundred
        // were accepted, error would still be null and the assertion would fail.
        BackendErrorCode? error = null;
        for (var i = 0; i < 100 && error == null; i++)
            error = await cheat.Client.Error(new LinkCustomId("one of a hundred devices " + i, false));
        Assert.Equal(BackendErrorCode.TooMany, error);
    }

    [Fact]
    public async Task Nobody_makes_others_wait_by_asking_for_the_same_again_and_again()
    {
        var cheat = await SignIn("Cheat");
        // With its quotes and comma a key takes 27 characters, so the body has about 945,000: long
        // in itself, but naming one single record.
        var body = BackendJson.Write(new GetTitleData([.. Enumerable.Repeat("LeaguesCurrentIterations", 35_000)]));
        // Counts what this thread allocates, so tests that run beside it don't disturb the figure.
        // Nothing may be awaited between the two readings, or the second could come from another
        // thread.
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Finding a piece of the record shows that the request was answered and not merely
        // refused, which would be cheap as well.
        Assert.Contains("bicycle_marathon", Service.Handle(new(nameof(GetTitleData), body, cheat.Client.Ticket)));
        // Written as often as he asks, they take seconds and a gigabyte.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50 << 20);
    }

    [Fact]
    public async Task Nobody_makes_others_wait_for_long_records()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        var longText = new string('x', 300_000);
        var endless = new GameSettings(longText);
        // This length is accepted here, while the next call, which differs in its key and in the
        // added true, is refused.
        await ann.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { ["notes"] = longText }));
        Assert.NotNull(await ann.Client.Error(new UpdateUserData(new Dictionary<string, string?> { ["open"] = longText }, true)));
        Assert.NotNull(
            await ann.Client.Error(new UpdateUserData(new Dictionary<string, string?> { ["currentParty"] = $"""["{longText}"]""" }))
        );
        Assert.NotNull(await ann.Refusal("readyToStartV3", new GameInfo(endless, new("ch", 100))));
        for (int match = 0; match < 30; match++)
        {
            // Set anew before the calls of each round, with the room that they name and both
            // players in it.
            Matches.Noted = new NotedMatch($"{match}", $"room {match}", [ann.Id, bob.Id], 0);
            Assert.NotNull(await ann.Refusal("SetGameStartInfo", new StartGameInfo($"room {match}", GameInfo: new(endless))));
            await ann.Call("SetGameStartInfo", new StartGameInfo($"room {match}"));
            await ann.Call("saveGameFinishData", $$"""{"roomId":"room {{match}}","data":"{{longText[..16_000]}}"}""");
        }
        // Thirty games of 16,000 characters would make 480,000. The range leaves room for five or
        // six of them, and the latest must be among them.
        var games = (await bob.Call("GetRecentGamesInfo", ann.Id))!;
        Assert.InRange(games.ToJsonString().Length, 80_000, 100_000);
        Assert.NotNull(games["room 29"]);

        // Those that were written before are as if they weren't there.
        await ann.Client.Ask(
            new UpdateUserData(new Dictionary<string, string?> { ["open"] = "1", ["currentParty"] = """["character_01_01"]""" }, true)
        );
        // Each key was first written at a length that the backend accepts. After this call, others
        // must get empty answers for them instead of errors.
        foreach (string key in new[] { "open", "currentParty", "RecentGames", "notes" })
            await ann.Call("test.swell", key);
        Assert.Empty(await bob.Client.Ask(new GetUserData(["open", "notes"], UserDataStore.Writable, ann.Id)));
        Assert.Empty((await bob.Call("getPlayerPublicProfile", ann.Id))!["SelectedCharacters"]!.AsArray());
        Assert.Empty((await bob.Call("GetRecentGamesInfo", ann.Id))!.AsObject());
        // A new game must be recorded although the old record can't be used, and it then stands
        // alone.
        await ann.Call("SetGameStartInfo", new StartGameInfo("room 29"));
        Assert.Single((await bob.Call("GetRecentGamesInfo", ann.Id))!.AsObject());
        Assert.NotEmpty(await ann.Client.Ask(new GetUserData(["notes"], UserDataStore.Writable)));
        Assert.NotNull(await ann.Client.Error(new GetUserData(["open", "notes"], UserDataStore.Writable)));
    }

    /// <summary>All but those of tests, and what ends the cheat's own session.</summary>
    static IEnumerable<(string Name, Type? Argument)> Functions() =>
        from type in typeof(BackendRequest).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let function = method.GetCustomAttribute<CloudFunctionAttribute>()
        where function is { NeedsSession: true }
        orderby function.Name
        select (function.Name, method.GetParameters().ElementAtOrDefault(1)?.ParameterType);

    /// <summary>
    /// Asks as the player himself, in a fixed order, and joins the answers into one text that can
    /// be compared. Damage to anything that isn't asked for here goes unnoticed, so add whatever
    /// else a cheat might alter.
    /// </summary>
    static async Task<string> Describe(TestPlayer player) =>
        string.Join(
            '\n',
            JsonSerializer.Serialize(await player.Client.Ask(new GetInventory())),
            JsonSerializer.Serialize(await player.Client.Ask(new GetProfile(player.Id))),
            JsonSerializer.Serialize(await player.Client.Ask(new GetUserData(["diary"], UserDataStore.Writable))),
            JsonSerializer.Serialize(await player.Client.Ask(new GetFriends())),
            (await player.Call("getMails"))!.ToJsonString()
        );

    /// <summary>Any value that a parameter of this type can have on the wire.</summary>
    static object? Invent(Type type, Random random, string[] texts)
    {
        // A nullable value type is treated as the type within, so null isn't drawn for it.
        type = Nullable.GetUnderlyingType(type) ?? type;
        object? Next(Type part) => Invent(part, random, texts);
        if (type == typeof(string))
            return texts[random.Next(texts.Length)];
        if (type == typeof(bool))
            return random.Next(2) == 0;
        // Such a parameter takes any JSON, so it gets all the texts at once as an array.
        if (type == typeof(JsonElement))
            return JsonSerializer.SerializeToElement(texts);
        if (type == typeof(byte[]))
            return new byte[random.Next(1000)];
        // The upper bound is exclusive, so this gives -1 to 3, whether or not the enum has such a
        // value.
        if (type.IsEnum)
            return random.Next(-1, 4);
        if (type == typeof(uint) || type == typeof(ulong))
            return new uint[] { 0, 1, 3, uint.MaxValue }[random.Next(4)];
        // Has to come after bool, uint and ulong, which are primitive as well but couldn't be read
        // from these numbers.
        if (type.IsPrimitive)
            return new[] { 0, 1, -1, int.MaxValue, int.MinValue }[random.Next(5)];
        if (type == typeof(DateTime))
            return DateTime.MaxValue;
        // Two type arguments mean a dictionary. Its keys are the first few texts, and ToDictionary
        // would throw if two of them were equal.
        if (type.IsGenericType && type.GetGenericArguments() is [_, var value])
            return texts.Take(random.Next(texts.Length)).ToDictionary(key => key, _ => Next(value));
        // Byte arrays were answered above, so this makes lists of none to three elements.
        // GetElementType is null for a generic list, whose type argument is used instead.
        if (type.IsArray || type.IsGenericType)
            return Enumerable.Range(0, random.Next(4)).Select(_ => Next(type.GetElementType() ?? type.GetGenericArguments()[0])).ToArray();
        // Any other type becomes a dictionary from the property names that the serializer uses to
        // invented values, so nested records are filled by the same recursion.
        return BackendJson.Options.GetTypeInfo(type).Properties.ToDictionary(each => each.Name, each => Next(each.PropertyType));
    }
}

public sealed class CheatOnSqlite() : CheatTests(Sqlite);

public sealed class CheatOnPostgres() : CheatTests(Postgres);
