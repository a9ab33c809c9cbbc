using Mercavia.Engine;

namespace Mercavia;

/// <summary>The keys of the game and what they are bound to at first. The ids of bindings stand in the players' settings.</summary>
static class KeysInput
{
    const string Keyboard = "Keyboard", Gamepad = "Gamepad", Touch = "Touch";

    /// <summary>What ends the choice of a new key without a change.</summary>
    public static readonly string[] CancelingThrough = ["keyboard/escape"];

    /// <summary>What no key of the game can be bound to.</summary>
    public static readonly string[] ControlsExcluding =
        ["mouse", "keyboard/escape", "keyboard/leftMeta", "keyboard/rightMeta", "keyboard/anyKey", "keyboard/enter"];

    public static ActionSet Create(World world)
    {
        var set = new ActionSet(world);
        var voice = set.Add("VoiceChat");
        voice.Add("PushToTalk", ActionKind.Button).Bind("keyboard/t", "b4ba7615-d5c5-4649-8e99-954b361932a4", Keyboard);
        voice.Add("Mute", ActionKind.Button).Bind("keyboard/m", "330dbcee-8249-4f22-b2f5-c5a9d217357f", Keyboard);
        // With the fingers: two taps of the first while two others lie on the screen.
        set.Add("Debug").Add("Cheats", ActionKind.Button)
            .Bind("keyboard/f2", "302861d6-6316-49d8-8f87-7e39be1ac57a", Keyboard)
            .Bind("gamepad/rightStickPress", "a1143787-cbfa-4512-bd48-7904be421004", Gamepad)
            .Bind(new ActionBinding(
                new ActionBinding("touch/2/press") { Id = "be370fd8-4f75-4816-8c82-91fcc3db56c0", Group = Touch, Part = "modifier" },
                new ActionBinding("touch/1/press") { Id = "e0c865b8-e81d-4556-9342-ed13d390bf32", Group = Touch, Part = "modifier" },
                new ActionBinding("touch/0/press") { Id = "9eef18bf-deeb-4e69-aa57-ed5585c31990", Group = Touch, Part = "binding" })
            {
                Id = "8c3c4c80-5ff7-4c4c-9423-4cb1c43079de", Group = Touch, Interaction = Interaction.DoubleTap,
            });
        set.Add("Global").Add("Back", ActionKind.Button).Bind("keyboard/escape", "d6528fd1-43a6-41f2-9fb8-94837b5fe9b8", Keyboard);
        return set;
    }
}
