using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a pawn can do.</summary>
public enum CharacterAnimation
{
    Idle = 0,
    Action = 1,
    Victory = 2,
    BoardActionMoney = 3,

    /// <summary>It has to pay.</summary>
    Droop = 4,

    /// <summary>A hop from cell to cell.</summary>
    Step = 5,
}

/// <summary>
/// A player's figure, on the board or in a window. It stands on 0 and is measured in units of where it stands: of the world on the board,
/// of the canvas in windows.
/// </summary>
public interface ICharacterView
{
    /// <summary>It has arrived where <see cref="Move"/> or <see cref="Hop"/> sent it.</summary>
    event Action MovementDone;

    Vector3 Position { get; }

    int SortingOrder { get; set; }

    /// <summary>To a place in the world; at once when that takes no time.</summary>
    void Move(Vector3 position, float duration);

    /// <summary>One jump to a place in the world.</summary>
    void Hop(Vector3 position, float duration);

    void Release();

    void Initialize(CharacterDefinition definition);

    /// <summary>Dresses it in a player's colour, for the board or for a window.</summary>
    void Setup(PlayerColor color, bool isUi, UISource uiSource = UISource.None);

    void SetParent(SceneObject parent);

    void Show();

    void Hide();

    /// <summary>Plays it once, then goes on idling.</summary>
    void PlayAnimation(CharacterAnimation animation);

    /// <summary>Rejoices until it is told something else.</summary>
    void LoopVictoryAnimation();

    /// <summary>Others step back while somebody has his turn.</summary>
    void SetAlpha(float value, float duration = 0);

    void MirrorHorizontal();

    void OverrideScale(Vector3 scale);

    /// <param name="position">In the world.</param>
    void OverridePosition(Vector3 position);

    /// <param name="scale">1 looks to the right, -1 to the left.</param>
    void LookDirection(Vector3 scale);

    /// <summary>What is to go with the pawn hangs below it.</summary>
    IParent GetRoot();

    /// <summary>Moves it where the window that shows it needs it.</summary>
    void ApplyOffsetForPreview(bool value);

    void ApplyChangesForResultWindow(bool value);

    /// <summary>Shows only what lies within its frame.</summary>
    void EnableMasking();

    void DisableMasking();
}
