namespace Mercavia;

/// <summary>What a button of a dialog does. Several run one after another.</summary>
public enum ButtonCommands
{
    /// <summary>Closes without an answer.</summary>
    Undefined = 0,

    /// <summary>Closes with yes.</summary>
    Confirm = 1,

    /// <summary>Closes with no.</summary>
    Close = 2,
    OpenStore = 3,
    OpenGoldStore = 4,
    CancelOpenGoldStore = 5,

    /// <summary>Ends the program; nothing after it runs.</summary>
    ApplicationQuit = 6,
    OpenChipStore = 7,
    CancelOpenChipsStore = 8,
    MainMenu = 9,
    OpenMailbox = 10,
}

public static class ButtonCommandsExtensions
{
    /// <summary>It takes nothing from the player and leads him into nothing.</summary>
    public static bool IsHarmless(this ButtonCommands command) =>
        command
            is ButtonCommands.Undefined
                or ButtonCommands.Close
                or ButtonCommands.CancelOpenGoldStore
                or ButtonCommands.CancelOpenChipsStore
                or ButtonCommands.MainMenu;
}
