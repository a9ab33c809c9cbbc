namespace Mercavia;

/// <summary>What happens in a step of the lesson.</summary>
public enum TutorialStepType
{
    Undefined = 0,

    /// <summary>The captain says something, until the player has read it.</summary>
    Introductory,

    /// <summary>He says it of something on the screen: a part of a window, or a player's panel.</summary>
    ArrowToUIElement,

    /// <summary>He says it of a cell, which can be pressed, too.</summary>
    ArrowToCell,

    /// <summary>Tells about a cell in its own window.</summary>
    ShowWindowInfo,

    CloseWindowInfo,

    /// <summary>He speaks of groups of cells, which lie in the light and blink in turn.</summary>
    BlinkingCells,

    /// <summary>Festivals begin.</summary>
    SetupFestivals,

    /// <summary>He explains the boosters beside the dice. The next step throws with one.</summary>
    IntroductoryGadgets,

    /// <summary>The player throws, and walks.</summary>
    ThrowDice,

    /// <summary>The player draws a card.</summary>
    GetCard,

    /// <summary>The player chooses a level and buys it. The next step builds it.</summary>
    PurchaseWindow,

    /// <summary>The player buys a city out. The next step gives it to him.</summary>
    RepurchaseWindow,

    /// <summary>The player presses a cell, and that decides.</summary>
    SelectCell,

    /// <summary>Something is decided without him.</summary>
    ApplyModification,

    /// <summary>The captain speaks of the clock of the match.</summary>
    ShowTimer,

    /// <summary>Controls of open windows come and go, or answer no more.</summary>
    ElementManagement,

    /// <summary>Says something in a dialog.</summary>
    ShowDialog,

    /// <summary>The captain speaks of a player who is bankrupt, and whose panel says so.</summary>
    ShowIndicatorBankrupt,
}
