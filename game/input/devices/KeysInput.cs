/*
 * Builds the ActionSet that maps named actions to keys, pad buttons and touches, grouped in the
 * maps Rebind, VoiceChat, Debug and Global. Create fills a new set for the given world on each
 * call and returns it without enabling it, which is left to the caller. Bindings carry a fixed id
 * and a device group, except the pad controls in the exclusion list, which are bound by path
 * alone. Changing an id cuts the binding off from what players have saved under it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The keys of the game and what they are bound to at first. The ids of bindings stand in the players' settings.</summary>
static class KeysInput
{
    /// <summary>
    /// Written into the Group of the bindings; the mouse entry below is filed under Keyboard too.
    /// </summary>
    const string Keyboard = "Keyboard",
        Gamepad = "Gamepad",
        Touch = "Touch";

    public static ActionSet Create(World world)
    {
        var set = new ActionSet(world);
        // Never switched on: it only lists what ends the choice of a new key, and what no key can be bound to.
        var rebind = set.Add("Rebind");
        rebind
            .Add("CancelingThrough", ActionKind.Button)
            .Bind("keyboard/escape", "56d55a35-2ac2-45a7-b9f6-d519c29a117c", Keyboard)
            .Bind("gamepad/east", "f7b0f55a-b11d-4e86-8e20-7935bce318e2", Gamepad)
            .Bind("gamepad/start", "e5e3ce2e-cdbc-4aa2-9cff-fab4b6fcc68c", Gamepad);
        // Pads lead through the game by these.
        string[] leading =
        [
            "south",
            "west",
            "north",
            "up",
            "down",
            "left",
            "right",
            "leftShoulder",
            "rightShoulder",
            "leftStick",
            "rightStick",
        ];
        var excluding = rebind.Add("ControlsExcluding", ActionKind.Button);
        // Gives one binding per entry, such as gamepad/south, with neither id nor group. East and
        // start are not among them; CancelingThrough binds those.
        foreach (string button in leading)
            excluding.Bind("gamepad/" + button);
        excluding
            .Bind("mouse", "fe705407-aac8-47f9-b11d-5aa722f804ef", Keyboard)
            .Bind("keyboard/escape", "fc1e9f73-8fcb-4858-9d0a-a32561b1dc6a", Keyboard)
            .Bind("keyboard/leftMeta", "18772310-da4c-48ca-867d-86a1b734ebcd", Keyboard)
            .Bind("keyboard/rightMeta", "81cf7612-760c-4f21-b161-c7f7af7d45bd", Keyboard)
            .Bind("keyboard/anyKey", "f84143b1-3741-4484-9d80-4852aa17145c", Keyboard)
            .Bind("keyboard/enter", "ef92468e-c087-41ac-aefe-69483b30974d", Keyboard);
        var voice = set.Add("VoiceChat");
        voice.Add("PushToTalk", ActionKind.Button).Bind("keyboard/t", "b4ba7615-d5c5-4649-8e99-954b361932a4", Keyboard);
        voice.Add("Mute", ActionKind.Button).Bind("keyboard/m", "330dbcee-8249-4f22-b2f5-c5a9d217357f", Keyboard);
        // With the fingers: two taps of the first while two others lie on the screen.
        set.Add("Debug")
            .Add("Cheats", ActionKind.Button)
            .Bind("keyboard/f2", "302861d6-6316-49d8-8f87-7e39be1ac57a", Keyboard)
            .Bind("gamepad/rightStickPress", "a1143787-cbfa-4512-bd48-7904be421004", Gamepad)
            .Bind(
                new ActionBinding(
                    new ActionBinding("touch/2/press")
                    {
                        Id = "be370fd8-4f75-4816-8c82-91fcc3db56c0",
                        Group = Touch,
                        Part = "modifier",
                    },
                    new ActionBinding("touch/1/press")
                    {
                        Id = "e0c865b8-e81d-4556-9342-ed13d390bf32",
                        Group = Touch,
                        Part = "modifier",
                    },
                    new ActionBinding("touch/0/press")
                    {
                        Id = "9eef18bf-deeb-4e69-aa57-ed5585c31990",
                        Group = Touch,
                        Part = "binding",
                    }
                )
                {
                    // This id and the double tap belong to the composite of three touches. Its
                    // parts have ids of their own: touches 2 and 1 are modifiers, and touch 0 is
                    // the one whose taps count.
                    Id = "8c3c4c80-5ff7-4c4c-9423-4cb1c43079de",
                    Group = Touch,
                    Interaction = Interaction.DoubleTap,
                }
            );
        // Escape is bound twice in Rebind as well, under other ids, so the id here must stay
        // distinct from those two.
        set.Add("Global").Add("Back", ActionKind.Button).Bind("keyboard/escape", "d6528fd1-43a6-41f2-9fb8-94837b5fe9b8", Keyboard);
        return set;
    }
}
