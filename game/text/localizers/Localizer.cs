using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Writes the text of a key into something on its own object, and again when the language changes. For texts that code binds itself,
/// <c>text.Translate(…)</c> is shorter.
/// </summary>
public abstract class Localizer : Component
{
    string _key = "";
    LocalizationSystem? _tables;

    /// <summary>A new key shows at once; while the object is hidden, when it comes back.</summary>
    public string Key
    {
        get => _key.ToLowerInvariant();
        set
        {
            _key = value;
            if (ActiveAndEnabled)
                Refresh();
        }
    }

    /// <summary>What fills the places of the text: keys, unless told otherwise.</summary>
    public string[] Substitutions { get; set; } = [];

    public bool IgnoreSubstitutionsLocalization { get; set; }

    protected abstract void UpdateValue(string? value);

    protected override void OnEnable() => Refresh();

    protected override void OnStart()
    {
        _tables = Localization.Tables;
        _tables.LocalizationUpdated += Refresh;
    }

    protected override void OnDestroy()
    {
        if (_tables != null)
            _tables.LocalizationUpdated -= Refresh;
    }

    void Refresh()
    {
        if (string.IsNullOrWhiteSpace(_key))
            World.Log.Error("The localization key is not installed on gameobject " + Object.Name);
        else
            UpdateValue(Localization.Tables.GetString(_key, IgnoreSubstitutionsLocalization, Substitutions));
    }
}
