/*
 * Fills the credits window from two sources: the lines of a config asset and, if the content
 * folder has it, a file of packages with their licences. Initialize creates the view first, adds
 * the lines in the config's order and then the licences.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says who made the game, and everything that it is made of.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndCredits)]
public sealed class UICreditsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const string CONFIG_PATH = "Configs/CreditsConfig";

    UICreditsWindow _creditsView = null!;

    /// <summary>The build writes it.</summary>
    string PackagesFile => Path.Combine(World.Options.ContentFolder, "credits.json");

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _creditsView = CreateView<UICreditsWindow>(binder, WindowNames.UICreditsWindow, GUILayer.ModalDialog, WindowId);
        var config = ResourceManager.Load<CreditsConfig>(CONFIG_PATH)!;
        foreach (var entry in config.GetCredits())
            _creditsView.AddEntry(entry, config.GetFont(entry.Font), Say(entry));
        // Without the file the window gets no page of licences.
        if (File.Exists(PackagesFile))
            _creditsView.AddLicences(JsonParser.Deserialize<List<PackageCredit>>(File.ReadAllText(PackagesFile))!);
    }

    /// <summary>
    /// The callback puts the translation into the entry's tags: with "- {0} -" and "Team" the line
    /// reads "- Team -", with empty tags just "Team".
    /// </summary>
    static Phrase Say(ICreditsEntry entry) =>
        Localization.GetRxLocaleWithCallback(
            (key, _) =>
            {
                string words = Localization.GetTranslation(key);
                return entry.Tags.Length > 0 ? string.Format(entry.Tags, words) : words;
            },
            entry.LocaleKey
        );
}
