using Mercavia.Engine;

namespace Mercavia;

/// <summary>Families of buttons that texts can name.</summary>
public enum LocaleInput
{
    PC = 0,
    NintendoSwitch_Full = 1,
    NintendoSwitch_JoyLeft = 2,
    NintendoSwitch_JoyRight = 3,
    PlayStation = 4,
    Xbox = 5,
}

/// <summary>Texts that name a button or a way of pressing. They read otherwise for those who tap, and for those who have a gamepad in their hands.</summary>
public sealed class InputLocaleConfig : Asset
{
    public const string AssetPath = "Configs/InputLocaleConfig";

    readonly InputLocaleConfigData[] _data = [];

    /// <summary>A text in the words of what the player has in his hands. It changes with that.</summary>
    /// <inheritdoc cref="GetTranslation"/>
    public static RxLocale? GetRxLocale(LocaleKey key, params object?[] args) =>
        Localization.GetRxLocaleWithCallback(GetTranslation, key, args);

    /// <param name="args">Fill the places of the text. What is said of a gamepad names buttons there.</param>
    public static string GetTranslation(LocaleKey key, params object?[] args)
    {
        var world = World.Current!;
        var texts = world.Assets.Load<InputLocaleConfig>(AssetPath)!;
        switch (InputHelpHintManager.Of(world).CurrentInput.CurrentValue)
        {
            case InputHelpHintVariant.None or InputHelpHintVariant.Mouse:
                break;
            case InputHelpHintVariant.Touch:
                if (texts.TryGetTouchLocaleKey(key.ToString(), out var tapped))
                    return Localization.GetTranslation(tapped, args);
                break;
            default:
                if (texts.TryGetGamepadLocaleKey(key.ToString(), out var pressed, out object?[]? buttons) && !pressed.IsEmpty)
                    return Localization.GetTranslation(pressed, buttons ?? []);
                break;
        }
        return Localization.GetTranslation(key, args);
    }

    /// <param name="replacements">Fill the places of the text; null where the pad has no names for them.</param>
    public bool TryGetGamepadLocaleKey(string key, out LocaleKey alternative, out object?[]? replacements)
    {
        var found = Find(key);
        alternative = found?.GamepadKey ?? "";
        replacements = found?.GetReplacements(World.Current!);
        return found != null;
    }

    public bool TryGetTouchLocaleKey(string key, out LocaleKey alternative)
    {
        alternative = Find(key)?.TouchKey ?? "";
        return !alternative.IsEmpty;
    }

    InputLocaleConfigData? Find(string key) => Array.Find(_data, data => data.Key == key);
}

/// <summary>A text and what stands in its place.</summary>
public sealed class InputLocaleConfigData
{
    readonly Dictionary<LocaleInput, Substututions> _inputReplacements = new();

    public readonly string Key = "";

    /// <summary>Empty where taps need no words of their own.</summary>
    public readonly string TouchKey = "";

    public readonly string GamepadKey = "";

    public sealed class Substututions
    {
        /// <summary>The names of buttons, or keys of texts that name them.</summary>
        public readonly string[] Replacements = [];
    }

    internal object?[]? GetReplacements(World world)
    {
        var input = ToLocaleInput(InputHelpHintManager.Of(world).CurrentInput.CurrentValue);
        if (_inputReplacements.TryGetValue(input, out var found))
            return [.. found.Replacements.Select(static text => Localization.HasWord(text) ? (object)new LocaleKey(text) : text)];
        world.Log.Error($"Could not find replacement for input {input}. Key {GamepadKey}");
        return null;
    }

    public static LocaleInput ToLocaleInput(InputHelpHintVariant variant) =>
        variant switch
        {
            InputHelpHintVariant.PlaystationController => LocaleInput.PlayStation,
            InputHelpHintVariant.NS_Normal => LocaleInput.NintendoSwitch_Full,
            InputHelpHintVariant.NS_Left => LocaleInput.NintendoSwitch_JoyLeft,
            InputHelpHintVariant.NS_Right => LocaleInput.NintendoSwitch_JoyRight,
            _ => LocaleInput.PC,
        };
}
