/*
 * Finds the static properties and methods of the Locales classes by reflection and calls each one
 * to learn its key and its number of arguments. The result is held against the list of keys and
 * the English table, and the other languages are then held against English. Placeholders are
 * compared by number, so a text can't ask for an argument that its member doesn't take. The tables
 * are read from the content folder beside the tests.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Mercavia.Engine;
using Newtonsoft.Json;

namespace Mercavia.Tests.Text;

/// <summary>Checks the members of <c>Locales</c> and the language tables against each other.</summary>
public partial class CatalogueTests
{
    /// <summary>Texts without arguments in the catalogue that their screens fill all the same.</summary>
    const string FilledByScreens = @"^(league_tasks_txt_task_|island_txt_moves_remaining|achievements_base_\d\d_description$)";

    /// <summary>
    /// Members give live texts, so they are called inside a world, which the tests share.
    /// </summary>
    static readonly World World = new();

    static readonly Dictionary<string, string> English = Table("en-EN");

    [Theory]
    [InlineData(typeof(Locales.GameCommon))]
    [InlineData(typeof(Locales.GameGraphics))]
    [InlineData(typeof(Locales.GameSkins))]
    [InlineData(typeof(Locales.GameTutorial))]
    [InlineData(typeof(Locales.GameUI))]
    [InlineData(typeof(Locales.Marketing))]
    public void Every_key_has_its_member(Type type)
    {
        // The list lies beside the tables but isn't JSON, so the extension is exchanged.
        string[] listed = File.ReadAllLines(Path.ChangeExtension(PathOf("keys"), ".tsv"));
        // The tab belongs to the prefix, so a class whose name only begins with this one isn't
        // counted.
        int count = listed.Count(row => row.StartsWith(type.Name + "\t", StringComparison.Ordinal));
        Assert.Equal(count, Members(type).Count());
    }

    [Theory]
    [InlineData("TutorialDlgStep141Gamepad", "tutorial_dlg_step14_1_gamepad", 3)]
    [InlineData("CreateroomTxt2X2", "createroom_txt_2x2", 0)]
    [InlineData("OptionsTxtFPS30", "options_txt_FPS_30", 0)]
    [InlineData("DescriptionTxtFullUpdate2_10_0End", "description_txt_full_update2.10.0_end", 0)]
    [InlineData("TutorialDlgStep10GamepadSubstitution0NS1_2", "tutorial_dlg_step10_gamepad_substitution_0_NS1:2", 0)]
    [InlineData("LobbyTxt_0", "lobby_txt_#{0}", 1)]
    [InlineData("CharactersTxtSkinCharacterName", "characters_txt_skin_??_character_??_name", 0)]
    [InlineData("StarTxtNew14", "1_4star_txt_new", 0)]
    [InlineData("TutorialNewCard", "Tutorial_new_card", 0)]
    public void A_member_is_named_after_its_key(string name, string key, int arguments)
    {
        // Single also demands that the name occurs once in all the nested classes together.
        var member = typeof(Locales).GetNestedTypes().SelectMany(Members).Single(member => member.Name == name);
        Assert.Equal((key, arguments), Key(member));
    }

    [Fact]
    public void English_says_every_key_and_fits_its_arguments()
    {
        // Several members may ask for one key. The largest number of arguments counts, so a place
        // is wrong only if no member could fill it.
        var keys = typeof(Locales)
            .GetNestedTypes()
            .SelectMany(Members)
            .Select(Key)
            .GroupBy(pair => pair.Key, pair => pair.Arguments)
            .ToDictionary(key => key.Key, counts => counts.Max());
        // Comes first because the next check reads English by key and would throw on a missing
        // one.
        Assert.DoesNotContain(keys.Keys, key => string.IsNullOrWhiteSpace(English.GetValueOrDefault(key)));
        // Places count from zero: with two arguments {0} and {1} are filled, while {2} has nothing
        // to show.
        Assert.DoesNotContain(keys, key =>
            !Regex.IsMatch(key.Key, FilledByScreens) && Places(English[key.Key]).Any(place => place >= key.Value)
        );
    }

    [Fact]
    public void Every_other_language_says_known_keys_with_the_same_places()
    {
        var languages = JsonConvert.DeserializeObject<string[]>(File.ReadAllText(PathOf("languages")))!;
        foreach (string language in languages)
        {
            var table = Table(language);
            Assert.True(table.ContainsKey("language_txt_dropdown"), language);
            // A language may lack keys, but it may not have any that English doesn't know; the
            // lookup in the next check relies on this.
            Assert.Empty(table.Keys.Except(English.Keys));
            // Compared as sets, since another language may use the places in a different order or
            // more than once.
            Assert.DoesNotContain(table, text => !Places(text.Value).SetEquals(Places(English[text.Key])));
        }
    }

    /// <summary>
    /// Getters are methods with a special name; leaving them out makes a property count once.
    /// </summary>
    static IEnumerable<MemberInfo> Members(Type type) =>
        type.GetMembers(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
            .Where(member => member is PropertyInfo or MethodInfo { IsSpecialName: false });

    /// <summary>What a member really asks for: the key of the live text that it gives.</summary>
    static (string Key, int Arguments) Key(MemberInfo member)
    {
        var method = member as MethodInfo ?? ((PropertyInfo)member).GetMethod!;
        // The arguments stay null, for which Invoke passes the default of a value type. Only the
        // key matters, and the text is disposed at once.
        var arguments = new object?[method.GetParameters().Length];
        string key = "";
        World.Do(() =>
        {
            using var text = (IRxLocale)method.Invoke(null, arguments)!;
            key = text.Key.ToString();
        });
        return (key, arguments.Length);
    }

    static Dictionary<string, string> Table(string name) =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(PathOf(name)))!;

    static string PathOf(string name) => Path.Combine(AppContext.BaseDirectory, "content", "texts", name + ".json");

    /// <summary>
    /// A format after the number is ignored and repeats fall together: "{0:00}:{1:00}" gives 0 and
    /// 1.
    /// </summary>
    static HashSet<int> Places(string text) => [.. Place().Matches(text).Select(match => int.Parse(match.Groups[1].Value))];

    [GeneratedRegex(@"\{(\d+)[^}]*\}")]
    private static partial Regex Place();
}
